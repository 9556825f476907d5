// Turns the source file of a table into the table.
#pragma once

#include "game/tables/FileStream.hpp"
#include "tools/tables/Schema.hpp"

namespace tables {

struct ImportedTable {
    engine::Ref<game::FileStreamHolder> table; // absent when the file cannot be read to its end
    std::vector<int> lines;                    // where each row stands in the file
};

// Whatever is odd is named in `faults`; a cell that cannot be parsed is 0.
ImportedTable LoadLocalCSV(const std::string& path, const Schema& schema, Faults& faults);

} // namespace tables
