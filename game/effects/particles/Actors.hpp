// Who fights, as their models in the scene tell: an actor's model stands at the top of the scene and bears his index as
// its name.
#pragma once

#include <cstdint>
#include <optional>

namespace engine {
class Object;
}

namespace game::Actors {

std::optional<uint32_t> IndexOf(const engine::Object& model); // nothing when it is no actor's

// Whether he is there and lives.
bool Lives(const engine::Object& model);

} // namespace game::Actors
