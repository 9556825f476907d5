/*
 * Runs the hired companion in battle: its two table rows, its numbers, its body and the display of
 * its health and level. Init must succeed first, since later steps read the rows without a test.
 * The numbers come from the MercenaryData, its own row and the passives of the summoner, and
 * UpdateMercenaryCard rebuilds them from scratch both at birth and on a level-up. Health share and
 * level are sent to battlePort.BattleInfoMediator as they are set or refreshed.
 */
#include "game/battle/actors/Mercenary.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/body/ActorSigns.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/thinking/NpcAI.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

Mercenary::Mercenary(engine::Ref<MercenaryData> data, CBaseNpc& summoner)
    : m_pMercenaryData(std::move(data)), m_pSummoner(&summoner) {}

// Finds the mercenary row, then the model row through its ModelID. A missing mercenary row leaves
// the model null as well, so one test covers both, and the base does not start an actor that lacks
// either.
bool Mercenary::Init(const NpcBirth& birth) {
    m_mercenaryContent = HolderManager::m_MercenaryHolder.GetStaticInfo(birth.npcType);
    m_monsterModelContent =
        m_mercenaryContent ? HolderManager::m_MonsterModelHolder.GetStaticInfo(m_mercenaryContent->ModelID) : nullptr;
    if (!m_monsterModelContent) {
        return false;
    }
    // The first speed is half of the second: a MoveSpeed of 6 gives 3 and 6.
    Moving().SetOrigionSpeed(m_mercenaryContent->MoveSpeed * 0.5f, m_mercenaryContent->MoveSpeed);
    Weapons().SetWeaponID(static_cast<uint32_t>(m_mercenaryContent->WeaponID));
    return CBaseNpc::Init(birth);
}

// --- its numbers ---

void Mercenary::InitCharacterCard(int32_t /*level*/) {
    // The card has to be built first, as the starting health is read from it. The level passed in
    // is not used.
    UpdateMercenaryCard();
    Health().SetHp(engine::Saturate<int64_t>(Numbers().OriginCard().GetAttr(EnumAttr::ATTR_MAXHP)));
    // 1 is a full share, on the same scale that RrefeshHPComponent sends later.
    battlePort.BattleInfoMediator.SetMercenaryHp(1);
    battlePort.BattleInfoMediator.SetMercenaryLevel(MercenaryManager::GetShowLevel(m_pMercenaryData));
}

void Mercenary::SimpleMove(engine::Vector3 direction, float speed) {
    Moving().MoveWalking(direction, speed);
}

void Mercenary::UpdateMercenaryCard() {
    // Emptying the list first lets this run again without piling up passives.
    Passives().Clear();
    Numbers().SetOriginCard(MercenaryManager::GetInst().GetCard(m_pMercenaryData, true));
    const auto add = [this](int32_t skillUpID) {
        // 0 in a row means no skill. Whatever level the summoner's passive has, the skill it lends
        // is added at level 1.
        if (skillUpID != 0) {
            Passives().AddUnActiveSkill(static_cast<uint32_t>(skillUpID), 1);
        }
    };
    for (const int32_t skill : m_pMercenaryData->UnActiveSkill()) {
        add(skill);
    }
    add(m_mercenaryContent->PhyleSkill);
    if (m_pSummoner) {
        for (const auto& passive : m_pSummoner->Passives().UnActiveSkillList()) {
            // A passive of the summoner lends the SummonSkillID of its row, not itself; without a
            // row it counts as 0 and is skipped.
            const SkillUpContent* const row = passive->GetSkillUpInfo()->SkillUpLoader();
            add(row ? row->SummonSkillID : 0);
        }
    }
    // Comes last, when the new origin card and the passives are both in place.
    Numbers().UpdateCharacterCard();
}

void Mercenary::UpdateLevel() {
    constexpr uint32_t LevelUpEffect = 70000114;
    Signs().RefreshName();
    Signs().CreateParticle(LevelUpEffect);
    UpdateMercenaryCard();
    // The card is already the new one here, so a living mercenary is filled up to its new maximum.
    // A dead one gets no health, so growing does not raise it.
    if (!IsDead()) {
        Health().SetHp(Health().GetMaxHp());
    }
    RrefeshHPComponent();
    battlePort.BattleInfoMediator.SetMercenaryLevel(MercenaryManager::GetShowLevel(m_pMercenaryData));
}

void Mercenary::RrefeshHPComponent() {
    CBaseNpc::RrefeshHPComponent();
    battlePort.BattleInfoMediator.SetMercenaryHp(static_cast<float>(Health().Share()));
}

std::string Mercenary::GetName() const {
    return MercenaryManager::GetShowName(m_pMercenaryData);
}

std::vector<float> Mercenary::GetAniMoveSpeed() const {
    return m_monsterModelContent->AniMoveSpeed;
}

// --- its body ---

void Mercenary::CreateNpc(engine::Vector3 position, engine::Quaternion rotation) {
    Body().LoadModel({.model = m_monsterModelContent->Path,
                      .clips = m_monsterModelContent->AniPath,
                      .layer = DEFINE::MONSTER_LAYER,
                      .position = ActorBody::OnGround(position, 1),
                      .rotation = rotation});
}

void Mercenary::LoadAI() {
    // Skills are handed over by id with null values, and the normal attack goes in beside the
    // active ones.
    NpcAI::SkillDict skills;
    for (const int32_t skill : m_mercenaryContent->ActiveSkillList) {
        skills.emplace(static_cast<uint32_t>(skill), nullptr);
    }
    skills.emplace(static_cast<uint32_t>(m_mercenaryContent->NormalAttack), nullptr);
    if (AI()) {
        AI()->SetAI(DEFINE::MERCENARY_BASE_AI_ID, {}, skills);
    }
}

void Mercenary::LoadNpcCompleted(engine::Object& object) {
    CBaseNpc::LoadNpcCompleted(object);
    Buffs().AddBuff(DEFINE::FOREVER_ENDURE_BUFF_ID, nullptr, nullptr, false);
    object.GetTransform().SetLocalScale(engine::Vector3(1));
    Clips().LoadAcnimatorCtrl(m_monsterModelContent->AniPath);
    if (m_pSummoner) {
        // It leaves the place where it was created for one near the summoner, reckoned from the
        // summoner's position and radius with itself as the exception.
        Moving().SetPosition(CurrBattleScene()->SummonPosition(
            m_pSummoner->Body().GetPosition(), {.radius = m_pSummoner->Body().CharacterRadius(), .except = this}));
        Body().LetPass(*m_pSummoner);
    }
    Passives().BornScript(false);
}

void Mercenary::HasDied(bool /*natural*/) {
    if (IsDead() && !CurrBattleScene()->IsGameOver()) { // no skill has raised it again
        Say(Common::GetTextS(Texts::MercenaryHasFallen, Common::GetText(m_mercenaryContent->Name)));
    }
}

void Mercenary::Resurrect(bool direct) {
    CBaseNpc::Resurrect(direct);
    // The same endure buff as in LoadNpcCompleted, given again on rising; then the new health
    // share is sent.
    Buffs().AddBuff(DEFINE::FOREVER_ENDURE_BUFF_ID, nullptr, nullptr, false);
    RrefeshHPComponent();
}

void Mercenary::BuildAnimator() {
    CBaseNpc::BuildAnimator();
    EnterState(eActionState::Idle);
    Body().AllowRagdoll();
}

} // namespace game
