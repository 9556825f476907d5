// A file's bytes without a copy of their own: the system fetches what is looked at, and may forget it again.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <utility>

namespace engine {

class MappedFile {
public:
    MappedFile() = default;
    explicit MappedFile(const std::string& file); // empty when it cannot be read
    MappedFile(MappedFile&& other) noexcept : m_bytes(std::exchange(other.m_bytes, {})) {}
    MappedFile& operator=(MappedFile&& other) noexcept;
    ~MappedFile();

    std::span<const uint8_t> Bytes() const { return m_bytes; }
    bool Fetch(size_t place, size_t size) const; // so that looking at this part takes no time; false: it is unreadable
    void Forget() const;                         // for now; they stay there to be looked at

private:
    std::span<uint8_t> m_bytes;
};

} // namespace engine
