#include "game/battle/actors/SkillNpc.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

namespace {

constexpr const char* Body = "resources/npc/npc/skillnpc_model.x";

} // namespace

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
    Health().SetHp(Health().GetMaxHp());
}

void SkillNpc::CreateNpc(engine::Vector3 position, engine::Quaternion rotation) {
    auto model = std::make_unique<CObject>(Body);
    model->ObjectType = eObjectType::Monster;
    model->BornPosition = position;
    model->BornRotation = rotation;
    LoadModel(std::move(model));
}

void SkillNpc::LoadNpcCompleted(engine::Object& /*object*/) {
    const SkillContent* const skill = HolderManager::m_SkillHolder.GetStaticInfo(static_cast<int32_t>(m_skillID));
    if (!skill) {
        return;
    }
    m_maxAttackRange = skill->JudgeArgs.size() > 1 ? skill->JudgeArgs[1] : 0;
    CheckRangeNpc();
    m_checkTimer.SetTimer(1);
    DoUseSkill({.uSkillid = m_skillID});
}

// It sees everybody.
void SkillNpc::CheckRangeNpc() {
    Sight().Clear();
    for (CBaseNpc* const npc : m_pBattleScene->GetNpcs()) {
        Sight().AddRangeNpc(*npc);
    }
}

void SkillNpc::Update() {
    CBaseNpc::Update();
    if (m_checkTimer.IsExpired(true)) {
        CheckRangeNpc();
    }
}

void SkillNpc::AddBuff(uint32_t buffID, CBaseNpc* attacker, SkillupInfoPtr skillupInfo, bool special) {
    if (m_parentNpc) {
        m_parentNpc->AddBuff(buffID, attacker, std::move(skillupInfo), special);
    }
}

void SkillNpc::DelBuff(uint32_t buffID) {
    if (m_parentNpc) {
        m_parentNpc->DelBuff(buffID);
    }
}

void SkillNpc::ClearAllBuff(bool saveHelpful) {
    if (m_parentNpc) {
        m_parentNpc->ClearAllBuff(saveHelpful);
    }
}

SkillupInfoPtr SkillNpc::GetSkillUpLoader(const SkillContent& skill) const {
    return m_parentNpc && !m_parentNpc->IsDead() ? m_parentNpc->GetSkillUpLoader(skill) : nullptr;
}

// --- how actors make them ---

uint32_t CBaseNpc::CreateSkillNpc(uint32_t skillID, engine::Vector3 position) {
    auto npc = std::make_unique<SkillNpc>(*this, skillID);
    SkillNpc& made = *npc;
    const uint32_t index = m_pBattleScene->GetEmptyIndex();
    made.Init({.scene = m_pBattleScene,
               .index = index,
               .npcType = m_uiNpcType,
               .group = m_npcGroup,
               .level = m_wLevel,
               .sort = eNpcSort::SkillNpc,
               .position = position,
               .rotation = GetTransform() ? GetTransform()->Rotation() : engine::NoRotation});
    m_pBattleScene->AddNpc(std::move(npc));
    made.SetCurrTarget(CurrTarget());
    return index;
}

void CBaseNpc::AddSkillNpc(uint32_t skillID, float seconds, eSkillNpcPos place) {
    const SkillContent* const skill = HolderManager::m_SkillHolder.GetStaticInfo(static_cast<int32_t>(skillID));
    if (!skill) {
        return;
    }
    engine::Vector3 position = GetPosition();
    if (place == eSkillNpcPos::TargetPos) {
        const CBaseNpc* const target = CurrTarget() ? CurrTarget() : FindNpcBySkill(*skill);
        position = target ? target->GetPosition() : position + Forward() * 5.0f;
    }
    const uint32_t index = CreateSkillNpc(skillID, position);
    BrioCallBackManager::GetInst().AddCallBack(seconds + 1,
                                               [scene = m_pBattleScene, index] { scene->RemoveNpc(index); });
}

} // namespace game
