// All tables of a folder, as their sources hold them.
//
//   item.txt            the table "item"
//   item.jewels.txt     more rows of it: files of one table follow each other in the order of their names
//   trigger.tower.txt   the triggers of the stages whose ConfigName is "tower": a table of its own
#pragma once

#include "game/tables/BaseHolder.hpp"
#include "tools/tables/Schema.hpp"

#include <limits>

namespace tables {

// By the key: "item", "trigger". nullptr when there is no such table.
const game::AnyHolder* FindHolder(const std::string& key);

struct SourceTable {
    std::string key;  // what its columns are: "item", "trigger"
    std::string name; // of its bundle: the key, or for triggers the ConfigName
    std::vector<game::Column> columns;
    engine::Ref<game::FileStreamHolder> rows;

    struct Place {
        std::string file;
        int line;
    };
    std::vector<Place> places; // of the rows
};

// From all files of the source. Goes on after a fault.
std::vector<SourceTable> LoadSources(content::Source& source, Faults& faults);

const SourceTable* FindTable(const std::vector<SourceTable>& tables, std::string_view key); // nullptr: it has no source

// The table as the game reads it; without a source it is empty.
template <class Holder>
Holder Bind(const std::vector<SourceTable>& tables, std::string_view key) {
    Holder holder;
    if (const SourceTable* const table = FindTable(tables, key)) {
        holder.Init(table->rows->content);
    }
    return holder;
}

// Names the row before the text: "row 41900101, Name: …".
void Blame(const SourceTable& table, size_t row, std::string_view column, const std::string& text, Faults& faults);
void BlameRow(const std::vector<SourceTable>& tables, std::string_view key, int32_t id, std::string_view column,
              const std::string& text, Faults& faults);

// Numbers of a cell as entries of parts. Lists of lists are that already; an item of a plain list is an entry of one
// part. In texts "$" separates entries and "~" parts, as in "1001~3$1002~1"; a list of texts has an entry per text, and
// either sign separates its parts. What is no number is NoNumber, an empty text 0.
using Entry = std::vector<int32_t>;
constexpr int32_t NoNumber = std::numeric_limits<int32_t>::min();
std::vector<Entry> GetNumbers(const SourceTable& table, size_t row, std::string_view column);

// The same as texts, also of numbers with fractions.
std::vector<std::vector<std::string>> GetParts(const SourceTable& table, size_t row, std::string_view column);

// The texts of a cell; none when the column holds no texts.
std::vector<std::string> GetTexts(const SourceTable& table, size_t row, std::string_view column);

} // namespace tables
