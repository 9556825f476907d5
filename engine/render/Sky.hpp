// What cameras that clear with the sky see behind everything: three colours that run into each other.
#pragma once

#include "engine/base/Math.hpp"

#include <optional>

namespace engine {

class Fields;

struct Sky {
    Color top;
    Color middle;
    Color horizon;

    bool operator==(const Sky&) const = default;

    static std::optional<Sky>& Current(); // none: they clear with their background
    void Draw() const;                    // where the camera of the moment has drawn nothing yet
    static void Describe(Fields& fields);
};

} // namespace engine
