// What a collider is in the world at this moment: how the simulation sees it.
#pragma once

#include "engine/base/Math.hpp"

#include <array>
#include <optional>

namespace engine {

struct Shape {
    enum class Kind : uint8_t { Box, Round, Surface };
    Kind kind = Kind::Surface;

    std::array<Vector3, 3> axes{}; // of boxes, each of length 1
    Vector3 half{0};               // along the axes
    bool upright = false;          // at most turned about the vertical: axes[1] is up or down

    std::array<Vector3, 2> ends{}; // round is all that lies within the radius of a line
    float radius = 0;

    Bounds bounds;
    float reach = 0; // no part lies farther from the middle of the bounds

    static Shape Box(Vector3 centre, std::array<Vector3, 3> axes, Vector3 half);
    static Shape Round(Vector3 from, Vector3 to, float radius);
    static Shape Surface(const Bounds& bounds);
};

// Surfaces have no inside and touch nothing.
bool Meet(const Shape& one, const Shape& other);

// How far a ray from outside flies until it enters something round.
std::optional<float> DistanceTo(const Shape& round, const Ray& ray);

Vector3 NearestOnLine(Vector3 from, Vector3 to, Vector3 point);

} // namespace engine
