#include "game/battle/body/ActorSight.hpp"

#include "engine/physics/RigidBody.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/BaseNpcTargetTrigger.hpp"
#include "game/core/DEFINE.hpp"

#include <algorithm>

namespace game {

void ActorSight::AddRangeTrigger() {
    engine::Object& model = *m_npc.Model();
    engine::Object* range = model.Child("TriggerRange");
    if (!range) {
        range = &engine::Object::Make("TriggerRange", &model);
        range->Add<BaseNpcTargetTrigger>();
    }
    m_pBaseNpcTargetTrigger = range->Get<BaseNpcTargetTrigger>();
    m_pBaseNpcTargetTrigger->SetOwner(&m_npc);
    SetRadius(m_npc.MaxAttackRange());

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
    seen->SetActive(false); // a body that is used again is noticed anew, now that its actor lives
    seen->SetActive(true);
}

void ActorSight::SetRadius(float radius) {
    if (m_pBaseNpcTargetTrigger) {
        m_pBaseNpcTargetTrigger->SetRadius(std::max(radius, RangeRadius));
    }
}

std::vector<CBaseNpc*> ActorSight::GetRangeNpcList() const {
    std::vector<CBaseNpc*> list;
    for (const engine::Ref<CBaseNpc>& npc : m_rangeNpcList) {
        if (npc) {
            list.push_back(npc.Get());
        }
    }
    return list;
}

void ActorSight::AddRangeNpc(CBaseNpc& npc) {
    const eNpcSort sort = npc.NpcSort();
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
    const bool stays = (!npc.IsDead() && glm::distance(npc.GetPosition(), m_npc.GetPosition()) <= Near) ||
                       (itsTrigger && itsTrigger->Radius() > Everywhere);
    if (m_npc.Model() && !stays) {
        RemoveRangeNpc(npc);
        if (CAuraManger* const auras = m_npc.AuraManager()) {
            auras->ForceLoseEffect(npc);
        }
    }
}

} // namespace game
