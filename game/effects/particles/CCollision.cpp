/*
 * Turns what enters the trigger into calls of Callback: a solid collider is passed on as it is,
 * while a trigger is replaced by the CharacterController above it or dropped.
 */
#include "game/effects/particles/CCollision.hpp"

#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"

namespace game {

using engine::Collider;

namespace {

constexpr float NearEnough = 1; // metres

// Who stands around a trigger that stands for him. Nobody for all other triggers.
Collider* ActorOf(const Collider& trigger, engine::Vector3 place) {
    const std::string& name = trigger.GetObject().Name();
    const bool standsForActor = name == "TriggerRange" || name == "TriggerObject";
    return standsForActor && glm::distance(trigger.GetTransform().Position(), place) <= NearEnough
               ? trigger.GetObject().GetAbove<engine::CharacterController>()
               : nullptr;
}

} // namespace

void CCollision::OnTriggerEnter(Collider& other) {
    Collider* const target = other.IsTrigger() ? ActorOf(other, GetTransform().Position()) : &other;
    auto* const mine = GetObject().GetBelow<engine::BoxCollider>();
    // Called through a copy, so that the function outlives the call even if Callback is replaced
    // meanwhile.
    if (const auto callback = Callback; callback && target && mine) {
        callback(*target, *mine);
    }
}

} // namespace game
