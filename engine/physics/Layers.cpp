/*
 * Holds the collision table, the touch-only layers and gravity for the whole program.
 */
#include "engine/physics/Layers.hpp"

#include <array>

namespace engine::Layers {

namespace {

std::array<uint32_t, Count> apart{}; // a bit for each layer that this one does not touch
uint32_t onlyTouched = 0;
Vector3 gravity{0, -20, 0};

bool IsLayer(int layer) {
    return layer >= 0 && layer < Count;
}

// Sets one direction only, so SetCollide calls it twice to keep the table symmetric. Parting 1 and
// 3 sets bit 3 in row 1 and bit 1 in row 3.
void Put(int layer, int other, bool collide) {
    const uint32_t bit = uint32_t{1} << other;
    uint32_t& bits = apart[static_cast<size_t>(layer)];
    bits = collide ? bits & ~bit : bits | bit;
}

} // namespace

bool Collide(int layer, int other) {
    // The range checks come first: a number outside 0 to 31 would overrun the table and the shift.
    return IsLayer(layer) && IsLayer(other) && !(apart[static_cast<size_t>(layer)] >> other & 1);
}

void SetCollide(int layer, int other, bool collide) {
    if (IsLayer(layer) && IsLayer(other)) {
        Put(layer, other, collide);
        Put(other, layer, collide);
    }
}

bool OnlyTouched(int layer) {
    return IsLayer(layer) && (onlyTouched >> layer & 1) != 0;
}

void SetOnlyTouched(int layer) {
    if (IsLayer(layer)) {
        onlyTouched |= uint32_t{1} << layer;
    }
}

const Vector3& Gravity() {
    return gravity;
}

void SetGravity(Vector3 newGravity) {
    gravity = newGravity;
}

} // namespace engine::Layers
