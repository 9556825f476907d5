/*
 * Loads the source files of the tables and lets the checks read cells and report on them.
 * LoadSources finds a holder by the file's name, takes the schema from it, and gathers the rows
 * together with the place of each. GetNumbers, GetParts and GetTexts look a column up by name and
 * give a cell as numbers, as divided text or as whole text. Blame turns the index of a row back
 * into a file and line, which needs rows and places to stay in step.
 */
#include "tools/tables/Sources.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "tools/tables/Import.hpp"

#include <algorithm>
#include <optional>

namespace tables {

using engine::Concat;
using game::ColumnType;
using game::FileStreamElement;

namespace {

// Which of the values of its type a column is.
std::optional<std::pair<ColumnType, size_t>> FindColumn(const SourceTable& table, std::string_view name) {
    const auto found = std::ranges::find(table.columns, name, &game::Column::name);
    if (found == table.columns.end()) {
        return {};
    }
    // A row keeps its values in one list per type, so the position is the number of columns of the
    // same type before this one. With the columns int Key, string Name and int Level, Level is at
    // 1 among the ints.
    const auto position = std::count_if(table.columns.begin(), found,
                                        [&](const game::Column& column) { return column.type == found->type; });
    return std::pair(found->type, static_cast<size_t>(position));
}

// An empty part is 0, and other text that is no number becomes NoNumber: "12~~x" gives 12, 0 and
// NoNumber.
Entry NumbersIn(std::string_view text) {
    Entry numbers;
    for (const std::string_view part : engine::Split(text, '~')) {
        numbers.push_back(part.empty() ? 0 : engine::ParseInt32(part).value_or(NoNumber));
    }
    return numbers;
}

} // namespace

const game::AnyHolder* FindHolder(const std::string& key) {
    if (key == "trigger") {
        return &game::HolderManager::m_TriggerHolder;
    }
    const auto& tables = game::HolderManager::AssetDict();
    const auto found = std::ranges::find(tables, key, &game::HolderManager::Table::key);
    return found == tables.end() ? nullptr : found->table;
}

std::vector<SourceTable> LoadSources(content::Source& source, Faults& faults) {
    std::vector<SourceTable> tables;
    for (const std::string& file : source.Files()) {
        const std::string stem = content::Path(file).stem();
        // The stem "trigger.s1" gives the key "trigger" and the part "s1". Without a dot, find
        // returns npos and the key is the whole stem.
        const std::string key = stem.substr(0, stem.find('.'));
        // The comparison is for stems without a dot, where substr would start past the end and
        // throw.
        const std::string part = key.size() < stem.size() ? stem.substr(key.size() + 1) : "";
        const game::AnyHolder* const holder = FindHolder(key);
        if (!holder) {
            faults.push_back({file, 0, Concat("there is no table \"", key, "\"")});
            continue;
        }
        // Collected apart, so that the faults can be filed under this file's name and the code
        // below can tell whether this file had any.
        Faults own;
        const auto [rows, lines] = LoadLocalCSV(source.FullPath(file), SchemaOf(*holder), own);
        for (content::Fault& fault : own) {
            faults.push_back({file, fault.line, std::move(fault.text)});
        }
        // Moving the texts out has not changed the size of `own`, and faults.back() is now this
        // file's last fault. A file with neither rows nor faults is passed over.
        if (!rows && !own.empty()) {
            throw faults.back(); // whatever names its rows would seem wrong as well
        } else if (!rows) {
            continue;
        }
        const std::string name = key == "trigger" ? part : key;
        // Files of the same table are joined only when they follow one another in Files(). Each
        // part of "trigger" has its own name and so its own table.
        if (tables.empty() || tables.back().name != name) {
            tables.push_back({key, name, holder->Columns(), engine::MakeShared<game::FileStreamHolder>(), {}});
        }
        for (size_t row = 0; row < lines.size(); ++row) {
            if (rows->content[row].intList[0] == 0) { // which means "none" to whoever names a row
                faults.push_back({file, lines[row], "a row needs an id"});
                continue;
            }
            // Row and place are added together, and a skipped row adds neither, so places[n]
            // belongs to content[n].
            tables.back().rows->content.push_back(std::move(rows->content[row]));
            tables.back().places.push_back({file, lines[row]});
        }
    }
    return tables;
}

// Gives the first table with the key, which for "trigger" is the first stage loaded. The pointer
// leads into the vector and holds only until that changes.
const SourceTable* FindTable(const std::vector<SourceTable>& tables, std::string_view key) {
    const auto found = std::ranges::find(tables, key, &SourceTable::key);
    return found == tables.end() ? nullptr : &*found;
}

void Blame(const SourceTable& table, size_t row, std::string_view column, const std::string& text, Faults& faults) {
    const auto& [file, line] = table.places[row];
    // Gives texts such as "row 12, Name: there is no guitext 40".
    faults.push_back({file, line, Concat("row ", table.rows->content[row].intList[0], ", ", column, ": ", text)});
}

// For callers that know the id but not the index. The table must be loaded and have a row with
// this id. Of several such rows the first is named.
void BlameRow(const std::vector<SourceTable>& tables, std::string_view key, int32_t id, std::string_view column,
              const std::string& text, Faults& faults) {
    const SourceTable& table = *FindTable(tables, key);
    const auto& rows = table.rows->content;
    const auto row = std::ranges::find(rows, id, [](const FileStreamElement& each) { return each.intList[0]; });
    Blame(table, static_cast<size_t>(row - rows.begin()), column, text, faults);
}

// Brings cells of different types to one shape, a list of entries that each hold numbers. A column
// the table lacks gives no entries.
std::vector<Entry> GetNumbers(const SourceTable& table, size_t number, std::string_view column) {
    const FileStreamElement& row = table.rows->content[number];
    const auto place = FindColumn(table, column);
    if (!place) {
        return {};
    }
    const auto [type, position] = *place;
    std::vector<Entry> entries;
    const auto addItems = [&](const auto& list) {
        // Each item becomes an entry of its own: a list of 5 and 7 gives {5} and {7}.
        for (const auto item : list) {
            entries.push_back({static_cast<int32_t>(item)});
        }
    };
    switch (type) {
    case ColumnType::Bool: return {{row.boolList[position]}};
    case ColumnType::Byte: return {{row.byteList[position]}};
    case ColumnType::Int: return {{row.intList[position]}};
    case ColumnType::IntList: addItems(row.intContentList[position].list); break;
    case ColumnType::ByteList: addItems(row.byteContentList[position].list); break;
    case ColumnType::IntListList:
        for (const auto& inner : row.intContentListList[position].list) {
            entries.push_back(inner.list);
        }
        break;
    case ColumnType::String:
        // The text "3~10$4~2" gives {3, 10} and {4, 2}.
        for (const std::string_view text : engine::Split(row.stringList[position], '$')) {
            entries.push_back(NumbersIn(text));
        }
        break;
    case ColumnType::StringList:
        for (const std::string& text : row.stringContentList[position].list) {
            // The list is already divided into entries, so a "$" inside an item parts numbers just
            // as "~" does: the item "3$10" gives {3, 10}.
            entries.push_back(NumbersIn(engine::Replaced(text, "$", "~")));
        }
        break;
    case ColumnType::StringListList:
        for (const auto& inner : row.stringContentListList[position].list) {
            Entry& entry = entries.emplace_back();
            for (const std::string& text : inner.list) {
                // These texts go straight to ParseInt32, without the rule in NumbersIn that an
                // empty part is 0.
                entry.push_back(engine::ParseInt32(text).value_or(NoNumber));
            }
        }
        break;
    default: break; // no whole numbers
    }
    return entries;
}

std::vector<std::vector<std::string>> GetParts(const SourceTable& table, size_t number, std::string_view column) {
    const FileStreamElement& row = table.rows->content[number];
    const auto place = FindColumn(table, column);
    std::vector<std::vector<std::string>> entries;
    const auto add = [&](std::string_view text) {
        const auto parts = engine::Split(text, '~');
        // Copied into strings at once, because for a string list `text` looks into a temporary
        // that is gone after the call.
        entries.emplace_back(parts.begin(), parts.end());
    };
    if (place && place->first == ColumnType::String) {
        std::ranges::for_each(engine::Split(row.stringList[place->second], '$'), add);
    } else if (place && place->first == ColumnType::StringList) {
        for (const std::string& text : row.stringContentList[place->second].list) {
            add(engine::Replaced(text, "$", "~"));
        }
    } else if (place && place->first == ColumnType::StringListList) {
        for (const auto& inner : row.stringContentListList[place->second].list) {
            entries.push_back(inner.list);
        }
    } else if (place && place->first == ColumnType::FloatList) {
        // GetNumbers gives nothing for floats, so they are turned into text here, one value to an
        // entry.
        for (const float value : row.floatContentList[place->second].list) {
            entries.push_back({engine::ToText(value)});
        }
    } else {
        // Whole numbers come through GetNumbers and keep its entries. A column the table lacks
        // ends up here as well and gives none.
        for (const Entry& entry : GetNumbers(table, number, column)) {
            std::ranges::transform(entry, std::back_inserter(entries.emplace_back()),
                                   [](int32_t value) { return engine::ToText(value); });
        }
    }
    return entries;
}

// Leaves "$" and "~" in the text, unlike GetParts. Columns of other types, lists of string lists
// among them, give no texts.
std::vector<std::string> GetTexts(const SourceTable& table, size_t number, std::string_view column) {
    const FileStreamElement& row = table.rows->content[number];
    const auto place = FindColumn(table, column);
    if (place && place->first == ColumnType::String) {
        return {row.stringList[place->second]};
    }
    if (place && place->first == ColumnType::StringList) {
        return row.stringContentList[place->second].list;
    }
    return {};
}

} // namespace tables
