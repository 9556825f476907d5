// Tells whether bytes are still what they were. Any single changed number of 8 bytes is found for certain. Not for secrets.
#pragma once

#include <cstdint>
#include <cstring>
#include <span>

namespace engine {

inline uint64_t Checksum(std::span<const uint8_t> bytes) {
    constexpr uint64_t Odd = 0x9E3779B97F4A7C15;
    uint64_t sum = bytes.size() * Odd;
    const auto mix = [&](uint64_t word) {
        sum = (sum ^ word) * Odd;
        sum ^= sum >> 29;
    };
    size_t place = 0;
    for (; place + 8 <= bytes.size(); place += 8) {
        uint64_t word;
        std::memcpy(&word, bytes.data() + place, 8);
        mix(word);
    }
    uint64_t last = 0;
    if (place < bytes.size()) {
        std::memcpy(&last, bytes.data() + place, bytes.size() - place);
    }
    mix(last);
    return sum;
}

} // namespace engine
