// What some kinds of battle have besides: somebody who is escorted, the floors of the endless tower.
#include "engine/base/Random.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/scene/Object.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

namespace {

// Some different ones.
IntList Draw(IntList from, size_t count) {
    // The result is shorter than count when from runs out of different values: {7, 7, 9} with a
    // count of 3 gives two numbers.
    IntList drawn;
    while (drawn.size() < count && !from.empty()) {
        const auto place = from.begin() + engine::Random::Below(static_cast<int32_t>(from.size()));
        drawn.push_back(*place);
        // Takes out every entry equal to the drawn one, so a number listed twice cannot come
        // twice. The value is read from drawn because erase moves the entries of from while it
        // still compares.
        std::erase(from, drawn.back());
    }
    return drawn;
}

} // namespace

// Either ban is enough, and the player's own wish holds even where no stage is loaded.
bool BattleScene::IsForbidSummon() const {
    return (GetSceneLoader() && GetSceneLoader()->ForbiddenSummon) || m_wantsNoSummons;
}

// --- who is escorted ---

Monster* BattleScene::CreateProtectNpc() {
    const SceneContent* const stage = GetSceneLoader();
    if (!stage || stage->WinCondition != eBattleWinCondition::ProtectNpc) {
        return nullptr;
    }
    // The first number is the npcType of the escorted one, the second the wave at which
    // UpdateWinProcess declares the win.
    if (stage->WinArg.size() != 2) {
        MyLog::LogError(engine::Concat("map:", stage->Key, "...appointArgs.Length != 2"));
        return nullptr;
    }
    // On a stage without this point nobody is created, and m_protectNpc stays as it was.
    const engine::Object* const place = FindTrigger("born2");
    Monster* const monster = place ? CreateMonster({.npcType = static_cast<uint32_t>(stage->WinArg[0]),
                                                    .group = eNpcGroup::Justice,
                                                    .position = place->GetTransform().Position(),
                                                    .rotation = place->GetTransform().Rotation(),
                                                    .tag = DEFINE::PROTECTNPC_OBJECT_TAG})
                                   : nullptr;
    if (!monster) {
        return nullptr;
    }
    const ForverData& account = Account();
    // Each bonus is the account's level times a fixed value, so a level of 0 adds nothing.
    monster->AddProtectAttr(EnumAttr::ATTR_MAXHP, account.ProtectHpLevel() * DEFINE::PROTECT_UP_HP_VALUE);
    monster->AddProtectAttr(EnumAttr::ATTR_DEFENSE, account.ProtectDefenceLevel() * DEFINE::PROTECT_UP_DEFENCE_VALUE);
    monster->AddProtectAttr(EnumAttr::ATTR_HPRECOVER_VALUE,
                            account.ProtectHpRateLevel() * DEFINE::PROTECT_UP_HPRATE_VALUE);
    monster->Buffs().AddBuff(DEFINE::FOREVER_ENDURE_BUFF_ID, nullptr, nullptr, false);
    m_protectNpc = monster;
    // Read after the bonuses and the buff, so that the display starts with whatever they have
    // changed.
    battlePort.BattleInfoMediator.SetCityHp(monster->Health().GetHp(), monster->Health().GetMaxHp());
    return monster;
}

// An empty m_protectNpc counts as lost too, so in such a battle this is true until
// CreateProtectNpc has succeeded.
bool BattleScene::HasLostProtectNpc() const {
    const SceneContent* const stage = GetSceneLoader();
    const bool hasOne = stage && stage->WinCondition == eBattleWinCondition::ProtectNpc;
    return hasOne && (!m_protectNpc || m_protectNpc->IsDead());
}

double BattleScene::ProtectNpcHealth() const {
    return m_protectNpc ? m_protectNpc->Health().Share() : 0;
}

void BattleScene::LetPassProtectNpc() const {
    if (!m_protectNpc) {
        return;
    }
    // Reaches only those registered now; who still waits to be added is not in GetNpcs and needs a
    // later call.
    for (CBaseNpc* const npc : GetNpcs()) {
        if (npc != m_protectNpc.Get() && npc->NpcGroup() == eNpcGroup::Justice) {
            m_protectNpc->Body().LetPass(*npc);
        }
    }
}

// --- the endless tower ---

void BattleScene::InitForver() {
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(Player().CurrChallengeID);
    if (!challenge) {
        return;
    }
    // Set before the check, so that other challenges get their BattleType too, while the tower's
    // lists and IDs stay untouched.
    BattleType = challenge->BattleType;
    if (BattleType != eBattleType::Forver) {
        return;
    }
    const int32_t next = Account().ForverFloor() + 1;
    const ForverFightContent* floor = nullptr;
    // The last row whose Floor is not above next wins, so the rows must come in rising order: with
    // floors 1, 11 and 21 and next at 15 it is the row of 11.
    for (const auto& [key, row] : HolderManager::m_ForverFightHolder.GetDict()) {
        floor = row.Floor <= next ? &row : floor;
    }
    if (!floor) {
        return;
    }
    IntList monsters = floor->MonsterList;
    // A 0 must not be drawn as if it were a monster.
    std::erase(monsters, 0);
    m_forverMonsterList = Draw(monsters, static_cast<size_t>(engine::Random::Between(2, 4)));
    m_forverSkillList = Draw(floor->SkillList, floor->SkillNum);
    // Only every tenth floor has a boss, so a ForverFloor of 9 leads to one. Otherwise, or with an
    // empty BossList, ForverBossID becomes 0.
    const IntList boss = next % 10 == 0 ? Draw(floor->BossList, 1) : IntList();
    ForverBossID = boss.empty() ? 0 : static_cast<uint32_t>(boss[0]);
    ForverBuffID = static_cast<uint32_t>(floor->BuffID);
}

} // namespace game
