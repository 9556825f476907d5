/*
 * Builds shapes, tells whether two of them overlap and finds where a ray enters a round one. The
 * builders also fill in the bounds and reach for quick rejection. Meet compares bounds first, then
 * sends two boxes to BoxesTouch and pairs with a round shape to ComesNear, which searches the
 * round one's middle line for a point close enough to the other. DistanceTo takes a round shape as
 * two balls with a tube between them.
 */
#include "engine/physics/Shape.hpp"

#include <limits>

namespace engine {

namespace {

constexpr float Never = std::numeric_limits<float>::infinity();

Vector3 Absolute(Vector3 vector) {
    return glm::abs(vector);
}

float DistanceToBox(const Shape& box, Vector3 point) {
    const Vector3 away = point - box.bounds.centre;
    Vector3 outside(0);
    for (int i = 0; i < 3; ++i) {
        // Only what sticks out past a side counts, so a point inside is at distance 0. With a half
        // size of 1, a point 3 along that axis is 2 outside.
        outside[i] = std::max(std::abs(glm::dot(away, box.axes[static_cast<size_t>(i)])) - box.half[i], 0.0f);
    }
    return glm::length(outside);
}

// Whether a line comes within `reach` of something convex: the distance to that falls along the line, then rises.
template <class Distance>
bool ComesNear(const Shape& line, float reach, const Distance& distance) {
    if (distance((line.ends[0] + line.ends[1]) / 2.0f) <= reach) {
        return true;
    }
    // A ball has equal ends: the range is empty, the loop is skipped and the last line tests its
    // one point.
    float from = 0, to = line.ends[0] == line.ends[1] ? 0 : 1;
    // The lowest distance cannot lie beyond the farther of the two inner points, so that third is
    // cut off. At most 18 rounds shrink the range from 1 to below 0.001.
    while (to - from > 1e-3f) {
        const float third = (to - from) / 3;
        const float early = distance(Lerp(line.ends[0], line.ends[1], from + third));
        const float late = distance(Lerp(line.ends[0], line.ends[1], to - third));
        if (std::min(early, late) <= reach) {
            return true;
        }
        (early < late ? to : from) = early < late ? to - third : from + third;
    }
    return distance(Lerp(line.ends[0], line.ends[1], from)) <= reach;
}

// Two boxes are apart when they are so along a side's normal of one of them or across an edge of each.
bool BoxesTouch(const Shape& one, const Shape& other) {
    const Vector3 between = other.bounds.centre - one.bounds.centre;
    const auto apart = [&](Vector3 axis) {
        float reach = 0;
        for (size_t i = 0; i < 3; ++i) {
            reach += one.half[static_cast<int>(i)] * std::abs(glm::dot(one.axes[i], axis)) +
                     other.half[static_cast<int>(i)] * std::abs(glm::dot(other.axes[i], axis));
        }
        // Parallel edges have a cross product of about zero, which separates nothing; the small
        // margin keeps rounding from calling such boxes apart.
        return std::abs(glm::dot(between, axis)) > reach + 1e-5f;
    };
    for (const Vector3& axis : one.axes) {
        for (const Vector3& otherAxis : other.axes) {
            if (apart(axis) || apart(otherAxis) || apart(glm::cross(axis, otherAxis))) {
                return false;
            }
        }
    }
    return true;
}

// A ray within `radius` of a point, or of a line when both are seen from its end.
float DistanceToCircle(Vector3 away, Vector3 direction, float radius) {
    const float speed = glm::dot(direction, direction);
    // Happens for a tube when the ray runs along its axis: it can then enter only through an end
    // ball.
    if (speed < 1e-12f) {
        return Never;
    }
    const float middle = -glm::dot(away, direction) / speed;
    const Vector3 nearest = away + direction * middle;
    const float inside = radius * radius - glm::dot(nearest, nearest);
    // Goes from the nearest point back by half the chord. A ray that starts 5 before the centre of
    // a ball of radius 1 and runs straight at it has middle 5 and enters at 4.
    const float distance = inside < 0 ? Never : middle - std::sqrt(inside / speed);
    // Negative means that the entry lies behind the ray's start.
    return distance < 0 ? Never : distance;
}

} // namespace

Shape Shape::Box(Vector3 centre, std::array<Vector3, 3> axes, Vector3 half) {
    Shape box;
    box.kind = Kind::Box;
    // Moves the vertical axis, up or down, to place 1 together with its half size, so the box
    // stays the same solid: half sizes (1, 2, 3) with axis 0 vertical become (2, 1, 3).
    for (int i = 0; i < 3 && !box.upright; ++i) { // lying on its side it stands upright all the same
        if (std::abs(axes[static_cast<size_t>(i)].y) > 0.99999f) {
            std::swap(axes[1], axes[static_cast<size_t>(i)]);
            std::swap(half[1], half[i]);
            box.upright = true;
        }
    }
    box.axes = axes;
    box.half = half;
    box.bounds = {centre, Absolute(axes[0]) * half.x + Absolute(axes[1]) * half.y + Absolute(axes[2]) * half.z};
    box.reach = glm::length(box.bounds.extents);
    return box;
}

Shape Shape::Round(Vector3 from, Vector3 to, float radius) {
    Shape round;
    round.kind = Kind::Round;
    round.ends = {from, to};
    round.radius = radius;
    round.bounds = {(from + to) / 2.0f, Absolute(to - from) / 2.0f + radius};
    round.reach = glm::length(to - from) / 2 + radius;
    return round;
}

Shape Shape::Surface(const Bounds& bounds) {
    Shape surface;
    surface.bounds = bounds;
    surface.reach = glm::length(bounds.extents);
    return surface;
}

bool Meet(const Shape& one, const Shape& other) {
    const Vector3 between = Absolute(one.bounds.centre - other.bounds.centre);
    const Vector3 reach = one.bounds.extents + other.bounds.extents;
    if (one.kind == Shape::Kind::Surface || other.kind == Shape::Kind::Surface ||
        glm::any(glm::greaterThan(between, reach))) {
        return false;
    }
    if (one.kind == Shape::Kind::Box && other.kind == Shape::Kind::Box) {
        return BoxesTouch(one, other);
    }
    // At least one shape is round by now. If both are, the first gives the line and the second's
    // radius is added to the reach.
    const Shape& round = one.kind == Shape::Kind::Round ? one : other;
    const Shape& second = &round == &one ? other : one;
    if (second.kind == Shape::Kind::Box) {
        return ComesNear(round, round.radius, [&](Vector3 point) { return DistanceToBox(second, point); });
    }
    return ComesNear(round, round.radius + second.radius, [&](Vector3 point) {
        return glm::distance(point, NearestOnLine(second.ends[0], second.ends[1], point));
    });
}

std::optional<float> DistanceTo(const Shape& round, const Ray& ray) {
    const Vector3 from = ray.origin - round.ends[0];
    if (glm::distance(ray.origin, NearestOnLine(round.ends[0], round.ends[1], ray.origin)) < round.radius) {
        return std::nullopt;
    }
    float distance = std::min(DistanceToCircle(from, ray.direction, round.radius),
                              DistanceToCircle(ray.origin - round.ends[1], ray.direction, round.radius));
    const float length = glm::distance(round.ends[0], round.ends[1]);
    if (length > 0) { // the side between the two balls
        const Vector3 axis = (round.ends[1] - round.ends[0]) / length;
        const auto across = [&](Vector3 vector) { return vector - axis * glm::dot(vector, axis); };
        const float side = DistanceToCircle(across(from), across(ray.direction), round.radius);
        // The tube is endless in this calculation, so its hit counts only between the two ends.
        // The test for Never avoids multiplying infinity by a zero component, which would give
        // NaN.
        const float height = side == Never ? -1 : glm::dot(from + ray.direction * side, axis);
        if (height >= 0 && height <= length) {
            distance = std::min(distance, side);
        }
    }
    return distance == Never ? std::nullopt : std::optional(distance);
}

Vector3 NearestOnLine(Vector3 from, Vector3 to, Vector3 point) {
    const Vector3 line = to - from;
    const float squared = glm::dot(line, line);
    // The clamp keeps the answer between the ends; equal ends would divide by zero.
    return squared == 0 ? from : from + line * glm::clamp(glm::dot(point - from, line) / squared, 0.0f, 1.0f);
}

} // namespace engine
