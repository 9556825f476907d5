/*
 * Keeps the list of actors within an actor's range. AddRangeTrigger gives the model two children:
 * a trigger that notices others, and a small ball by which others notice this one. NpcEnterRange
 * and NpcLeaveRange filter who is listed and who is dropped, while AddRangeNpc and RemoveRangeNpc
 * change the list without asking about group or life. Readers get a copy through GetRangeNpcList.
 */
#include "game/battle/body/ActorSight.hpp"

#include "engine/physics/RigidBody.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/BaseNpcTargetTrigger.hpp"
#include "game/battle/buffs/CAura.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"

#include <algorithm>

namespace game {

void ActorSight::AddRangeTrigger() {
    // The actor needs its model by now. Both children are looked up by name first, so a model that
    // is used again does not get them twice.
    engine::Object& model = *m_npc.Body().Model();
    engine::Object* range = model.Child("TriggerRange");
    if (!range) {
        range = &engine::Object::Make("TriggerRange", &model);
        range->Add<BaseNpcTargetTrigger>();
    }
    m_pBaseNpcTargetTrigger = range->Get<BaseNpcTargetTrigger>();
    m_pBaseNpcTargetTrigger->SetOwner(&m_npc);
    SetRadius(m_npc.Aim().MaxAttackRange());

    engine::Object* seen = model.Child("TriggerObject");
    if (!seen) {
        seen = &engine::Object::Make("TriggerObject", &model);
        auto& ball = seen->Add<engine::SphereCollider>();
        ball.SetTrigger(true);
        ball.SetRadius(0.1f);
        auto& body = seen->Add<engine::RigidBody>(); // only what has one sets off triggers that stand still themselves
        body.gravity = false;
        body.kinematic = true;
    }
    seen->SetLayer(DEFINE::NPC_TRIGGER_LAYER);
    // A body that is used again notices others and is noticed anew, now that its actor lives.
    for (engine::Object* const each : {range, seen}) {
        each->SetActive(false);
        each->SetActive(true);
    }
}

void ActorSight::SetRadius(float radius) {
    if (m_pBaseNpcTargetTrigger) {
        // A short attack range does not shrink the sight below RangeRadius.
        m_pBaseNpcTargetTrigger->SetRadius(std::max(radius, RangeRadius));
    }
}

std::vector<CBaseNpc*> ActorSight::GetRangeNpcList() const {
    std::vector<CBaseNpc*> list;
    for (const engine::Ref<CBaseNpc>& npc : m_rangeNpcList) {
        // References that have become empty stay in the list and are only left out of the copy.
        if (npc) {
            list.push_back(npc.Get());
        }
    }
    return list;
}

CBaseNpc* ActorSight::IsSnuglyNpc(float deviationPercent) const {
    for (CBaseNpc* const npc : GetRangeNpcList()) {
        // Radii of 0.5 and 0.7 with a deviation of 50 percent touch up to 1.8 m. The first match
        // in the list is returned, not the nearest.
        const float touch =
            (m_npc.Body().CharacterRadius() + npc->Body().CharacterRadius()) * (1 + deviationPercent / 100);
        if (npc != &m_npc && npc->Body().ApplyCharacterCtrl() && !npc->IsDead() &&
            Common::GetHorizontalDis(m_npc.Body().GetPosition(), npc->Body().GetPosition()) <= touch) {
            return npc;
        }
    }
    return nullptr;
}

void ActorSight::AddRangeNpc(CBaseNpc& npc) {
    const eNpcSort sort = npc.NpcSort();
    // These sorts are never listed, whoever adds them, and nobody is listed twice.
    if (sort != eNpcSort::Pet && sort != eNpcSort::SkillNpc && sort != eNpcSort::Dragonshard &&
        std::ranges::find(m_rangeNpcList, engine::Ref(&npc)) == m_rangeNpcList.end()) {
        m_rangeNpcList.emplace_back(&npc);
    }
}

void ActorSight::NpcEnterRange(CBaseNpc& npc) {
    if ((m_rangeNpcIncludeAlly || npc.NpcGroup() != m_npc.NpcGroup()) && !npc.IsDead()) {
        AddRangeNpc(npc);
    }
}

void ActorSight::RemoveRangeNpc(CBaseNpc& npc) {
    std::erase(m_rangeNpcList, engine::Ref(&npc));
}

void ActorSight::NpcLeaveRange(CBaseNpc& npc) {
    constexpr float Near = 10;
    constexpr float Everywhere = 50; // who sees so far is always seen
    const auto& itsTrigger = npc.Sight().m_pBaseNpcTargetTrigger;
    // Leaving the trigger is not enough: a living actor within 10 m stays listed, and so does one
    // whose own trigger is wider than 50, even when dead.
    const bool stays = (!npc.IsDead() && glm::distance(npc.Body().GetPosition(), m_npc.Body().GetPosition()) <= Near) ||
                       (itsTrigger && itsTrigger->Radius() > Everywhere);
    if (m_npc.Body().Model() && !stays) {
        RemoveRangeNpc(npc);
        // Who is out of sight also loses the effects of this actor's auras.
        m_npc.Auras().ForceLoseEffect(npc);
    }
}

} // namespace game
