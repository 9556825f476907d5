// The columns of a table are the fields of its row class, written once:
//
//     struct TipsContent : BaseContent {
//         COLUMN(int32_t, Loadtips); // text id
//     };
//
// declares the field Loadtips and, behind the id that BaseContent brings, the table's second column. The order of the
// fields is the order of the columns. Rows read themselves while they are made (RowReader); the builder takes the
// header lines and the types of the table sources from the same fields (AnyHolder::Columns).
#pragma once

#include "game/tables/FileStream.hpp"

#include <string_view>

#define COLUMN(type, name) type name = ::game::NextColumn<type>(#name)

namespace game {

enum class ColumnType {
    Bool, Byte, Int, Float, String, StringList, IntList, FloatList, ByteList, StringListList, IntListList,
    FloatListList, Vector2, Vector3, Color
};

using IntList = std::vector<int32_t>;
using ByteList = std::vector<uint8_t>;
using FloatList = std::vector<float>;
using StringList = std::vector<std::string>;
using IntListList = std::vector<BaseIntContent>;
using FloatListList = std::vector<BaseFloatContent>;
using StringListList = std::vector<BaseStringContent>;

struct Column {
    std::string_view name;
    ColumnType type;
};

// The value of the next column for the row that is being made; zero or empty for a row made without a RowReader.
template <class T>
T NextColumn(const char* name);

// Rows made on this thread while it lives take their fields from the element, or list their columns.
class RowReader {
public:
    explicit RowReader(const FileStreamElement& element);
    explicit RowReader(std::vector<Column>& listing);
    ~RowReader();
    RowReader(const RowReader&) = delete;
    RowReader& operator=(const RowReader&) = delete;

    // False when the element had fewer values than the row has columns.
    bool IsComplete() const { return m_complete; }

private:
    template <class T>
    friend T NextColumn(const char* name);

    const FileStreamElement* m_element = nullptr;
    std::vector<Column>* m_listing = nullptr;
    uint32_t m_next[15] = {}; // per column type
    bool m_complete = true;
    RowReader* m_outer;
};

} // namespace game
