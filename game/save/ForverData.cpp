/*
 * Keeps the account's lists and works out progress through the challenges from them. Load fills
 * the lists without saving them again, then settles what the last run left open. Later changes
 * look for an existing record first, so that heroes, achievements, depot places and eggs don't get
 * a second one. A challenge's battle record holds its win and its lock; the tower floor and the
 * next escort difficulty are derived from those wins.
 */
#include "game/save/ForverData.hpp"

#include "game/core/DEFINE.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

namespace {

// First is 0 once the challenge is won and 1 before. No record means not won.
bool IsWon(const engine::Ref<BattleData>& battle) {
    return battle && battle->First() == 0;
}

} // namespace

void ForverData::Load() {
    m_unlockHeros.Load([this](const auto& hero) { m_unlockHeros.Add(hero, false); });
    m_achieveList.Load([this](const auto& achievement) { AddUnlockAchieve(achievement, false); });
    m_tarotList.Load([this](const auto& card) { AddTarotData(card, false); });
    m_battleDataList.Load([this](const auto& battle) { AddBattleData(battle, false); });
    m_depotList.Load([this](const auto& item) { AddDepot(item, false); });
    m_missionList.Load([this](const auto& mission) { AddMission(mission, false); });
    m_lotteryList.Load([this](const auto& prize) { AddLotteryData(prize, false); });
    m_eggData.Load([this](const auto& egg) { m_eggData.Add(egg, false); });
    m_sponsorList.Load([this](const auto& offer) { AddSponsorShopItem(offer, false); });
    // Diamonds left in PaidRevival are paid back: 100 with 30 pending become 130. Setting it to 0
    // keeps the next start from paying them again.
    Diamond += PaidRevival();
    PaidRevival = 0;
    // Needs the battle list loaded above, where the wins are.
    ClimbWonFloors(); // the tower may have grown since its last one was won
}

void ForverData::AddGift(int32_t id) {
    // GiftList() returns a copy, so the longer list has to be assigned back to be saved.
    std::vector<int32_t> gifts = GiftList();
    if (std::ranges::find(gifts, id) == gifts.end()) {
        gifts.push_back(id);
        GiftList = gifts;
    }
}

engine::Ref<UnLockheroData> ForverData::GetUnlockHeroData(int32_t playerID) const {
    return m_unlockHeros.Find([&](const auto& hero) { return hero.PlayerID() == playerID; });
}

// A hero that is unlocked already keeps its record and level.
void ForverData::AddUnlockHero(int32_t playerID) {
    if (!IsHeroLocked(playerID)) {
        return;
    }
    const auto hero = MakeRecord<UnLockheroData>();
    hero->HeroLevel = 1;
    hero->PlayerID = playerID;
    hero->IsNewPlayer = 1;
    m_unlockHeros.Add(hero, true);
}

// For a known achievement the record passed in is not kept; the one in the list takes over its two
// values.
void ForverData::AddUnlockAchieve(const engine::Ref<AchieveData>& achievement, bool save) {
    const auto known =
        m_achieveList.Find([&](const auto& each) { return each.AchieveID() == achievement->AchieveID(); });
    if (known) {
        known->IsGetAward = achievement->IsGetAward();
        known->Process = achievement->Process();
    } else {
        m_achieveList.Add(achievement, save);
    }
}

void ForverData::AddMission(const engine::Ref<MissionData>& mission, bool save) {
    if (std::ranges::find(MissionList(), mission) == MissionList().end()) {
        m_missionList.Add(mission, save);
    }
}

void ForverData::RemoveMission(const engine::Ref<MissionData>& mission, bool save) {
    m_missionList.Remove(mission, Entries::Go, save);
}

ForverData::Item ForverData::GetDepotItem(int32_t pos) const {
    return RecordAt(m_depotList.records, pos);
}

// The first item at a place wins. If two saved items both claim place 3, Load keeps the one it
// meets first.
void ForverData::AddDepot(const Item& item, bool save) {
    if (!GetDepotItem(item->Pos())) {
        m_depotList.Add(item, save);
    }
}

bool ForverData::HasGetEgg(int32_t homeNpcID) const {
    return bool(m_eggData.Find([&](const auto& egg) { return egg.HomeNpcID() == homeNpcID; }));
}

void ForverData::AddEgg(int32_t homeNpcID) {
    if (!HasGetEgg(homeNpcID)) {
        const auto egg = MakeRecord<EggData>();
        egg->HomeNpcID = homeNpcID;
        m_eggData.Add(egg, true);
    }
}

engine::Ref<BattleData> ForverData::FindBattleData(int32_t challengeID) const {
    return m_battleDataList.Find([&](const auto& battle) { return battle.ChallengeID() == challengeID; });
}

engine::Ref<BattleData> ForverData::NewBattleData(int32_t challengeID, bool won) {
    const auto battle = MakeRecord<BattleData>();
    battle->ChallengeID = challengeID;
    battle->First = !won;
    AddBattleData(battle, true);
    return battle;
}

// Asking creates and saves a missing record, unlike FindBattleData. The lock is worked out only at
// that moment; later calls return it as stored.
engine::Ref<BattleData> ForverData::GetBattleData(int32_t challengeID) {
    if (const auto known = FindBattleData(challengeID)) {
        return known;
    }
    const auto battle = NewBattleData(challengeID, false);
    if (const ChallengeContent* const row = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID)) {
        // Type 1 waits for the challenge in UnlockArgs: if that is 12, the lock is 1 until 12 is
        // won. Higher types start locked, lower ones open.
        battle->Lock = row->UnlockType > 1 || (row->UnlockType == 1 && !IsWon(FindBattleData(row->UnlockArgs)));
    }
    return battle;
}

bool ForverData::IsContainChallengeID(int32_t challengeID) const {
    return bool(FindBattleData(challengeID));
}

// Looks without creating a record, so a mere question leaves the save alone.
bool ForverData::IsLocked(int32_t challengeID) const {
    const auto battle = FindBattleData(challengeID);
    return battle && battle->Lock() != 0;
}

void ForverData::SetChallengeSuccess(int32_t challengeID) {
    if (const auto battle = FindBattleData(challengeID)) {
        battle->First = 0;
        battle->Wave = 0;
    } else {
        NewBattleData(challengeID, true);
    }
    // The win must be recorded before this loop. Several rows may wait for the same challenge, and
    // GetBattleData makes records for those the player never came to.
    for (const auto& [key, row] : HolderManager::m_ChallengeHolder.GetDict()) {
        if (row.UnlockType == 1 && row.UnlockArgs == challengeID) {
            GetBattleData(key)->Lock = 0;
        }
    }
}

// Difficulties have consecutive ids. With 0 won and 1 not, the answer is 1; with 0 and 1 won it is
// 2, whether 2 is won or not.
int32_t ForverData::NextNight() const {
    constexpr int32_t Hardest = 2;
    int32_t mode = 0;
    while (mode < Hardest && IsWon(FindBattleData(DEFINE::CHALLENGE_PROTECT_ID + mode))) {
        ++mode;
    }
    return mode;
}

void ForverData::ClimbWonFloors() {
    // A floor's id is the tower's base id plus TowerFloor. From 5, with 5 and 6 won and a row for
    // 7, it climbs to 7; without that row it stops at 6.
    while (IsWon(FindBattleData(DEFINE::CHALLENGE_TOWER_ID + TowerFloor())) &&
           HolderManager::m_ChallengeHolder.Contains(DEFINE::CHALLENGE_TOWER_ID + TowerFloor() + 1)) {
        TowerFloor += 1;
    }
}

// The wave replaces the stored one even when lower. A record made here counts as not won and skips
// the lock check of GetBattleData.
void ForverData::UpdateWave(int32_t challengeID, int32_t wave) {
    const auto known = FindBattleData(challengeID);
    (known ? known : NewBattleData(challengeID, false))->Wave = wave;
}

} // namespace game
