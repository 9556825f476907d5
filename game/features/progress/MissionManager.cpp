/*
 * Deals sets of missions, counts their progress and pays for the finished ones. DealSet draws a
 * quality and a fitting row for each place, and RefreshMissionEveryday turns the result into saved
 * records. UpdateMission then advances them against the target that TaskOf derives from row and
 * quality. ClaimAward pays and hands the mission to RemoveMission, which counts towards the box
 * and deals a new set once the list is empty. The list and the count live in Account.
 */
#include "game/features/progress/MissionManager.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/Luck.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/panels/UIManager.hpp"

#include <algorithm>
#include <optional>

namespace game {

namespace {

constexpr size_t MissionsPerSet = 10;
constexpr int32_t InfernoNight = DEFINE::CHALLENGE_PROTECT_ID + 2;

const MissionContent* RowOf(const MissionData& mission) {
    return HolderManager::m_MissionHolder.GetStaticInfo(mission.MissionID());
}

// --- what is to be done ---

struct Task {
    int32_t target = 0;               // how often; 0 for what can never be done
    std::optional<int32_t> only = {}; // nothing but this monster or challenge counts
};

// Where a number is asked for, quality multiplies it: an argument of 20 at quality 3 makes 60.
// Kills of one monster and collecting need exactly two arguments, the ID and the number. ClearMode
// and KillBoss ask for one win at any quality. Rows with too few arguments give target 0, which
// IsDone never accepts.
Task TaskOf(const MissionContent& row, uint8_t quality) {
    const IntList& args = row.CompleteArg;
    const auto byQuality = [&](int32_t count) { return engine::ToInt32(int64_t{count} * quality); };
    switch (row.CompleteCondition) {
    case eMissionType::KillMonsterNum:
    case eMissionType::KillElite:
    case eMissionType::KillLeader:
    case eMissionType::LuckyLottery:
    case eMissionType::JinglianEquip:
    case eMissionType::XilianEquip:
        return args.empty() ? Task() : Task{byQuality(args[0])};
    case eMissionType::KillMonster:
    case eMissionType::Collect:
        return args.size() == 2 ? Task{byQuality(args[1]), args[0]} : Task();
    case eMissionType::ClearMode:
    case eMissionType::KillBoss:
        return args.empty() ? Task() : Task{1, args[0]};
    default:
        return {};
    }
}

// --- dealing ---

struct Deal {
    uint8_t quality;
    int32_t missionID;
};

uint8_t DrawQuality() {
    // The limits are cumulative and must rise, since the first one above the draw decides: 0 gives
    // quality 7, 1 to 10 give 6, 11 to 150 give 5, and from 2000 on it is 1.
    constexpr struct {
        int32_t below;
        uint8_t quality;
    } Odds[] = {{1, 7}, {11, 6}, {151, 5}, {501, 4}, {1501, 3}, {2001, 2}};

    // Luck shrinks the range, not the limits. A factor of 2 leaves 5000 numbers, so the chance of
    // a quality above 1 rises from 20 to 40 percent.
    const int32_t draw = engine::Random::Below(engine::ToInt32(10000 / LuckFactor(1000)));
    const auto found = std::ranges::find_if(Odds, [&](const auto& each) { return draw < each.below; });
    return found == std::end(Odds) ? 1 : found->quality;
}

bool MayBeDealt(const MissionContent& row, uint8_t quality) {
    // Mode holds the lowest and the highest quality, both included; a row without the two is not
    // dealt.
    if (row.Mode.size() < 2 || quality < row.Mode[0] || quality > row.Mode[1]) {
        return false;
    }
    switch (row.CompleteCondition) { // what is not open yet could not be done
    case eMissionType::ClearMode:
        return row.CompleteArg.empty() || Account().GetBattleData(row.CompleteArg[0])->Lock() == 0;
    case eMissionType::KillElite: // one in 300 or 500 enemies: whoever meets few would wait for hours
    case eMissionType::KillLeader:
        return Account().GetBattleData(InfernoNight)->Lock() == 0;
    case eMissionType::LuckyLottery:
        return OpenManager::GetInst().IsOpen(eOpenType::Lottery);
    case eMissionType::JinglianEquip:
    case eMissionType::XilianEquip:
    case eMissionType::Collect: // most materials are what the smith leaves of equipment
        return OpenManager::GetInst().IsOpen(eOpenType::Tiejiang);
    default:
        return true;
    }
}

// One of that quality that is not dealt yet, or one that is when there are no others. Empty when there is none at all.
std::vector<Deal> Candidates(uint8_t quality, const std::vector<Deal>& dealt) {
    std::vector<Deal> fresh;
    std::vector<Deal> all;
    for (const auto& [missionID, row] : HolderManager::m_MissionHolder.GetDict()) {
        if (MayBeDealt(row, quality)) {
            all.push_back({quality, missionID});
            // Compared by ID alone: a mission dealt at quality 5 is no longer fresh at quality 3.
            if (std::ranges::find(dealt, missionID, &Deal::missionID) == dealt.end()) {
                fresh.push_back(all.back());
            }
        }
    }
    return fresh.empty() ? all : fresh;
}

std::vector<Deal> DealSet() {
    std::vector<Deal> dealt;
    for (size_t i = 0; i < MissionsPerSet; ++i) {
        std::vector<Deal> candidates;
        // If nothing fits the drawn quality, the next lower ones are tried, never a higher one. A
        // repeated mission of the drawn quality wins over a fresh one below it, because Candidates
        // falls back to repeats first. If even quality 1 has nothing, the place stays empty and
        // the set is shorter.
        for (uint8_t quality = DrawQuality(); quality > 0 && candidates.empty(); --quality) {
            candidates = Candidates(quality, dealt);
        }
        if (!candidates.empty()) {
            dealt.push_back(engine::Random::Pick(candidates));
        }
    }
    // Best quality first; equals stay in the order in which they were drawn.
    std::ranges::stable_sort(dealt, std::greater(), &Deal::quality);
    return dealt;
}

} // namespace

void MissionManager::UpdateMission(int32_t type, int32_t arg, int32_t times) {
    for (const auto& mission : Account().MissionList()) {
        const MissionContent* const row = RowOf(*mission);
        if (!row || row->CompleteCondition != type) {
            continue;
        }
        const Task task = TaskOf(*row, mission->Quality());
        // Without `only` the argument is compared with itself and fits.
        if (mission->Process() < task.target && task.only.value_or(arg) == arg) {
            // Progress stops at the target: at 58 of 60, five more add two.
            mission->Process += std::min(times, task.target - mission->Process());
        }
    }
}

int32_t MissionManager::GetTarget(const MissionData& data) const {
    const MissionContent* const row = RowOf(data);
    return row ? TaskOf(*row, data.Quality()).target : 0;
}

bool MissionManager::IsDone(const MissionData& data) const {
    const int32_t target = GetTarget(data);
    // Without the check for 0, a mission whose row is gone or has no usable arguments would be
    // done from the start.
    return target > 0 && data.Process() >= target;
}

bool MissionManager::IsMissionCompleted(int32_t missionID) const {
    const auto& missions = Account().MissionList();
    const auto found = std::ranges::find_if(missions, [&](const auto& each) { return each->MissionID() == missionID; });
    return found != missions.end() && IsDone(**found);
}

bool MissionManager::HasHighQualityMission() const {
    return std::ranges::any_of(Account().MissionList(),
                               [](const auto& mission) { return mission->Quality() >= eItemQuality::DarkGold; });
}

// --- rewards ---

namespace {

int32_t ByLevelAndQuality(int32_t award, const MissionData& mission) {
    const int64_t quality = mission.Quality();
    // The level counts once and the quality squared: level 50, quality 3 and an award of 10 make
    // 4500. The 64-bit quality keeps the product from overflowing before it is converted. A hero
    // must be in play.
    return engine::ToInt32(Hero().Level() * quality * quality * award);
}

} // namespace

int32_t MissionManager::GetMissionExp(const MissionData& data) const {
    const MissionContent* const row = RowOf(data);
    const int64_t exp = row ? ByLevelAndQuality(row->AwardExp, data) : 0;
    const auto bonus = static_cast<float>(FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::MissionExpAdd));
    // The bonus counts in ten-thousandths: 2500 turns 4500 into 5625.
    return engine::ToInt32((1 + bonus / 10000) * static_cast<float>(exp));
}

int32_t MissionManager::GetMissionGold(const MissionData& data) const {
    const MissionContent* const row = RowOf(data);
    return row ? ByLevelAndQuality(row->AwardGold, data) : 0;
}

int32_t MissionManager::GetMissionLotteryMoney(const MissionData& data) const {
    const MissionContent* const row = RowOf(data);
    const int64_t bonus = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::MissionLotteryMoneyAdd);
    // Here the bonus is a plain amount, quality counts once and the level not at all: a bonus of
    // 5, 10 points and quality 3 make 35.
    return row ? engine::ToInt32(bonus + int64_t{row->AwardPoint} * data.Quality()) : 0;
}

bool MissionManager::ClaimAward(const engine::Ref<MissionData>& mission) {
    if (mission->IsGetAward() || !IsDone(*mission)) {
        return false;
    }
    const int32_t exp = GetMissionExp(*mission); // the experience may bring a new level, and with it other rewards
    const int32_t gold = GetMissionGold(*mission);
    const int32_t lotteryMoney = GetMissionLotteryMoney(*mission);
    mission->IsGetAward = true;
    Player().AddExp(exp, true);
    Player().AddGold(gold, true);
    Account().LotteryMoney += lotteryMoney;
    HUDAwardMediator::GetInst().ShowAward(DEFINE::ITEM_LOTTERY_MONEY, 0, lotteryMoney);
    // Comes last, because it may replace the whole list with a new set.
    RemoveMission(mission);
    return true;
}

void MissionManager::RemoveMission(const engine::Ref<MissionData>& mission) {
    ForverData& account = Account();
    account.RemoveMission(mission, true);
    // The removal that reaches the needed number gives the box and starts again at 0, so the
    // stored count stays below that number. Whether the mission was done is not asked here; that
    // is up to the caller.
    if (account.MissionNum() + 1 >= DEFINE::MISSION_GET_BOX_AWARD_NEED_NUM) {
        account.MissionNum = 0;
        const auto item = ItemManager::GetInst().AddItem(DEFINE::ITEM_MISSION_AWARD, 1);
        HUDAwardMediator::GetInst().ShowAward(DEFINE::ITEM_MISSION_AWARD, item ? item->Quality() : uint8_t{0}, 1);
    } else {
        account.MissionNum = static_cast<uint8_t>(account.MissionNum() + 1);
    }
    // RefreshMissionEveryday sends the news itself, so the screens are told once either way.
    if (account.MissionList().empty()) {
        RefreshMissionEveryday();
    } else {
        UIManager::GetInst().Tell(News::RefreshMission);
    }
}

void MissionManager::RefreshMissionEveryday() {
    ForverData& account = Account();
    // Missions still in the list are dropped without a reward, whatever their progress. MissionNum
    // is left alone, so the count towards the box carries over to the new set.
    account.ClearMission(false);
    for (const Deal& deal : DealSet()) {
        const auto mission = account.MakeRecord<MissionData>();
        mission->Quality = deal.quality;
        mission->MissionID = deal.missionID;
        account.AddMission(mission, false);
    }
    // One save for the whole set, after the last mission was added.
    account.SaveMission();
    UIManager::GetInst().Tell(News::RefreshMission);
}

} // namespace game
