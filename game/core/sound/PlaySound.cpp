#include "game/core/sound/PlaySound.hpp"

#include "engine/scene/ComponentKind.hpp"

namespace game {

REGISTER_COMPONENT(PlaySound);

void PlaySound::OnMessage(const std::string& name, const engine::Value& argument) {
    if (name == "PlayStep" && StepHandle) {
        StepHandle(argument.AsInt());
    }
}

} // namespace game
