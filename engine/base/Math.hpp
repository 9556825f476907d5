// Space: x right, y up, z forward, left-handed; one unit is one metre. Angles are degrees.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Quaternion = glm::quat;
using Matrix = glm::mat4;

constexpr Vector3 Right{1, 0, 0};
constexpr Vector3 Up{0, 1, 0};
constexpr Vector3 Forward{0, 0, 1};
constexpr Quaternion NoRotation{1, 0, 0, 0};

// Colours are in gamma space, each part 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    static Color FromBytes(int red, int green, int blue, int alpha = 255);
    // "#rrggbb", "rrggbb" or with two more digits for alpha.
    static std::optional<Color> Parse(std::string_view text);
    static Color FromText(std::string_view text) { return Parse(text).value_or(Color()); } // anything else is white
    uint32_t ToBytes() const; // red in the lowest byte, alpha in the highest
};
Color operator*(Color left, Color right);

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    bool operator==(const Rect&) const = default;
    bool Contains(Vector2 point) const {
        return point.x >= x && point.y >= y && point.x < x + width && point.y < y + height;
    }
};

struct Bounds {
    Vector3 centre{0};
    Vector3 extents{0}; // half the size

    static Bounds Between(Vector3 lowest, Vector3 highest);
    Vector3 Min() const { return centre - extents; }
    Vector3 Max() const { return centre + extents; }
    void Include(Vector3 point);
    void Include(const Bounds& other);
};
void Include(std::optional<Bounds>& all, const Bounds& other); // which is the first one, perhaps

struct Ray {
    Vector3 origin{0};
    Vector3 direction{0, 0, 1}; // length 1
    Vector3 At(float distance) const { return origin + direction * distance; }
};

// A zero vector stays zero.
Vector3 Normalized(Vector3 vector);

// Positive yaw (y) turns forward towards right, positive pitch (x) points the nose down; yaw, then pitch, then roll
// (z), each about the axes as they have been turned so far.
Quaternion FromEuler(Vector3 degrees);
Vector3 ToEuler(Quaternion rotation); // each 0 to 360

// An all-zero rotation acts as none.
Quaternion Normalized(Quaternion rotation);
Quaternion LookRotation(Vector3 forward, Vector3 up = Up);
Quaternion AngleAxis(float degrees, Vector3 axis);
float Angle(Quaternion from, Quaternion to);
float Angle(Vector3 from, Vector3 to);

// Interpolations clamp t to 0..1.
float Lerp(float from, float to, float t);
Vector2 Lerp(Vector2 from, Vector2 to, float t);
Vector3 Lerp(Vector3 from, Vector3 to, float t);
Color Lerp(Color from, Color to, float t);
Quaternion Slerp(Quaternion from, Quaternion to, float t);
// At most `step` nearer, never beyond.
float MoveTowards(float from, float to, float step);
Vector3 MoveTowards(Vector3 from, Vector3 to, float step);
Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees);

Matrix Pose(Vector3 position, Quaternion rotation, Vector3 scale);

} // namespace engine
