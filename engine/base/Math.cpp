/*
 * Builds colours, boxes, rotations and interpolations on glm. Angles enter and leave in degrees
 * and become radians only around the trigonometry. ToEuler, Angle and Slerp normalize their
 * rotations first, so these may have any length, and the interpolations share Part to clamp t.
 * RotateTowards is built from Angle and Slerp.
 */
#include "engine/base/Math.hpp"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

int HexDigit(char digit) {
    return digit >= '0' && digit <= '9'   ? digit - '0'
           : digit >= 'a' && digit <= 'f' ? digit - 'a' + 10
           : digit >= 'A' && digit <= 'F' ? digit - 'A' + 10
                                          : -1;
}

float Part(float t) {
    return std::clamp(t, 0.0f, 1.0f);
}

} // namespace

Color Color::FromBytes(int red, int green, int blue, int alpha) {
    return {red / 255.0f, green / 255.0f, blue / 255.0f, alpha / 255.0f};
}

std::optional<Color> Color::Parse(std::string_view text) {
    if (text.starts_with('#')) {
        text.remove_prefix(1);
    }
    if (text.size() != 6 && text.size() != 8) {
        return std::nullopt;
    }
    // Alpha stays 255 when the text has only six digits.
    int parts[4] = {0, 0, 0, 255};
    for (size_t i = 0; i < text.size() / 2; ++i) {
        const int high = HexDigit(text[2 * i]), low = HexDigit(text[2 * i + 1]);
        if (high < 0 || low < 0) {
            return std::nullopt;
        }
        // "#ff8000" becomes 255, 128, 0 and alpha 255.
        parts[i] = high * 16 + low;
    }
    return FromBytes(parts[0], parts[1], parts[2], parts[3]);
}

uint32_t Color::ToBytes() const {
    // Clamping keeps a part from spilling into its neighbour's byte, and adding 0.5 rounds to the
    // nearest: 0.5 becomes 128.
    const auto byte = [](float part) { return static_cast<uint32_t>(Part(part) * 255.0f + 0.5f); };
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}

Color operator*(Color left, Color right) {
    return {left.r * right.r, left.g * right.g, left.b * right.b, left.a * right.a};
}

Bounds Bounds::Between(Vector3 lowest, Vector3 highest) {
    // From 2 to 6 along an axis gives centre 4 and extent 2.
    return {(lowest + highest) * 0.5f, (highest - lowest) * 0.5f};
}

void Bounds::Include(Vector3 point) {
    *this = Between(glm::min(Min(), point), glm::max(Max(), point));
}

void Bounds::Include(const Bounds& other) {
    *this = Between(glm::min(Min(), other.Min()), glm::max(Max(), other.Max()));
}

void Include(std::optional<Bounds>& all, const Bounds& other) {
    if (all) {
        all->Include(other);
    } else {
        // The first box is taken as it is; growing a default one would draw the origin in.
        all = other;
    }
}

Vector3 Normalized(Vector3 vector) {
    const float length = glm::length(vector);
    // Very short vectors become zero as well, since dividing by such a length would magnify noise.
    // LookRotation relies on the zero to notice a missing direction.
    return length > 1e-6f ? vector / length : Vector3(0);
}

Quaternion FromEuler(Vector3 degrees) {
    // The rightmost factor acts first: roll, pitch, yaw about fixed axes equals yaw, pitch, roll
    // about the turned ones.
    return AngleAxis(degrees.y, Up) * AngleAxis(degrees.x, Right) * AngleAxis(degrees.z, Forward);
}

Vector3 ToEuler(Quaternion rotation) {
    const glm::mat3 axes = glm::mat3_cast(Normalized(rotation));
    const Vector3 forward = axes[2];
    // The forward axis has -sin(pitch) as its y. Rounding can push that slightly beyond 1, where
    // asin would give no number, hence the clamp.
    const float pitch = std::asin(std::clamp(-forward.y, -1.0f, 1.0f));
    float yaw, roll;
    if (std::abs(forward.y) < 0.99999f) {
        yaw = std::atan2(forward.x, forward.z);
        // The y parts of the right and up axes are the sine and cosine of roll, both times
        // cos(pitch), which cancels out in atan2.
        roll = std::atan2(axes[0].y, axes[1].y);
    } else { // looking straight up or down, only yaw and roll together can be told
        // The whole turn goes into yaw, read from the right axis: {90, 30, 10} comes back as about
        // {90, 20, 0}.
        yaw = std::atan2(-axes[0].z, axes[0].x);
        roll = 0;
    }
    const auto turn = [](float radians) {
        // fmod keeps the sign, so -90 is still negative below and becomes 270.
        const float degrees = std::fmod(glm::degrees(radians), 360.0f);
        return degrees < 0 ? degrees + 360.0f : degrees;
    };
    return {turn(pitch), turn(yaw), turn(roll)};
}

Quaternion Normalized(Quaternion rotation) {
    const float length = std::sqrt(glm::dot(rotation, rotation));
    return length > 1e-6f ? rotation / length : NoRotation;
}

Quaternion LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 z = Normalized(forward);
    if (z == Vector3(0)) {
        return NoRotation;
    }
    // In these left-handed axes, up cross forward points right.
    Vector3 x = Normalized(glm::cross(up, z));
    if (x == Vector3(0)) {
        // The given up was zero or parallel to forward. Another axis takes its place, chosen so
        // that it cannot be parallel too.
        x = Normalized(glm::cross(std::abs(z.y) > 0.5f ? Forward : Up, z));
    }
    return glm::quat_cast(glm::mat3(x, glm::cross(z, x), z));
}

Quaternion AngleAxis(float degrees, Vector3 axis) {
    // glm uses the axis as it stands, so it has to have length 1.
    return glm::angleAxis(glm::radians(degrees), axis);
}

float Angle(Quaternion from, Quaternion to) {
    // A rotation and its negative turn alike, hence the absolute value. The dot product is the
    // cosine of half the angle, hence the doubling below.
    const float cosine = std::min(std::abs(glm::dot(Normalized(from), Normalized(to))), 1.0f);
    return glm::degrees(2 * std::acos(cosine));
}

float Angle(Vector3 from, Vector3 to) {
    // A zero vector has no direction and gives 90 degrees, as its dot product is 0.
    return glm::degrees(std::acos(std::clamp(glm::dot(Normalized(from), Normalized(to)), -1.0f, 1.0f)));
}

float Lerp(float from, float to, float t) {
    return from + (to - from) * Part(t);
}

Vector2 Lerp(Vector2 from, Vector2 to, float t) {
    return from + (to - from) * Part(t);
}

Vector3 Lerp(Vector3 from, Vector3 to, float t) {
    return from + (to - from) * Part(t);
}

Color Lerp(Color from, Color to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

Quaternion Slerp(Quaternion from, Quaternion to, float t) {
    // glm::slerp takes the shorter way round.
    return glm::slerp(Normalized(from), Normalized(to), Part(t));
}

float MoveTowards(float from, float to, float step) {
    return std::abs(to - from) <= step ? to : from + std::copysign(step, to - from);
}

Vector3 MoveTowards(Vector3 from, Vector3 to, float step) {
    const float distance = glm::length(to - from);
    // For steps of 0 or more, this test also catches a distance of 0 before the division.
    return distance <= step ? to : from + (to - from) * (step / distance);
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float degrees) {
    const float angle = Angle(from, to);
    // 30 of 90 degrees means a Slerp with t = 1/3.
    return angle <= degrees ? Normalized(to) : Slerp(from, to, degrees / angle);
}

Matrix Pose(Vector3 position, Quaternion rotation, Vector3 scale) {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    // Scaling the columns makes the scale act first, along the object's own axes, then the
    // rotation, then the shift.
    return Matrix(Vector4(axes[0] * scale.x, 0), Vector4(axes[1] * scale.y, 0), Vector4(axes[2] * scale.z, 0),
                  Vector4(position, 1));
}

} // namespace engine
