// Which layers touch each other, and gravity.
#pragma once

#include "engine/base/Math.hpp"

#include <cstdint>

namespace engine::Layers {

constexpr int Count = 32;
constexpr uint32_t All = 0xFFFFFFFF;

bool Collide(int layer, int other); // all do at first
void SetCollide(int layer, int other, bool collide);

// What stands on the layers of the user interface only takes touches: it never enters the simulation.
bool OnlyTouched(int layer); // none at first
void SetOnlyTouched(int layer);

const Vector3& Gravity(); // (0, -20, 0) at first
void SetGravity(Vector3 gravity);

} // namespace engine::Layers
