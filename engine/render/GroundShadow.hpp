// The shadow that somebody who moves throws on the ground (GroundLight tells where it lies). It stands on an object of
// its own below the body, "shadow", so that it can be hidden alone.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

namespace engine {

class GroundShadow final : public Listed<GroundShadow> {
public:
    // Round ones cost next to nothing: for crowds. That of the body is drawn once more with all of its triangles: for
    // the few who matter.
    enum class Shape : uint8_t { Round, Body };
    Shape shape = Shape::Round;
    float radius = 0.55f; // metres, of a round one

    static void Describe(Fields& fields);

    static inline bool Shown = true; // not where a place throws shadows in another way

    // Of everybody whose object is on one of the layers (one bit each), into the picture of the moment.
    static void DrawAll(uint32_t layers);
};

} // namespace engine
