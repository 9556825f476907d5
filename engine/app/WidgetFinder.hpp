// How journeys see the screen: where a finger must go to touch something.
#pragma once

#include "engine/base/Math.hpp"

#include <optional>
#include <string>

namespace engine {

// In pixels from the bottom left: the middle of the touch area of the object with this name or path, as soon as a finger
// there would really reach it.
std::optional<Vector2> FindWidget(const std::string& key);

} // namespace engine
