/*
 * Runs the countdowns of shops, towers and the like against a clock that the tests move by hand. A
 * value is set, the clock advances, and Update notices what has fallen due, carries out its effect
 * and starts the time anew. CTimerManager is shared between the tests, so the fixture first sets
 * each countdown far ahead. Reload stands for a restart and shows what was saved.
 */
#include "FeaturesTest.hpp"
#include "engine/base/Clock.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/ProgressTables.hpp"

using namespace game;
using Timers = CTimerManager;

namespace {

// How each is set and read, and its length after it fell due.
struct Each {
    void (Timers::*set)(float);
    int32_t (Timers::*get)() const;
    int32_t next;
};
// A 0 in the last column means that the countdown stays at zero after it fell due, until somebody
// sets it again.
constexpr Each All[] = {
    {&Timers::SetShopLeftTime, &Timers::GetShopLeftTime, 600},
    {&Timers::SerSecretShopLeftTime, &Timers::GetSecretShopLeftTime, 0},
    {&Timers::SetMercenaryShopLeftTime, &Timers::GetLeftMercenaryLeftTime, 10800},
    {&Timers::SerSponsorShopLeftTime, &Timers::GetSponsorTime, 3600},
    {&Timers::SetTarotLeftTime, &Timers::GetTarotLeftTime, 28800},
    {&Timers::SetLotteryTime, &Timers::GetLotteryLeftTime, 14400},
    {&Timers::SetTowerTime, &Timers::GetTowerLeftTime, 14400},
    {&Timers::SetForverTime, &Timers::GetForverLeftTime, 21600},
    {&Timers::SetAdTime, &Timers::GetAdTime, 0},
};

class Countdown : public FeaturesTest {
protected:
    Countdown() {
        for (const auto& each : All) {
            std::invoke(each.set, timers, 1e6f); // nothing falls due that a test does not ask for
        }
        // This update runs on the large values, before the state becomes Home, so nothing left
        // from an earlier test falls due.
        timers.Update();
        SetCurrentState(eGameState::Home);
    }

    Timers& timers = Timers::GetInst();
};

} // namespace

TEST_F(Countdown, StartsAnewWithItsOwnLength) {
    for (const Each& each : All) {
        std::invoke(each.set, timers, 5.9f);
        // Fractions are cut off, so 5.9 reads as 5, and an update without any time passed changes
        // nothing.
        EXPECT_EQ(std::invoke(each.get, timers), 5);
        timers.Update();
        EXPECT_EQ(std::invoke(each.get, timers), 5);
        engine::Clock::Advance(6);
        timers.Update();
        // 6 seconds overrun the 5.9 by a little; the new time is still the full length, such as
        // 600 for the shop.
        EXPECT_EQ(std::invoke(each.get, timers), each.next);
    }
}

TEST_F(Countdown, BringsTriesBack) {
    ForverData& account = player.ForverData;
    account.TowerNum = 7;
    account.TowerBuyNum = 2;
    timers.SetTowerTime(0);
    timers.Update();
    // The tries are set to 3, not raised by 3: the 7 go down.
    EXPECT_EQ(account.TowerNum(), 3);
    EXPECT_EQ(account.TowerBuyNum(), 0);

    account.ResetForver = 2;
    // The number falls by one each time and stops at 0; the last round would otherwise take it
    // below.
    for (const int left : {1, 0, 0}) {
        timers.SetForverTime(0);
        timers.Update();
        EXPECT_EQ(account.ResetForver(), left);
    }
}

TEST_F(Countdown, TheSecretMerchantLeavesTheTownOnce) {
    int changes = 0;
    featuresPort.CHomeNpc.CreateHomeNpc = [&] { ++changes; };
    hero().LeftSecretShopTime = 100;
    timers.SerSecretShopLeftTime(0);
    timers.Update();
    // The second update finds the countdown still at 0 and must not report the departure again.
    timers.Update();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(hero().LeftSecretShopTime(), 0);
}

TEST_F(Countdown, GoesOnAfterARestart) {
    for (const auto set : {&Timers::SetMercenaryShopLeftTime, &Timers::SetTarotLeftTime, &Timers::SetLotteryTime}) {
        std::invoke(set, timers, 0);
    }
    timers.Update(); // what has just come is not replaced at the next start
    Reload();
    EXPECT_EQ(hero().LeftMercenaryRefreshTime(), 10800);
    EXPECT_EQ(timers.GetTarotLeftTime(), 28800);
    EXPECT_EQ(timers.GetLotteryLeftTime(), 14400);

    timers.SetTarotLeftTime(1000);
    timers.SetShopLeftTime(500);
    engine::Clock::Advance(10);
    timers.Update();
    engine::Clock::Advance(5); // the game is closed between two savings
    // Reading follows the clock without an update: 1000 - 10 - 5.
    EXPECT_EQ(timers.GetTarotLeftTime(), 985);
    Reload();
    // The last update saved 990. The 5 seconds after it were not saved, so the restart goes back
    // to that number.
    EXPECT_EQ(timers.GetTarotLeftTime(), 990);
    EXPECT_EQ(hero().LeftShopRefreshTime(), 490);
}
