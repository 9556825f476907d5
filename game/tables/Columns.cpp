/*
 * Fills the fields of a table row from the typed lists of a stored element, or lists the row's
 * columns instead. A RowReader makes itself current for its thread; each field's default
 * initialiser then calls NextColumn, which takes the next value from the list of the field's type.
 * C++ initialises bases first and then members as declared, so field order alone decides which
 * value lands where.
 */
#include "game/tables/Columns.hpp"

#include <utility>

namespace game {

namespace {

// One per thread, so rows can be made on several threads without mixing their positions.
thread_local RowReader* t_reader = nullptr;

// Where the values of a field's type stand in a row.
template <class T>
struct Place;

// The cell argument is pasted behind the item: empty for plain values, .list to unwrap a nested
// list. A new column type needs a ColumnType, a PLACE, a larger m_next and an instantiation below.
#define PLACE(fieldType, columnType, typedList, cell)                                                                  \
    template <>                                                                                                        \
    struct Place<fieldType> {                                                                                          \
        static constexpr ColumnType type = ColumnType::columnType;                                                     \
        static const auto& List(const FileStreamElement& element) { return element.typedList; }                        \
        static fieldType Value(const auto& item) { return item cell; }                                                 \
    }
PLACE(bool, Bool, boolList, );
PLACE(uint8_t, Byte, byteList, );
PLACE(int32_t, Int, intList, );
PLACE(float, Float, floatList, );
PLACE(std::string, String, stringList, );
PLACE(StringList, StringList, stringContentList, .list);
PLACE(IntList, IntList, intContentList, .list);
PLACE(FloatList, FloatList, floatContentList, .list);
PLACE(ByteList, ByteList, byteContentList, .list);
PLACE(StringListList, StringListList, stringContentListList, .list);
PLACE(IntListList, IntListList, intContentListList, .list);
PLACE(FloatListList, FloatListList, floatContentListList, .list);
PLACE(engine::Vector2, Vector2, vector2List, );
PLACE(engine::Vector3, Vector3, vector3List, );
PLACE(engine::Color, Color, colorList, );
#undef PLACE

} // namespace

// The previous reader is kept, so readers may nest but must end in reverse order. The element is
// held by pointer and must outlive the reader.
RowReader::RowReader(const FileStreamElement& element)
    : m_element(&element), m_outer(std::exchange(t_reader, this)) {}
RowReader::RowReader(std::vector<Column>& listing) : m_listing(&listing), m_outer(std::exchange(t_reader, this)) {}
RowReader::~RowReader() {
    t_reader = m_outer;
}

template <class T>
T NextColumn(const char* name) {
    using Here = Place<T>;
    RowReader* const reader = t_reader;
    if (!reader) {
        return T{};
    }
    if (reader->m_listing) {
        reader->m_listing->push_back({name, Here::type});
        return T{};
    }
    const auto& list = Here::List(*reader->m_element);
    // Each type counts by itself: fields int, string, int take int 0, string 0, int 1.
    const uint32_t position = reader->m_next[static_cast<size_t>(Here::type)]++;
    // A short element leaves the field zero or empty and reading goes on; surplus values go
    // unnoticed.
    if (position >= list.size()) {
        reader->m_complete = false;
        return T{};
    }
    return Here::Value(list[position]);
}

// The template body is visible only here, so a column type without its line fails to link.
template bool NextColumn(const char*);
template uint8_t NextColumn(const char*);
template int32_t NextColumn(const char*);
template float NextColumn(const char*);
template std::string NextColumn(const char*);
template StringList NextColumn(const char*);
template IntList NextColumn(const char*);
template FloatList NextColumn(const char*);
template ByteList NextColumn(const char*);
template StringListList NextColumn(const char*);
template IntListList NextColumn(const char*);
template FloatListList NextColumn(const char*);
template engine::Vector2 NextColumn(const char*);
template engine::Vector3 NextColumn(const char*);
template engine::Color NextColumn(const char*);

} // namespace game
