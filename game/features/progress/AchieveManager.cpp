/*
 * Counts events towards the achievements of the account and pays for the completed ones.
 * UpdateAchieve takes an event to each table row of its type, finds or makes the saved record,
 * lets Advance work out the new progress and announces the row when its target is crossed. The
 * queries join record and row by the achievement's ID, and ClaimAward builds on them. Progress and
 * the claimed mark live in the records of Account; the manager itself holds nothing.
 */
#include "game/features/progress/AchieveManager.hpp"

#include "engine/base/Numbers.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

namespace {

engine::Ref<AchieveData> GetRecord(int32_t achieveID) {
    if (const auto known = AchieveManager::GetInst().GetData(achieveID)) {
        return known;
    }
    ForverData& account = Account();
    const auto achievement = account.MakeRecord<AchieveData>();
    achievement->AchieveID = achieveID;
    account.AddUnlockAchieve(achievement, true);
    return achievement;
}

// It is done by winning against this one, once.
bool IsOneDeed(int32_t type) {
    return type == eAchieveType::ClearMode || type == eAchieveType::KillBoss;
}

// For a single deed UnLockArg names the opponent, not an amount, so the target is 1.
int32_t Target(const AchieveContent& row) {
    return IsOneDeed(row.UnLockCondition) ? 1 : row.UnLockArg;
}

// Deeds jump to 1 on a matching argument, Level and Forver keep the highest value seen, and kills
// add one whatever the argument is. The sum is made in 64 bits so that it cannot overflow.
int32_t Advance(const AchieveContent& row, int32_t process, int32_t arg) {
    switch (row.UnLockCondition) {
    case eAchieveType::ClearMode:
    case eAchieveType::KillBoss:
        return arg == row.UnLockArg ? 1 : process;
    case eAchieveType::Level:
    case eAchieveType::Forver:
        return std::max(process, arg);
    case eAchieveType::KillMonster:
    case eAchieveType::KillElite:
    case eAchieveType::KillLeader:
        return engine::ToInt32(int64_t{process} + 1);
    default:
        return process;
    }
}

} // namespace

void AchieveManager::UpdateAchieve(int32_t type, int32_t arg) {
    for (const auto& [achieveID, row] : HolderManager::m_AchieveHolder.GetDict()) {
        if (row.UnLockCondition != type) {
            continue;
        }
        // The record is made even when this event brings no progress, for example a win against
        // another opponent.
        const auto achievement = GetRecord(achieveID);
        const int32_t before = achievement->Process();
        const int32_t after = Advance(row, before, arg);
        // True only on the step that crosses the target, so the notice comes once. With target 20,
        // going from 18 to 21 is stored as 20 and announced; a later 21 is stored as it is,
        // without a notice.
        const bool isDone = before < Target(row) && Target(row) <= after;
        if (after != before) {
            achievement->Process = isDone ? Target(row) : after;
        }
        if (isDone) {
            featuresPort.AchieveUnLockMediator.UnLockAchievement(achieveID);
        }
    }
}

engine::Ref<AchieveData> AchieveManager::GetData(int32_t achieveID) const {
    const auto& known = Account().AchieveList();
    const auto found = std::ranges::find_if(known, [&](const auto& each) { return each->AchieveID() == achieveID; });
    return found == known.end() ? engine::Ref<AchieveData>() : *found;
}

int32_t AchieveManager::GetTarget(int32_t achieveID) const {
    const AchieveContent* const row = HolderManager::m_AchieveHolder.GetStaticInfo(achieveID);
    return row ? Target(*row) : 0;
}

bool AchieveManager::IsAchieveCompleted(int32_t achieveID) const {
    const auto achievement = GetData(achieveID);
    const AchieveContent* const row = achievement ? HolderManager::m_AchieveHolder.GetStaticInfo(achieveID) : nullptr;
    return row && achievement->Process() >= Target(*row);
}

bool AchieveManager::HasAward(int32_t achieveID) const {
    // GetData can be dereferenced here because a completed achievement has a record.
    return IsAchieveCompleted(achieveID) && !GetData(achieveID)->IsGetAward();
}

bool AchieveManager::ClaimAward(int32_t achieveID) {
    if (!HasAward(achieveID)) {
        return false;
    }
    // Marked before the payment, so that another call ends at the check above.
    GetData(achieveID)->IsGetAward = true;
    return Player().AddDiamond(HolderManager::m_AchieveHolder.GetStaticInfo(achieveID)->Award, true);
}

} // namespace game
