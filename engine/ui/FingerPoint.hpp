#pragma once

#include "engine/scene/Transform.hpp"

#include <optional>

namespace engine {

// Where the finger that a notice is about points to on the flat face of an object (z = 0), in the object's own space.
// Nothing outside a notice, or when the finger came through no camera.
std::optional<Vector2> FingerOn(const Transform& face);

} // namespace engine
