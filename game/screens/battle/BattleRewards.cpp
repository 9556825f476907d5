/*
 * Pays out a won battle and writes it into the save. Grant looks up the challenge row, decides
 * whether this win is paid, lets GiveAll or GiveDestiny hand out the awards, and then calls
 * Record, which picks the bookkeeping for the battle type. The order matters: a Protect win counts
 * as a first one by the First value in the account, so that value is read before
 * SetChallengeSuccess runs. Everything is kept in the account and the hero's record; nothing is
 * held here between calls.
 */
#include "game/screens/battle/BattleRewards.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/GiveReward.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"

namespace game::BattleRewards {

namespace {

using Items = std::vector<engine::Ref<ItemData>>;

// --- rewards ---

constexpr bool Tell = false; // the result's cards do

// One entry of FirstAward is drawn at random and given once, plus once more for each point of the
// ExtraDenstyEquip effect. With an effect of 2 the same pair is handed out three times; nothing is
// drawn anew.
Items GiveDestiny(const ChallengeContent& challenge) {
    Items given;
    // Pick needs something to choose from, so an empty list leaves before it.
    if (challenge.FirstAward.empty()) {
        return given;
    }
    const std::vector<int32_t>& chosen = engine::Random::Pick(challenge.FirstAward).list;
    const int32_t more = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::ExtraDenstyEquip);
    for (int32_t i = 0; i <= more && chosen.size() >= 2; ++i) {
        given.push_back(GiveEquipReward(chosen[0], chosen[1], ItemManager::BeyondLevels, Tell));
    }
    return given;
}

Items GiveAll(const ChallengeContent& challenge) {
    if (challenge.BattleType == eBattleType::Destiny) {
        return GiveDestiny(challenge);
    }
    // Wide on purpose: it makes the product below 64 bits, so a large award does not overflow
    // before the division.
    const int64_t more = challenge.BattleType == eBattleType::Tower
                             ? FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::TowerItemNum)
                             : 0; // ten-thousandths
    Items given;
    for (const auto& award : challenge.FirstAward) {
        if (award.list.size() >= 2) {
            const int32_t id = award.list[0];
            // Adding 9,999 rounds up. An award of 3 with a bonus of 1,500 gives 44,499 / 10,000 =
            // 4, and without a bonus 39,999 / 10,000 = 3, the plain number.
            const int64_t count = (award.list[1] * (10'000 + more) + 9'999) / 10'000;
            // For equipment the second number is passed on as it stands, without the tower bonus.
            given.push_back(GiveReward(id, IsEquipID(id) ? award.list[1] : engine::ToInt32(count), Tell));
        }
    }
    return given;
}

// --- progress ---

// The herald's board leads on whoever has won his floor for the first time, also where others were before him.
void RecordTower(int32_t challengeID) {
    constexpr int32_t First = DEFINE::CHALLENGE_TOWER_ID;
    ForverData& account = Account();
    const int32_t cleared = account.TowerFloor();
    // With 4 floors cleared the next one is First + 4, which is floor 5. It counts as new only if
    // a row for floor 6 exists too, so the account's floor does not move past the last floor that
    // has a successor.
    const bool isNew = challengeID >= First + cleared && HolderManager::m_ChallengeHolder.Contains(First + cleared + 1);
    // One step at most for each win, even if the challenge lay further up.
    account.TowerFloor += isNew;

    const int32_t floor = challengeID - First + 1;
    const bool isOnBoard = Player().CurrTowerLevel == floor - 1; // else an errand led there
    if (isNew || (isOnBoard && floor > Hero().ClimbedFloor())) {
        Hero().ClimbedFloor = floor;
        // TowerFloor has been raised by now, so the board can show the floor just won. The smaller
        // of the two keeps it from running ahead of the account.
        Player().ShowTowerLevel(std::min(floor, account.TowerFloor()));
    }
    account.TowerNum = std::max(account.TowerNum() - 1, 0);
    account.SetChallengeSuccess(challengeID);
}

void RecordNight(int32_t challengeID) {
    ForverData& account = Account();
    // Read before SetChallengeSuccess, as in Grant; afterwards the record already contains this
    // win.
    const bool isNew = account.GetBattleData(challengeID)->First() == 1;
    account.SetChallengeSuccess(challengeID);
    if (isNew) {
        Player().ShowProtectMode(account.NextNight()); // the herald's board shows it next
    }
}

void RecordExploration(int32_t challengeID) {
    if (const auto& exploration = TanxianManager::GetInst().CurrTanxianData()) {
        Hero().RemoveTanxianItem(exploration);
    }
    WeaponManager::GetInst().CheckChallengeSuccess(challengeID);
}

void Record(int32_t battleType, int32_t challengeID) {
    ForverData& account = Account();
    switch (battleType) {
    case eBattleType::Protect:
        RecordNight(challengeID);
        break;
    case eBattleType::Tower:
        RecordTower(challengeID);
        break;
    case eBattleType::Forver:
        // A win during a mercenary's trial leaves the floor and the achievement untouched.
        if (!MercenaryManager::GetInst().IsInTrial()) {
            account.ForverFloor = 0;
            AchieveManager::GetInst().UpdateAchieve(eAchieveType::Forver, 1000);
        }
        break;
    case eBattleType::Destiny:
        // Counts the difficulty up, then goes on with the exploration steps that the next two
        // types share.
        account.ForverDifficulty += 1;
        [[fallthrough]];
    case eBattleType::Challenge:
    case eBattleType::PhypleMap:
        RecordExploration(challengeID);
        break;
    default:
        break;
    }
}

} // namespace

// An unknown challenge or battle type None pays nothing, yet the mission, the record and the
// achievement are still updated.
Items Grant(int32_t battleType, int32_t challengeID) {
    MissionManager::GetInst().UpdateMission(eMissionType::ClearMode, challengeID);
    const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(challengeID);
    // An escort is rewarded the first time only.
    const bool isPaid = challenge && battleType != eBattleType::None &&
                        (battleType != eBattleType::Protect || Account().GetBattleData(challengeID)->First() == 1);
    Items given = isPaid ? GiveAll(*challenge) : Items();
    // The giving functions' results are stored unchecked, so empty ones are dropped here and the
    // caller can show each entry without a test.
    std::erase(given, nullptr);
    Record(battleType, challengeID);
    AchieveManager::GetInst().UpdateAchieve(eAchieveType::ClearMode, challengeID);
    return given;
}

} // namespace game::BattleRewards
