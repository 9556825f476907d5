// From a loaded layout to an object on the screen.
#pragma once

#include "engine/scene/Object.hpp"

#include <string>

namespace game {

// A copy, named so and not active yet: nothing in it wakes before it stands in its place. Nothing when the asset is no
// layout.
engine::Object* Instantiate(const engine::Ref<engine::Referable>& asset, const std::string& name);

} // namespace game
