#include "game/core/sound/PlaySound.hpp"

#include "engine/scene/ComponentKind.hpp"

namespace game {

REGISTER_COMPONENT(PlaySound);

void PlaySound::OnMessage(const std::string& name, const engine::Value& argument) {
    if (name == "PlayStep" && StepHandle) {
        const int32_t foot = argument.AsInt(); // 0 or 1; each has two sounds, in turn
        m_second ^= foot == 0;
        StepHandle(foot + (m_second ? 2 : 0));
    }
}

} // namespace game
