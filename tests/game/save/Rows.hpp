// Table rows for tests, with the columns that matter by name: Row<ItemHolder>({{"Key", 43000001}, {"ScriptArg", "5"}}).
#pragma once

#include "game/tables/BaseHolder.hpp"

#include <gtest/gtest.h>

#include <variant>

namespace game {

using Cell = std::variant<int32_t, float, std::string, IntList, FloatList, StringList, std::vector<IntList>,
                          engine::Vector2, engine::Vector3>;

// Walks the columns in the order the holder gives and appends one value to the list of that
// column's type. A column without a cell still gets a zero or empty value, because the lists hold
// no names and a skipped column would shift the later ones of its type.
template <class Holder>
FileStreamElement Row(const std::vector<std::pair<std::string, Cell>>& cells) {
    FileStreamElement row;
    size_t used = 0;
    for (const Column& column : Holder().Columns()) {
        const auto given = std::ranges::find(cells, column.name, &std::pair<std::string, Cell>::first);
        const bool isGiven = given != cells.end();
        // Counts columns that found a cell. A misspelt name matches no column, and of two cells
        // with one name the first is taken, so in both cases the sum stays below cells.size() and
        // the check after the loop fails.
        used += isGiven;
        // std::get throws when the cell holds another type than the default, so Bool and Byte
        // columns take an int32_t and ByteList columns an IntList.
        const auto value = [&]<class T>(T otherwise) { return isGiven ? std::get<T>(given->second) : otherwise; };
        switch (column.type) {
        case ColumnType::Bool:
            row.boolList.push_back(value(0) != 0);
            break;
        case ColumnType::Byte:
            row.byteList.push_back(static_cast<uint8_t>(value(0)));
            break;
        case ColumnType::Int:
            row.intList.push_back(value(0));
            break;
        case ColumnType::Float:
            // A float column also takes a whole number, so {"Name", 1} needs no 1.0f.
            row.floatList.push_back(
                isGiven && std::holds_alternative<float>(given->second) ? value(0.0f) : static_cast<float>(value(0)));
            break;
        case ColumnType::String:
            row.stringList.push_back(value(std::string()));
            break;
        case ColumnType::IntList:
            row.intContentList.push_back({value(IntList())});
            break;
        case ColumnType::FloatList:
            row.floatContentList.push_back({value(FloatList())});
            break;
        case ColumnType::IntListList:
            // Added even when no cell is given, so that the column keeps its place.
            row.intContentListList.emplace_back();
            for (const IntList& list : value(std::vector<IntList>())) {
                row.intContentListList.back().list.push_back({list});
            }
            break;
        case ColumnType::StringList:
            row.stringContentList.push_back({value(StringList())});
            break;
        case ColumnType::ByteList: {
            const IntList numbers = value(IntList());
            row.byteContentList.push_back({ByteList(numbers.begin(), numbers.end())});
            break;
        }
        // No test needed values of these yet.
        case ColumnType::StringListList:
            row.stringContentListList.emplace_back();
            break;
        case ColumnType::FloatListList:
            row.floatContentListList.emplace_back();
            break;
        case ColumnType::Vector3:
            row.vector3List.push_back(value(engine::Vector3(0)));
            break;
        case ColumnType::Vector2:
            row.vector2List.push_back(value(engine::Vector2(0)));
            break;
        case ColumnType::Color:
            row.colorList.emplace_back();
            break;
        }
    }
    EXPECT_EQ(used, cells.size()) << "a column that the table does not have";
    return row;
}

} // namespace game
