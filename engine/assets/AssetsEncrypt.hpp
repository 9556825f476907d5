// Asset files may be stored scrambled, to keep curious fingers off them. It is a fixed exchange of bytes without a key:
// no protection of secrets.
#pragma once

#include "engine/base/Bytes.hpp"

#include <utility>

namespace engine {

class AssetsEncrypt {
public:
    static constexpr size_t LongestUntouched = 64; // such short files stay as they are

    // Puts a scrambled file's bytes back in order, in place. The exchange is its own inverse, so the content builder
    // scrambles with the same call.
    static void EncryptBytes(Bytes& bytes) {
        if (bytes.size() <= LongestUntouched) {
            return;
        }
        // Every second byte changes places with its mirror image.
        for (size_t first = 0, last = bytes.size() - 1; first < last; first += 2, last -= 2) {
            std::swap(bytes[first], bytes[last]);
        }
    }
};

} // namespace engine
