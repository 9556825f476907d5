/*
 * Follows one animation clip and opens the way when the clip is nearly over. OnStart reads the
 * clip's length and puts the colliders on the air wall layer; OnUpdate compares the player's time
 * with that length and switches the colliders off.
 */
#include "game/places/Drawbridge.hpp"

#include "engine/animation/ClipPlayer.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/FightClock.hpp"

namespace game {

REGISTER_COMPONENT(Drawbridge);

void Drawbridge::OnStart() {
    const engine::ClipPlayer* const player = GetObject().Get<engine::ClipPlayer>();
    // OnUpdate uses the player unchecked, so without a clip the component switches itself off
    // here.
    if (!player || player->Clips().empty()) {
        SetEnabled(false);
        return;
    }
    m_delayTime = player->Length();
    for (const engine::Collider* const wall : GetObject().GetAllBelow<engine::Collider>()) {
        wall->GetObject().SetLayer(DEFINE::AIR_WALL);
    }
}

void Drawbridge::OnUpdate() {
    constexpr float Lies = 0.8f; // from this part of the clip on it only rocks a little
    auto& player = *GetObject().Get<engine::ClipPlayer>();
    player.speed = FightClock::IsPaused() ? 0 : 1;
    // A clip of 5 seconds opens the way at 4, while DelayTime still tells the full 5.
    if (player.Time() >= Lies * m_delayTime) {
        for (engine::Collider* const wall : GetObject().GetAllBelow<engine::Collider>()) {
            wall->SetEnabled(false);
        }
    }
}

void Drawbridge::SetNavMeshAgent(const engine::Object& object, bool active) {
    constexpr uint32_t Deck = 1u << 5; // the area of the ground
    for (engine::NavigationAgent* const agent : object.GetAllBelow<engine::NavigationAgent>()) {
        // Only the deck's bit changes; the agent's other areas stay as they are.
        agent->areas = active ? agent->areas | Deck : agent->areas & ~Deck;
    }
}

} // namespace game
