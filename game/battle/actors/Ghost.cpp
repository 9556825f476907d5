/*
 * Makes a fighting copy of the hero that may last for a limited time. Init() takes over his
 * passive skills, shards, scaled numbers and share of health and mana. Once the body has come, it
 * gets his skills for its AI and a place beside him, and Update() takes it away when its time is
 * over. The hero is held by plain reference, so he must outlive the ghost.
 */
#include "game/battle/actors/Ghost.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/physics/CharacterController.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Dragonshard.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorLooks.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorAim.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/skills/ActorSkills.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/DEFINE.hpp"
#include "game/tables/CharacterTables.hpp"

namespace game {

using namespace EnumAttr;

namespace {

double Share(double part, double whole) {
    // A whole of 0 gives 0 instead of a division by zero.
    return whole > 0 ? part / whole : 0;
}

} // namespace

Ghost::Ghost(Avatar& hero, float factor, float seconds) : m_cloneNpc(hero), m_factor(factor), m_seconds(seconds) {}

bool Ghost::Init(const NpcBirth& birth) {
    constexpr float Endless = -1;
    if (!BaseBattlePlayer::Init(birth)) {
        return false;
    }
    // An endless ghost gets no timer, and Update() counts on an unset one not being expired.
    if (m_seconds != Endless) {
        m_pLastTimer.SetTimer(m_seconds);
    }
    for (const auto& passive : m_cloneNpc.Passives().UnActiveSkillList()) {
        // New objects made from the same upgrade info, so the two do not share one skill's state.
        Passives().Add(std::make_unique<CUnActiveSkill>(passive->GetSkillUpInfo()));
    }
    for (const engine::Ref<Dragonshard>& shard : m_cloneNpc.DragonshardList()) {
        if (shard) {
            AddShard(shard->Row());
        }
    }
    stCharacterCard card = m_cloneNpc.Numbers().OriginCard();
    for (const int32_t attribute : {ATTR_ATTACK, ATTR_DEFENSE, ATTR_MAXHP}) {
        // Mana is not scaled. With a factor of 0.5, an attack of 200 becomes 100.
        card.SetAttr(attribute, card.GetAttr(attribute) * static_cast<double>(m_factor));
    }
    UpdateOriginCard(card);
    // The ghost is as wounded as its hero: if he has 300 of 1000 and the factor is 0.5, it gets
    // 500 * 0.3 = 150.
    const double hp = card.GetAttr(ATTR_MAXHP) * Share(static_cast<double>(m_cloneNpc.Health().GetHp()),
                                                       static_cast<double>(m_cloneNpc.Health().GetMaxHp()));
    Health().SetHp(std::max<int64_t>(engine::Saturate<int64_t>(hp), 1)); // nobody could kill who is born dead
    Health().SetMp(
        engine::ToInt32(card.GetAttr(ATTR_MAXMP) * Share(m_cloneNpc.Health().GetMp(), m_cloneNpc.Health().GetMaxMp())));
    Numbers().UpdateCharacterCard(); // whoever has no health yet gets no speed
    return true;
}

void Ghost::LoadAI() {
    NpcAI::SkillDict skills;
    for (const auto& skill : m_cloneNpc.Skills().SkillList()) {
        skills.emplace(skill->GetSkillID(), skill->GetSkillUpInfo());
    }
    // emplace keeps an entry that is already there, so a normal skill found in the hero's list
    // keeps its upgrade info.
    skills.emplace(static_cast<uint32_t>(Row()->NormalSkill), nullptr);
    if (AI()) {
        AI()->SetAI(DEFINE::MERCENARY_BASE_AI_ID, {}, skills);
    }
}

void Ghost::LoadNpcCompleted(engine::Object& object) {
    BaseBattlePlayer::LoadNpcCompleted(object);
    // Comes after the base, which fixes a position of its own. The ghost leaves itself out of the
    // search, or it could stand in its own way.
    Moving().SetPosition(CurrBattleScene()->SummonPosition(
        m_cloneNpc.Body().GetPosition(), {.radius = m_cloneNpc.Body().CharacterRadius(), .except = this}));
    Aim().CountAttackRange();
    RrefeshHPComponent();
    TakeStageBuff();
    Body().LetPass(m_cloneNpc);
    // Else nobody knew which of the two he leads. Red stands out from the clothes of all heroes.
    if (NpcGroup() == eNpcGroup::Evil) {
        Looks().SetOutline({1, 0.1f, 0.1f, 1});
    }
}

void Ghost::Update() {
    BaseBattlePlayer::Update();
    if (m_pLastTimer.IsExpired(false)) {
        // Released so that the end happens once, even if the scene updates the ghost again before
        // it is gone.
        m_pLastTimer.Release();
        // NpcDead() is not called here, so there is no dying action, and the win condition has to
        // be told below.
        Health().SetHp(0);
        RemoveNpc();
        if (NpcGroup() == eNpcGroup::Evil) { // nobody has struck it down, but whoever waits for the last enemy goes on
            CurrBattleScene()->UpdateMonsterNum();
            CurrBattleScene()->UpdateWinProcess(eBattleWinCondition::KillAllMonster, "");
        }
    }
}

void Ghost::HasDied(bool /*bNatural*/) {
    if (IsDead() && NpcGroup() == eNpcGroup::Evil) { // no skill has raised it again
        TriggerManager::GetInst().NpcDead(NpcType(), true);
    }
}

// Read from the hero at each question, so what he gains or loses after the ghost's birth counts at
// once.
const CBaseNpc& Ghost::ImmuneAs() const {
    return m_cloneNpc;
}

} // namespace game
