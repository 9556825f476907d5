/*
 * Reads a CSV source and turns it, guided by the schema, into a table of typed rows, with the line
 * of each row kept beside it. LoadLocalCSV first compares the header with the schema and lays out
 * one column per cell, then sends each cell through the converter for its type. The converters
 * append to a list per type, so a value is later found by its place among those of the same type.
 * Cells that cannot be parsed are named as faults and the import goes on; only a file that is
 * incomplete or has no records yields no table.
 */
#include "tools/tables/Import.hpp"

#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "tools/tables/CommonHolder.hpp"
#include "tools/tables/CsvStreamReader.hpp"

#include <map>

namespace tables {

using namespace CommonHolder;
using engine::Concat;
using game::FileStreamElement;

namespace {

using Convert = void (*)(FileStreamElement& row, const std::string& cell, const XmlData& column, bool* bad);

// Every converter must append exactly one value, also for a bad cell. If one were left out, later
// values of that type would move up a place and be read as another column.
const std::map<std::string, Convert, std::less<>> Converters = {
    {"bool", [](auto& row, auto& cell, auto&, bool* bad) {
         *bad = cell != "0" && cell != "1"; // it would read as true
         row.boolList.push_back(GetBoolean(cell));
     }},
    {"byte", [](auto& row, auto& cell, auto&, bool* bad) { row.byteList.push_back(GetByte(cell, bad)); }},
    {"int", [](auto& row, auto& cell, auto&, bool* bad) { row.intList.push_back(GetInt32(cell, bad)); }},
    {"float", [](auto& row, auto& cell, auto&, bool* bad) { row.floatList.push_back(GetSingle(cell, bad)); }},
    {"string", [](auto& row, auto& cell, auto&, bool*) { row.stringList.push_back(GetString(cell)); }},
    {"stringlist", [](auto& row, auto& cell, auto& column, bool*) {
         row.stringContentList.push_back({TransStrToStringList(cell, column.split1)});
     }},
    {"intlist", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.intContentList.push_back({TransStrToIntList(cell, column.split1, bad)});
     }},
    {"floatlist", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.floatContentList.push_back({TransStrToFloatList(cell, column.split1, bad)});
     }},
    {"bytelist", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.byteContentList.push_back({TransStrToByteList(cell, column.split1, bad)});
     }},
    {"stringlistlist", [](auto& row, auto& cell, auto& column, bool*) {
         row.stringContentListList.push_back({TransStrToListStringClass(cell, column.split1, column.split2)});
     }},
    {"intlistlist", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.intContentListList.push_back({TransStrToListIntClass(cell, column.split1, column.split2, bad)});
     }},
    {"floatlistlist", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.floatContentListList.push_back({TransStrToListFloatClass(cell, column.split1, column.split2, bad)});
     }},
    {"vector2", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.vector2List.push_back(TransToVector2(cell, column.split1, bad));
     }},
    {"vector3", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.vector3List.push_back(TransToVector3(cell, column.split1, bad));
     }},
    {"color", [](auto& row, auto& cell, auto& column, bool* bad) {
         row.colorList.push_back(TransStrToColor(cell, column.split1, bad));
     }},
};

// With what one looks like, as few know all of them.
std::string Wanted(const XmlData* column) {
    static const std::map<std::string, const char*> looks = {
        {"bool", ": 0 or 1"},        {"byte", ": 0 to 255"},      {"bytelist", ", as 1;2"},
        {"intlist", ", as 1;2"},     {"floatlist", ", as 0.5;2"}, {"intlistlist", ", as 1,2;3,4"},
        {"vector3", ", as 1;0;2.5"}, {"color", ", as 255;128;0"}, {"floatlistlist", ", as 0.5,2;3,4"},
    };
    // No column means the cell of the id, which is an int. Types without an example are given by
    // name alone.
    const std::string type = column ? column->type : "int";
    const auto look = looks.find(type);
    return look == looks.end() ? type : type + look->second;
}

} // namespace

ImportedTable LoadLocalCSV(const std::string& path, const Schema& schema, Faults& faults) {
    CSV::CsvStreamReader source(path, CSV::Encoding::Utf8);
    const bool isComplete = source.LoadCsvFile();
    // Passed on before the test below, so that the reasons are known even when the file is given
    // up.
    for (const auto& [line, text] : source.Problems()) {
        faults.push_back({path, static_cast<int>(line), text});
    }
    const std::vector<CSV::Record>& records = source.GetRowList();
    if (!isComplete || records.empty()) {
        engine::Log::Error("read config:", path, "...error");
        return {};
    }

    const CSV::Record& header = records[0];
    std::vector<const XmlData*> columns(header.size()); // by cell; also those that the header lacks, to keep rows whole
    for (const XmlData& column : schema) {
        const size_t cell = engine::Saturate<size_t>(column.index);
        // A wrong name is only reported; the cell is still read by its index. The message counts
        // columns from 1, so index 2 is called column 3.
        if (cell >= header.size() || header[cell] != column.name) {
            faults.push_back({path, 1, Concat("column ", column.index + 1, " should be called ", column.name)});
        }
        // Grows only, as a schema need not be in the order of its cells. New places are null until
        // a column claims them.
        columns.resize(std::max(columns.size(), cell + 1));
        columns[cell] = &column;
    }
    // Begins at 1, since the id in cell 0 may lack an entry in the schema without being a fault.
    for (size_t cell = 1; cell < header.size(); ++cell) {
        if (!columns[cell]) {
            faults.push_back({path, 1, Concat("nobody reads a column ", header[cell], " in this table")});
        }
    }

    ImportedTable imported{engine::MakeShared<game::FileStreamHolder>(), {}};
    for (size_t i = 1; i < records.size(); ++i) {
        // Rows and lines are added in pairs, so an index into one fits the other.
        FileStreamElement& row = imported.table->content.emplace_back();
        imported.lines.push_back(static_cast<int>(source.LineOf(i)));
        for (size_t cell = 0; cell < columns.size(); ++cell) {
            const bool isThere = cell < header.size();
            // A column that the header lacks is converted from an empty text, which keeps the
            // later values of its type in place.
            const std::string text = isThere ? records[i][cell] : "";
            const XmlData* const column = columns[cell];
            bool bad = false;
            if (column) {
                // Throws std::out_of_range for a type that Converters does not know.
                Converters.at(column->type)(row, text, *column, &bad);
            } else if (cell == 0) { // the id needs no entry in the schema
                row.intList.push_back(GetInt32(text, &bad));
            }
            // Missing columns were named once at the header; without this test each row would
            // repeat it.
            if (bad && isThere) {
                faults.push_back({path, imported.lines.back(),
                                  Concat("row ", records[i][0], ", ", header[cell], ": \"", text, "\" is no ",
                                         Wanted(column))});
            }
        }
    }
    return imported;
}

} // namespace tables
