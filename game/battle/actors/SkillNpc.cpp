/*
 * Creates a helper actor that casts one skill in its parent's name and is removed after a set
 * time. AddSkillNpc chooses the place and plans the removal, while CreateSkillNpc builds the actor
 * and hands it to the scene. The skill waits for two things: the body must have come, and no hold
 * may forbid skills; Update checks both each frame.
 */
#include "game/battle/actors/SkillNpc.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorHolds.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/skills/SkillRows.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

// Takes over only those passives whose row allows it. A cooldown still running is copied too, so a
// new helper does not get a fresh passive that its parent has just used up.
SkillNpc::SkillNpc(CBaseNpc& parent, uint32_t skillID) : m_parentNpc(&parent), m_skillID(skillID) {
    for (const auto& passive : parent.Passives().UnActiveSkillList()) {
        const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
        if (row && row->CanSkillNpcUse) {
            auto copy = std::make_unique<CUnActiveSkill>(passive->GetSkillUpInfo());
            if (passive->IsCD()) {
                copy->SetCD(passive->GetCD());
            }
            Passives().Add(std::move(copy));
        }
    }
}

void SkillNpc::InitCharacterCard(int32_t /*level*/) {
    Numbers().SetOriginCard(m_parentNpc->Numbers().CharacterCard());
    Numbers().ForgetAdditions();
    // Comes last, because the maximum is that of the card just taken over.
    Health().SetHp(Health().GetMaxHp());
}

void SkillNpc::LoadNpcCompleted(engine::Object& /*object*/) {
    m_begins = true;
}

// It sees everybody.
void SkillNpc::CheckRangeNpc() {
    // Cleared first, so that actors who have left the scene drop out of the list.
    Sight().Clear();
    for (CBaseNpc* const npc : CurrBattleScene()->GetNpcs()) {
        Sight().AddRangeNpc(*npc);
    }
}

void SkillNpc::Update() {
    CBaseNpc::Update();
    if (m_checkTimer.IsExpired(true)) {
        CheckRangeNpc();
    }
    if (m_begins && !Holds().Forbid(&Hold::skills)) { // its body may come while the fight stands
        // Lowered before the skill is used, which makes it a single cast.
        m_begins = false;
        // Sight is filled before the cast, so the skill finds its targets at once and need not
        // wait for the timer.
        CheckRangeNpc();
        m_checkTimer.SetTimer(1);
        Skills().DoUseSkill({.uSkillid = m_skillID});
    }
}

// --- how actors make them ---

uint32_t CreateSkillNpc(CBaseNpc& parent, uint32_t skillID, engine::Vector3 position) {
    BattleScene& scene = *parent.CurrBattleScene();
    auto npc = std::make_unique<SkillNpc>(parent, skillID);
    // Kept because the pointer is moved into the scene below, while the actor is still needed for
    // its target.
    SkillNpc& made = *npc;
    const uint32_t index = scene.GetEmptyIndex();
    made.Init(
        {.scene = &scene,
         .index = index,
         .npcType = parent.NpcType(),
         .group = parent.NpcGroup(),
         .level = parent.Level(),
         .sort = eNpcSort::SkillNpc,
         .position = position,
         .rotation = parent.Body().GetTransform() ? parent.Body().GetTransform()->Rotation() : engine::NoRotation});
    scene.AddNpc(std::move(npc));
    // In time for the skill, which is not cast here but in a later Update.
    made.Aim().SetCurrTarget(parent.Aim().CurrTarget());
    return index;
}

// Without a row for the skill nothing is created. For TargetPos the parent's current target comes
// first, then one that suits the skill, and failing both a point 5 ahead of the parent.
void AddSkillNpc(CBaseNpc& parent, uint32_t skillID, float seconds, eSkillNpcPos place) {
    const SkillContent* const skill = FindSkill(skillID);
    if (!skill) {
        return;
    }
    engine::Vector3 position = parent.Body().GetPosition();
    if (place == eSkillNpcPos::TargetPos) {
        const CBaseNpc* const current = parent.Aim().CurrTarget();
        const CBaseNpc* const target = current ? current : parent.Aim().FindNpcBySkill(*skill);
        position = target ? target->Body().GetPosition() : position + parent.Body().Forward() * 5.0f;
    }
    const uint32_t index = CreateSkillNpc(parent, skillID, position);
    // With 3 seconds given, the helper is removed after 4.
    BrioCallBackManager::GetInst().AddCallBack(seconds + 1,
                                               [scene = parent.CurrBattleScene(), index] { scene->RemoveNpc(index); });
}

} // namespace game
