/*
 * Tells an actor's sight who enters and leaves the ball around it. The trigger events turn the
 * other collider into an actor through Seen and pass it on. Without an owner in a battle scene
 * Seen finds nobody, and the event is dropped, so SetOwner must come before anyone is to be
 * noticed.
 */
#include "game/battle/body/BaseNpcTargetTrigger.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

void BaseNpcTargetTrigger::OnWake() {
    m_Collider = &GetObject().GetOrAdd<engine::SphereCollider>();
    m_Collider->SetTrigger(true);
}

float BaseNpcTargetTrigger::Radius() const {
    return m_Collider ? m_Collider->Radius() : 0;
}

void BaseNpcTargetTrigger::SetRadius(float radius) {
    if (m_Collider) {
        m_Collider->SetRadius(radius);
    }
}

// A body is named with its actor's index.
CBaseNpc* BaseNpcTargetTrigger::Seen(const engine::Collider& other) const {
    if (!m_myNpc || !m_myNpc->CurrBattleScene() || other.GetObject().Layer() != DEFINE::NPC_TRIGGER_LAYER) {
        return nullptr;
    }
    // A root named "17" leads to GetNpc(17); a name that is no number leads to nobody.
    const auto index = engine::ParseInt64(other.GetObject().Root().Name());
    return index ? m_myNpc->CurrBattleScene()->GetNpc(static_cast<uint32_t>(*index)) : nullptr;
}

void BaseNpcTargetTrigger::OnTriggerEnter(engine::Collider& other) {
    if (CBaseNpc* const npc = Seen(other)) {
        m_myNpc->Sight().NpcEnterRange(*npc);
    }
}

void BaseNpcTargetTrigger::OnTriggerExit(engine::Collider& other) {
    if (CBaseNpc* const npc = Seen(other)) {
        m_myNpc->Sight().NpcLeaveRange(*npc);
    }
}

} // namespace game
