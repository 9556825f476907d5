#include "game/tables/FileStream.hpp"

#include <cstring>
#include <type_traits>

namespace game {

namespace {

// Both directions walk the same fields, so they cannot differ.
void ForEachField(auto& row, auto&& visit) {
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
concept Cell = requires(T cell) { cell.list; };

struct Writer {
    std::vector<uint8_t> bytes;

    void Put(const void* data, size_t size) {
        const auto* const from = static_cast<const uint8_t*>(data);
        bytes.insert(bytes.end(), from, from + size);
    }
    // Seven bits a byte, lowest first: nearly every list is short.
    void Length(size_t length) {
        for (; length >= 128; length >>= 7) {
            bytes.push_back(static_cast<uint8_t>(length | 128));
        }
        bytes.push_back(static_cast<uint8_t>(length));
    }
    void operator()(const std::string& text) {
        Length(text.size());
        Put(text.data(), text.size());
    }
    void operator()(const Cell auto& cell) { (*this)(cell.list); }
    template <class T>
    void operator()(const std::vector<T>& list) {
        Length(list.size());
        if constexpr (std::is_same_v<T, bool>) {
            bytes.insert(bytes.end(), list.begin(), list.end());
        } else if constexpr (std::is_trivially_copyable_v<T>) {
            Put(list.data(), list.size() * sizeof(T));
        } else {
            for (const T& item : list) {
                (*this)(item);
            }
        }
    }
};

struct Reader {
    std::span<const uint8_t> bytes;
    bool good = true;

    const uint8_t* Take(size_t size) {
        if (size > bytes.size()) {
            good = false;
            bytes = {};
            return nullptr;
        }
        const uint8_t* const taken = bytes.data();
        bytes = bytes.subspan(size);
        return taken;
    }
    // Never more than the bytes that are left, so that damaged lengths cannot ask for memory: nothing takes less than
    // one byte.
    size_t Length() {
        size_t length = 0;
        for (int shift = 0; shift < 35; shift += 7) {
            const uint8_t* const byte = Take(1);
            if (!byte) {
                return 0;
            }
            length |= static_cast<size_t>(*byte & 127) << shift;
            if (*byte < 128) {
                good = good && length <= bytes.size();
                return good ? length : 0;
            }
        }
        good = false;
        return 0;
    }
    void operator()(std::string& text) {
        const size_t length = Length();
        if (const uint8_t* const from = Take(length)) {
            text.assign(reinterpret_cast<const char*>(from), length);
        }
    }
    void operator()(Cell auto& cell) { (*this)(cell.list); }
    template <class T>
    void operator()(std::vector<T>& list) {
        const size_t length = Length();
        if constexpr (std::is_same_v<T, bool>) {
            if (const uint8_t* const from = Take(length)) {
                list.assign(from, from + length);
            }
        } else if constexpr (std::is_trivially_copyable_v<T>) {
            const uint8_t* const from = Take(length * sizeof(T));
            if (from && length > 0) {
                list.resize(length);
                std::memcpy(list.data(), from, length * sizeof(T));
            }
        } else {
            list.resize(length);
            for (T& item : list) {
                (*this)(item);
            }
        }
    }
};

} // namespace

std::vector<uint8_t> Write(const FileStreamHolder& table) {
    Writer writer;
    writer.Length(table.content.size());
    for (const FileStreamElement& row : table.content) {
        ForEachField(row, writer);
    }
    return std::move(writer.bytes);
}

bool Read(std::span<const uint8_t> bytes, FileStreamHolder& table) {
    Reader reader{bytes};
    table.content.clear();
    const size_t rows = reader.Length();
    for (size_t i = 0; i < rows && reader.good; ++i) {
        ForEachField(table.content.emplace_back(), reader);
    }
    if (!reader.good || !reader.bytes.empty()) {
        table.content.clear();
        return false;
    }
    return true;
}

} // namespace game
