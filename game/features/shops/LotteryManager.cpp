/*
 * Runs the prize wheel of the account. InitLotteryEveryday fills it from the table, Doit takes the
 * payment, draws a place and removes its prize, and ClearLottery empties it and restarts the
 * countdown. A wheel that is partly won is not topped up; it has to be empty before new prizes
 * come.
 */
#include "game/features/shops/LotteryManager.hpp"

#include "engine/base/Random.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

namespace {

constexpr int32_t PrizeCount = 12;
constexpr int32_t RefillTime = 14400;

// A place that multiplies its prize. It wins when the draw of 0 to 9999 lies below its odds, the rarest first.
struct RarePlace {
    int32_t pos;
    int32_t odds;
    int32_t multiple;
};
// Has to stay sorted by rising odds, since Draw takes the first match. While all four are there,
// place 10 wins on 0 to 49, place 7 on 50 to 199, place 4 on 200 to 599 and place 1 on 600 to
// 1999.
constexpr RarePlace RarePlaces[] = {{10, 50, 10}, {7, 200, 5}, {4, 600, 3}, {1, 2000, 2}};

using Prizes = std::vector<engine::Ref<ItemData>>;

// The wheel must not be empty: the last line relies on finding a prize.
RarePlace Draw(const Prizes& wheel) {
    const auto isThere = [&](const RarePlace& rare) { return bool(RecordAt(wheel, rare.pos)); };
    const int32_t draw = engine::Random::Below(10000);
    for (const RarePlace& rare : RarePlaces) {
        // If a rare prize is gone, its share goes to the next one: a draw of 30 without place 10
        // wins place 7.
        if (draw < rare.odds && isThere(rare)) {
            return rare;
        }
    }
    std::vector<int32_t> plain;
    for (const auto& prize : wheel) {
        if (std::ranges::find(RarePlaces, prize->Pos(), &RarePlace::pos) == std::end(RarePlaces)) {
            plain.push_back(prize->Pos());
        }
    }
    if (!plain.empty()) {
        return {engine::Random::Pick(plain), 0, 1};
    }
    // Reached when only rare places are left and the draw met none of them. Searching from the
    // back tries places 1, 4, 7 and 10 in that order.
    return *std::ranges::find_if(std::rbegin(RarePlaces), std::rend(RarePlaces), isThere); // the least rare one
}

} // namespace

void LotteryManager::InitLotteryEveryday() {
    ForverData& account = Account();
    if (!account.LotteryList().empty()) {
        return;
    }
    std::vector<const LotteryContent*> rows;
    for (const auto& [key, row] : HolderManager::m_LotteryHolder.GetDict()) {
        if (row.LotteryArgs.size() >= 2) {
            rows.push_back(&row);
        }
    }
    for (int32_t pos = 0; pos < PrizeCount && !rows.empty(); ++pos) {
        const auto row = rows.begin() + engine::Random::Below(static_cast<int32_t>(rows.size()));
        const auto prize = account.MakeRecord<ItemData>();
        prize->ItemID = (*row)->LotteryArgs[0];
        prize->Num = (*row)->LotteryArgs[1];
        prize->Pos = pos;
        account.AddLotteryData(prize, false);
        // A row is used once per filling. With fewer than twelve usable rows the last places stay
        // empty.
        rows.erase(row);
    }
    account.SaveLottery();
}

void LotteryManager::ClearLottery() {
    ForverData& account = Account();
    account.ClearLottery(true);
    account.LeftLotteryTime = RefillTime;
    CTimerManager::GetInst().SetLotteryTime(RefillTime);
}

int32_t LotteryManager::GetPrice() const {
    const int32_t price =
        TarotManager::GetInst().CorrectPrice(DEFINE::LOTTERY_ONCE_LOTTERY_PRICE, eTarotEffectType::LotteryPrice);
    // The rune effect is added after the tarot correction, and the result is held at 0: a price of
    // 8 with an effect of -10 is free.
    return std::max(price + FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::LotteryMoneyCost), 0);
}

engine::Ref<ItemData> LotteryManager::Doit() {
    ForverData& account = Account();
    if (account.LotteryList().empty()) {
        Refuse(Texts::NothingLeftToWin);
        return {};
    }
    const int32_t price = GetPrice();
    // Coins pay the whole price or none of it. The diamond price is fixed, so tarot and rune do
    // not change it. Payment comes before the draw, so the wheel stays untouched if it fails.
    if (account.LotteryMoney() >= price) {
        account.LotteryMoney += -price;
    } else if (!Player().AddDiamond(-DEFINE::LOTTERY_ONCE_PRICE, false)) {
        return {};
    }

    const RarePlace place = Draw(account.LotteryList());
    const auto won = RecordAt(account.LotteryList(), place.pos);
    // The prize is copied into a record of the hero, because the one on the wheel belongs to the
    // account and is removed below. A count of 5 at place 10 becomes 50.
    const auto prize = Hero().MakeRecord<ItemData>();
    prize->ItemID = won->ItemID();
    prize->Num = engine::ToInt32(int64_t{place.multiple} * won->Num());
    prize->Pos = place.pos;
    prize->IsNew = true;
    account.RemoveLotteryData(won);
    MissionManager::GetInst().UpdateMission(eMissionType::LuckyLottery, 0);
    return prize;
}

} // namespace game
