/*
 * Turns tables into bytes and back: a row count, then for each row its typed lists in a fixed
 * order. Write and Read pass every row through ForEachList with a ListWriter or ListReader, whose
 * overloads recurse through nested lists down to text or plain values.
 */
#include "game/tables/FileStream.hpp"

namespace game {

using namespace engine;

namespace {

const AssetKind tables("table", &FileStreamHolder::Read);

// A row of empty lists still takes 15 × 4 = 60 bytes. Adding a list to ForEachList changes this
// number too.
constexpr size_t SmallestRow = 15 * sizeof(uint32_t); // the counts of its lists

// Both directions walk the same fields, so they cannot differ.
void ForEachList(auto& row, auto&& visit) {
    // This order is the stored format; moving a line makes tables written earlier read into the
    // wrong lists.
    visit(row.boolList);
    visit(row.byteList);
    visit(row.intList);
    visit(row.floatList);
    visit(row.stringList);
    visit(row.stringContentList);
    visit(row.intContentList);
    visit(row.floatContentList);
    visit(row.byteContentList);
    visit(row.stringContentListList);
    visit(row.intContentListList);
    visit(row.floatContentListList);
    visit(row.vector2List);
    visit(row.vector3List);
    visit(row.colorList);
}

template <class T>
constexpr bool IsPlain = std::is_trivially_copyable_v<T> && !std::is_same_v<T, bool>; // std::vector<bool> has no data

struct ListWriter {
    ByteWriter& bytes;

    void operator()(bool value) { bytes.Put(value); }
    void operator()(const std::string& text) { bytes.PutText(text); }
    template <class T>
    void operator()(const std::vector<T>& list) {
        if constexpr (IsPlain<T>) {
            bytes.PutList(list);
        } else {
            // Lists of bools, strings and wrapped lists go item by item behind their count. A
            // wrapped item reaches the overload for cells, which passes its inner list back here.
            bytes.Put(static_cast<uint32_t>(list.size()));
            for (const auto& item : list) {
                (*this)(item);
            }
        }
    }
    void operator()(const auto& cell) { (*this)(cell.list); }
};

struct ListReader {
    ByteReader& bytes;

    void operator()(std::string& text) { text = bytes.GetText(); }
    // The items of std::vector<bool> are proxies that cannot bind to bool&, so they are assigned
    // by index.
    void operator()(std::vector<bool>& list) {
        list.resize(bytes.GetCount());
        for (size_t i = 0; i < list.size(); ++i) {
            list[i] = bytes.GetBool();
        }
    }
    template <class T>
    void operator()(std::vector<T>& list) {
        if constexpr (IsPlain<T>) {
            list = bytes.GetList<T>();
        } else {
            list.resize(bytes.GetCount(sizeof(uint32_t)));
            for (T& item : list) {
                (*this)(item);
            }
        }
    }
    void operator()(auto& cell) { (*this)(cell.list); }
};

} // namespace

Bytes FileStreamHolder::Write() const {
    ByteWriter bytes;
    bytes.Put(static_cast<uint32_t>(content.size()));
    for (const FileStreamElement& row : content) {
        ForEachList(row, ListWriter{bytes});
    }
    return bytes.Take();
}

Ref<Asset> FileStreamHolder::Read(ByteReader& bytes, AssetLinks&) {
    const auto table = MakeShared<FileStreamHolder>();
    table->content.resize(bytes.GetCount(SmallestRow));
    for (FileStreamElement& row : table->content) {
        ForEachList(row, ListReader{bytes});
    }
    // Failure is checked once, after all rows, so a partly filled table is dropped and the caller
    // gets nullptr.
    return bytes.Failed() ? nullptr : table;
}

} // namespace game
