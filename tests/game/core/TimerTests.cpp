/*
 * Checks the game's timers and its delayed callbacks on a clock turned by hand. The timers differ
 * in what they count: scaled game time, fight time that a pause holds back, frames summed when
 * somebody asks, frames summed once by the main loop, or the wall clock. The callbacks wait in a
 * BrioCallBackManager and run inside its Update, so the tests move the clock first and then look
 * at what has run. Both time scales are shared by the whole process and are set back to 1 around
 * each test.
 */
#include "game/core/Common.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/core/time/Timer.hpp"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace game;
using engine::Clock::Advance;

namespace {

class Timers : public testing::Test {
protected:
    void SetUp() override {
        engine::Clock::Reset();
        Common::BaseTimeScale = Common::CopyTimeScale = 1;
    }
    void TearDown() override { SetUp(); }
};

// A frame of the main loop, as far as timing goes.
void Frame(float seconds) {
    // The clock has to move first, because the update takes over the time of the frame just begun.
    Advance(seconds);
    TimerEx::UpdateTimeFrame();
}

} // namespace

TEST_F(Timers, GameTimeCountsAtBothScalesTogether) {
    Common::BaseTimeScale = 2;
    Common::SetTimeScale(0.5f);
    EXPECT_EQ(Common::TimeScale(), 1);
    Common::SetTimeScale(1);
    Timer timer;
    // A timer that was never set does not count as expired.
    EXPECT_FALSE(timer.IsExpired(false));
    timer.SetTimer(1);
    // With a total scale of 2, a quarter of a second is half a second of game time.
    Advance(0.25f);
    EXPECT_FALSE(timer.IsExpired(false));
    EXPECT_EQ(timer.GetLeftTime(), 0.5f);
    Advance(0.25f);
    EXPECT_TRUE(timer.IsExpired(false));
    // The other way round, 3 s of game time take 1.5 s. At a scale of 0 the answer is 0 instead of
    // a division by zero.
    EXPECT_EQ(Timer::GetTimeForDateTime(3), 1.5f);
    Common::SetTimeScale(0);
    EXPECT_EQ(Timer::GetTimeForDateTime(3), 0);
}

TEST_F(Timers, AskedLateTheNextPeriodStartsNow) {
    Timer timer;
    timer.SetTimer(1);
    Advance(1.75f);
    EXPECT_EQ(timer.GetLeftTime(), 0);
    // The 0.75 s of delay are not taken off the next period, so a full second is left.
    EXPECT_TRUE(timer.IsExpired(true));
    EXPECT_EQ(timer.GetLeftTime(), 1);
    timer.AddExpireTime(2);
    EXPECT_EQ(timer.GetLeftTime(), 3);
    timer.Release();
    Advance(10);
    EXPECT_FALSE(timer.IsExpired(false));
}

TEST_F(Timers, APauseStopsWhatBelongsToTheFight) {
    FightTimer cooldown;
    cooldown.SetTimer(5);
    Timer shop;
    shop.SetTimer(5);
    Advance(2);
    FightClock::Pause(true);
    FightClock::Pause(true); // another screen says so, too
    Advance(20);
    EXPECT_EQ(cooldown.GetLeftTime(), 3);
    EXPECT_TRUE(shop.IsExpired(false));
    // One call is enough although Pause(true) came twice: pauses are not counted. The 20 s in
    // between are missing from the fight's time, so 3 of the 5 s are left.
    FightClock::Pause(false);
    Advance(2.5f);
    EXPECT_FALSE(cooldown.IsExpired(false));
    Advance(0.5f);
    EXPECT_TRUE(cooldown.IsExpired(false));
}

TEST_F(Timers, ASummedTimerCountsHowOftenItIsAsked) {
    Timer timer;
    timer.SetRealTimer(2);
    Advance(1);
    Advance(1); // nobody asked during the frame before
    // Asking adds the length of the current frame only, so just 1 of the 2 s has been summed.
    EXPECT_FALSE(timer.IsExpired(true));
    // A second question in the same frame adds that second again. The timer expires and, because
    // of the true, starts over with 2.
    EXPECT_TRUE(timer.IsExpired(true));
    EXPECT_EQ(timer.GetLeftTime(), 2);
    Advance(5);
    EXPECT_TRUE(timer.IsExpired(false));
    // This timer goes below zero, 2 - 5 = -3, since asking with false did not restart it.
    EXPECT_EQ(timer.GetLeftTime(), -3);
}

TEST_F(Timers, TheWallClockGoesOnWhileTheGameStandsStill) {
    engine::Clock::SetUtcTicks(engine::Clock::TicksPerSecond);
    Common::SetTimeScale(0);
    Timer timer;
    timer.SetDateTimer(10);
    Advance(4);
    EXPECT_EQ(timer.GetLeftRealTime(), 6);
    Advance(40);
    EXPECT_EQ(timer.GetLeftRealTime(), 0);
}

TEST_F(Timers, TheFrameSummedTimerCountsAFrameOnceAndAlsoWhileStopped) {
    Common::CopyTimeScale = 0.5f;
    TimerEx timer;
    timer.SetTimer(1);
    // At a scale of 0.5 a frame of one second adds half a second.
    Frame(1);
    EXPECT_FALSE(timer.IsExpired(false));
    EXPECT_EQ(timer.GetLeftTime(), 0.5);
    Frame(1);
    EXPECT_TRUE(timer.IsExpired(false));
    // The frame has been counted, and the same expiry is not reported twice.
    EXPECT_FALSE(timer.IsExpired(false));
    timer.Release();
    Frame(4);
    EXPECT_FALSE(timer.IsExpired(true));
    timer.ExpireNow();
    // The sum is 0.5 + 0.5 + 2, well over the period of 1, but the time left is held at 0.
    EXPECT_EQ(timer.GetLeftTime(), 0); // 3 seconds summed by now
}

namespace {

class DelayedCallbacks : public Timers {
protected:
    auto Note(const char* what) {
        return [this, what] { ran += what; };
    }
    std::string After(float seconds) { // what ran in the next update
        ran.clear();
        Advance(seconds);
        manager.Update();
        return ran;
    }
    BrioCallBackManager manager;
    std::string ran;
};

} // namespace

TEST_F(DelayedCallbacks, RunOnceInTheUpdateInWhichTheyFallDue) {
    EXPECT_EQ(manager.AddCallBack(1, Note("a")), 1u);
    const uint32_t removed = manager.AddCallBack(1, Note("b"));
    manager.AddCallBack(2, Note("c"));
    manager.RemoveCallBack(removed);
    // A number that was never given out is ignored.
    manager.RemoveCallBack(77);
    EXPECT_EQ(After(0.5f), "");
    EXPECT_EQ(After(0.5f), "a");
    EXPECT_EQ(After(0.5f), "");
    EXPECT_EQ(After(0.5f), "c");
}

TEST_F(DelayedCallbacks, WaitWhilePausedButZeroSecondsAreAlwaysDue) {
    manager.AddCallBack(5, Note("a"));
    manager.AddCallBack(0, Note("b"));
    manager.Pause(true);
    manager.AddCallBack(3, Note("c"));
    // The pause holds back what was already waiting. "c" was added during it and falls due after
    // its 3 s, while "a" still has its full 5 s to go afterwards.
    EXPECT_EQ(After(3), "bc");
    manager.Pause(false);
    EXPECT_EQ(After(4.5f), "");
    EXPECT_EQ(After(0.5f), "a");
}

TEST_F(DelayedCallbacks, MayAddRemoveAndClearWhileTheyRun) {
    uint32_t second = 0;
    // The callback refers to this variable because the number is known only after the callback has
    // been added.
    manager.AddCallBack(1, [&] {
        ran += "a";
        manager.AddCallBack(0, Note("new"));
        manager.RemoveCallBack(second);
        manager.ClearCallBack();
    });
    second = manager.AddCallBack(1, Note("b"));
    manager.AddCallBack(3, Note("c"));
    // "b" was already due when "a" tried to remove it. "new" was added before the clear and goes
    // with it.
    EXPECT_EQ(After(1), "ab"); // what has fallen due runs
    EXPECT_EQ(After(5), "");   // the clear takes everything else
    // After a clear the manager takes new callbacks as before.
    manager.AddCallBack(0, Note("d"));
    EXPECT_EQ(After(0), "d");
}

TEST_F(DelayedCallbacks, OneThatThrowsIsNeverRepeatedAndStopsNobody) {
    int throws = 0;
    manager.AddCallBack(0, [&] {
        ++throws;
        throw std::runtime_error("on purpose");
    });
    manager.AddCallBack(0, Note("b"));
    // The exception stays inside Update; otherwise it would end the test here and "b" would not
    // run.
    EXPECT_EQ(After(0), "b");
    EXPECT_EQ(After(0), "");
    EXPECT_EQ(throws, 1);
}
