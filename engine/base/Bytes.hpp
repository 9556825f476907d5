// Reading and writing numbers and texts in files of our own. Little-endian. A reader never reads beyond its bytes: past
// the end, and after any wrong length, everything reads as empty and Failed() says so.
#pragma once

#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

static_assert(std::endian::native == std::endian::little);

using Bytes = std::vector<uint8_t>;

class ByteWriter {
public:
    template <class T>
        requires std::is_trivially_copyable_v<T>
    void Put(const T& value) {
        PutRaw(&value, sizeof value);
    }
    void PutText(std::string_view text) {
        Put(static_cast<uint32_t>(text.size()));
        PutRaw(text.data(), text.size());
    }
    template <class T>
        requires std::is_trivially_copyable_v<T>
    void PutList(const std::vector<T>& list) {
        Put(static_cast<uint32_t>(list.size()));
        PutRaw(list.data(), list.size() * sizeof(T));
    }
    void PutRaw(const void* data, size_t size) {
        const uint8_t* const first = static_cast<const uint8_t*>(data);
        m_bytes.insert(m_bytes.end(), first, first + size);
    }
    const Bytes& GetBytes() const { return m_bytes; }
    Bytes Take() { return std::move(m_bytes); }

private:
    Bytes m_bytes;
};

class ByteReader {
public:
    explicit ByteReader(std::span<const uint8_t> bytes) : m_rest(bytes) {}

    template <class T>
        requires std::is_trivially_copyable_v<T>
    T Get() {
        T value{};
        const std::span<const uint8_t> raw = GetRaw(sizeof value);
        if (raw.size() == sizeof value) {
            std::memcpy(&value, raw.data(), sizeof value);
        }
        return value;
    }
    bool GetBool() { return Get<uint8_t>() != 0; } // any other byte than 0 and 1 is no valid bool
    std::string GetText() {
        const std::span<const uint8_t> raw = GetRaw(Get<uint32_t>());
        return {reinterpret_cast<const char*>(raw.data()), raw.size()};
    }
    template <class T>
        requires std::is_trivially_copyable_v<T>
    std::vector<T> GetList() {
        std::vector<T> list(GetCount(sizeof(T)));
        const std::span<const uint8_t> raw = GetRaw(list.size() * sizeof(T));
        if (!raw.empty()) {
            std::memcpy(list.data(), raw.data(), raw.size());
        }
        return list;
    }
    // A count of things that take at least `smallest` bytes each, so that no damaged file asks for much memory.
    uint32_t GetCount(size_t smallest = 1) {
        const uint32_t count = Get<uint32_t>();
        if (smallest > 0 && count > m_rest.size() / smallest) {
            Fail();
            return 0;
        }
        return count;
    }
    // As long as the reader's own bytes; empty when there are not so many.
    std::span<const uint8_t> GetRaw(size_t size) {
        if (size > m_rest.size()) {
            Fail();
            return {};
        }
        const std::span<const uint8_t> raw = m_rest.first(size);
        m_rest = m_rest.subspan(size);
        return raw;
    }
    void Fail() {
        m_failed = true;
        m_rest = {};
    }
    bool Failed() const { return m_failed; }
    size_t Left() const { return m_rest.size(); }

private:
    std::span<const uint8_t> m_rest;
    bool m_failed = false;
};

} // namespace engine
