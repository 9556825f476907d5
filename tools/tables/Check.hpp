// Whether the tables of a game fit together. Every fault names file, row and column.
#pragma once

#include "tools/tables/Sources.hpp"

namespace tables {

// Every id that a table names is there, and every row has an id of its own.
void CheckReferences(const std::vector<SourceTable>& tables, Faults& faults);

// Numbers that stand for something are ones that the game knows, and there are as many arguments as it reads.
void CheckValues(const std::vector<SourceTable>& tables, Faults& faults);

// Files, points of places and clips that tables name are made by the content around them, if there is any.
void CheckNames(const std::vector<SourceTable>& tables, content::Source& source, Faults& faults);

// What the program asks for by number or name is there, and nothing that it would stumble over.
void CheckExpectations(const std::vector<SourceTable>& tables, Faults& faults);

// What texts promise the player comes true.
void CheckPromises(const std::vector<SourceTable>& tables, Faults& faults);

// For every stage and monster, at the lowest level where they meet: how many blows a hero of that level needs, and how
// many it survives.
std::vector<std::string> DescribeBalance(const std::vector<SourceTable>& tables);

} // namespace tables
