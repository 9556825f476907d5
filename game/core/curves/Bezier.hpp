// A cubic Bézier curve in space.
#pragma once

#include "engine/base/Math.hpp"

namespace game {

struct Bezier {
    engine::Vector3 p0{0}; // the start
    engine::Vector3 p1{0}; // its handle, seen from the start
    engine::Vector3 p2{0}; // the handle of the end, seen from the end
    engine::Vector3 p3{0}; // the end

    engine::Vector3 GetPointAtTime(float t) const { // 0 at the start, 1 at the end
        const engine::Vector3 c = 3.0f * p1;
        const engine::Vector3 b = 3.0f * (p3 + p2 - p0 - p1) - c;
        const engine::Vector3 a = p3 - p0 - c - b;
        return ((a * t + b) * t + c) * t + p0;
    }
};

} // namespace game
