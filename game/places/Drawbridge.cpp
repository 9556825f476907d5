#include "game/places/Drawbridge.hpp"

#include "engine/animation/ClipPlayer.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

REGISTER_COMPONENT(Drawbridge);

void Drawbridge::OnStart() {
    const engine::ClipPlayer* const player = GetObject().Get<engine::ClipPlayer>();
    if (player && !player->Clips().empty()) {
        m_delayTime = player->Length();
    } else {
        SetEnabled(false);
    }
}

void Drawbridge::OnUpdate() {
    GetObject().Get<engine::ClipPlayer>()->speed = FightClock::IsPaused() ? 0 : 1;
}

void Drawbridge::SetNavMeshAgent(const engine::Object& object, bool active) {
    constexpr uint32_t Deck = 1u << 5; // the area of the ground
    for (engine::NavigationAgent* const agent : object.GetAllBelow<engine::NavigationAgent>()) {
        agent->areas = active ? agent->areas | Deck : agent->areas & ~Deck;
    }
}

} // namespace game
