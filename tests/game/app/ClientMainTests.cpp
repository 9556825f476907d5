/*
 * Checks what happens when the game is entered, left or kept open: sign-in rewards, adverts, the
 * gift offer, time scale, pausing and collision layers. The fixture lays down a fresh clock and
 * store and one ClientMain. The tests then change account fields, the clock or the sales channel,
 * let ClientMain switch state or the calendar update, and read the result from the account or from
 * a mediator's state. Steps inside a test build on each other, since account, clock and mediators
 * keep what earlier steps left in them.
 */
#include "engine/base/Clock.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/store/Store.hpp"
#include "game/app/ClientMain.hpp"
#include "game/app/LoginInit.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/time/CDateTime.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/SignInCalendar.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/offers/GiftMediator.hpp"
#include "game/screens/settings/PauseGameMediator.hpp"
#include "tests/game/core/PackagedFiles.hpp"

namespace game {

namespace {

class ClientMainTest : public PackagedFiles {
protected:
    // Clock and store are made ready before ClientMain is added, so that it starts on a known time
    // and an open store.
    ClientMainTest() {
        engine::Clock::Reset();
        engine::Store::Open("");
        engine::Object::Make("entry").Add<ClientMain>();
    }
    // The current state lives outside the fixture, so it is set back by hand. Otherwise the next
    // test would begin in the state where this one stopped.
    ~ClientMainTest() override {
        SetCurrentState(eGameState::None);
        engine::SceneWork::Clear();
        engine::Store::Close();
        engine::Clock::Reset();
    }

    static void EnterHomeOn(int day, int month = 3) {
        // The calendar time is meant as local time. Taking off the zone gives UTC ticks that stand
        // for local noon wherever the test runs, so the date is the one asked for.
        engine::Clock::SetUtcTicks(CDateTime::FromCalendar({2026, month, day, 12, 0, 0}) - engine::Clock::ZoneTicks());
        ClientMain::GetInst()->SetGameState(eGameState::Home);
    }

    ForverData& account = Account();
};

} // namespace

TEST_F(ClientMainTest, ANewDayBringsTheNextRewardOnceTheLastOneWasTaken) {
    const auto days = [&] { return static_cast<int>(account.SignInDay()); };
    EnterHomeOn(1);
    EXPECT_EQ(days(), 1);
    EnterHomeOn(1);
    EnterHomeOn(2); // the first reward was not taken
    EXPECT_EQ(days(), 1);
    account.HasSignIn = 1;
    EnterHomeOn(3);
    EXPECT_EQ(days(), 2);
    EXPECT_EQ(account.HasSignIn(), 0);
    account.HasSignIn = 1;
    // From 3 March to 3 April the day of the month is the same. Comparing that number alone would
    // miss the new day.
    EnterHomeOn(3, 4); // a month away
    EXPECT_EQ(days(), 3);
    account.SignInDay = 7;
    account.HasSignIn = 1;
    EnterHomeOn(4);
    EXPECT_EQ(days(), 7);
}

TEST_F(ClientMainTest, TheCalendarGivesOnePresentADayAlsoWhenTheGameIsOpenAtMidnight) {
    constexpr int64_t Day = engine::Clock::TicksPerDay;
    // Lets time pass with the game left open: no state is switched, and the calendar notices the
    // day by its own Update. Starting from noon on the 1st, the steps lead to 18:00, then 06:00 on
    // the 2nd and 06:00 on the 3rd.
    const auto sleep = [&](int64_t time) {
        engine::Clock::SetUtcTicks(engine::Clock::UtcTicks() + time);
        SignInCalendar::Update();
        return std::pair(int32_t{account.SignInDay()}, account.HasSignIn() == 1);
    };
    EnterHomeOn(1);
    SignInCalendar::Take();
    EXPECT_EQ(sleep(Day / 4), std::pair(1, true));
    EXPECT_EQ(sleep(Day / 2), std::pair(2, false));
    EXPECT_EQ(sleep(Day), std::pair(2, false)); // it waits a day…
    // The reward that came on the 2nd is taken on the 3rd at 06:00. At noon that day still counts
    // as used, and the next reward comes at noon on the 4th.
    SignInCalendar::Take();
    EXPECT_EQ(sleep(Day / 4), std::pair(2, true)); // …and brings no second one with it
    EXPECT_EQ(sleep(Day), std::pair(3, false));
    SignInCalendar::Take();
    // Sixteen hours back from noon on the 4th is 20:00 on the 3rd. The date differs from the last
    // one, but an earlier date brings nothing.
    EXPECT_EQ(sleep(-Day * 2 / 3), std::pair(3, true)) << "the clock was set back";
}

TEST_F(ClientMainTest, AdvertsAreFilledUpOnEachNewDay) {
    constexpr int64_t Day = engine::Clock::TicksPerDay;
    const auto enterAt = [&](int64_t netTime) {
        // Three is put back before each entry, so a result of 3 means that nothing was filled up.
        // The local clock is the same each time, which leaves the net time as the one thing that
        // differs.
        account.LeftAdvertisingNum = 3;
        ClientMain::GetInst()->SetNetTime(netTime);
        EnterHomeOn(1);
        return account.LeftAdvertisingNum();
    };
    EXPECT_EQ(enterAt(Day), DEFINE::MAX_ADVERTISING_NUM);
    // The last tick of the day that began at Day. One tick later, at 2 * Day, the next day starts.
    EXPECT_EQ(enterAt(2 * Day - 1), 3);
    EXPECT_EQ(enterAt(500), 3); // an earlier time does not count
    EXPECT_EQ(enterAt(2 * Day), DEFINE::MAX_ADVERTISING_NUM);
    account.LastNetTime = std::to_string(9999 * Day); // the computer's clock was wrong
    EXPECT_EQ(enterAt(2 * Day), DEFINE::MAX_ADVERTISING_NUM);
}

TEST_F(ClientMainTest, TheGiftPackIsOfferedUntilItIsBoughtAndLateOnTwoChannels) {
    const auto offered = [](eSDKType channel) {
        entrySettings.SdkType = channel;
        SDKManager::GetInst().Init();
        // Closed first, so that Loading afterwards can come from this switch of state alone.
        GiftMediator::GetInst().Close();
        ClientMain::GetInst()->SetGameState(eGameState::Home);
        return GiftMediator::GetInst().State() == BaseMediator::eBaseMediatorState::Loading;
    };
    EXPECT_FALSE(offered(eSDKType::GooglePlay)); // first he is shown the way
    account.IsGuideFished = 1;
    EXPECT_TRUE(offered(eSDKType::GooglePlay));
    EXPECT_FALSE(offered(eSDKType::Huawei));
    // The wait is over for both late channels from here on, so the second one is offered the pack
    // at its first try.
    engine::Clock::Advance(static_cast<float>(DEFINE::HUAWEI_GIFT_WAIT_TIME));
    EXPECT_TRUE(offered(eSDKType::Huawei));
    EXPECT_TRUE(offered(eSDKType::Oppo));
    EXPECT_FALSE(offered(eSDKType::Appstore)); // nobody would take the money
    account.BuyGift = 1;
    EXPECT_FALSE(offered(eSDKType::GooglePlay));
}

TEST_F(ClientMainTest, EverySwitchOfStateBringsTimeBackToNormal) {
    Common::BaseTimeScale = 2;
    Common::SetTimeScale(0.5f);
    ClientMain::GetInst()->SetGameState(eGameState::ChooseRole);
    EXPECT_EQ(engine::Clock::TimeScale(), 1);
    EXPECT_EQ(GetCurrentState(), eGameState::ChooseRole);
}

TEST_F(ClientMainTest, ABattleInTheBackgroundIsPaused) {
    const auto pausesIn = [](eGameState state) {
        ClientMain::GetInst()->SetGameState(state);
        // The pause screen is not closed between the cases, so the one case that opens it has to
        // come last.
        ClientMain::GetInst()->OnPause(true);
        return PauseGameMediator::GetInst().State() == BaseMediator::eBaseMediatorState::Loading;
    };
    EXPECT_FALSE(pausesIn(eGameState::Home));
    BattleScene::GetInst().GameOver(true, false);
    EXPECT_FALSE(pausesIn(eGameState::Battle));
    // Takes back the end of the battle, which would otherwise hide the effect of the open
    // question.
    BattleScene::GetInst().GameOver(false, false);
    entrySettings.SdkType = eSDKType::Appstore;
    SDKManager::GetInst().Init();
    SDKManager::GetInst().QuitGame(); // its question is on the screen already
    // The question holds off one pause. The same call right after it goes through.
    EXPECT_FALSE(pausesIn(eGameState::Battle));
    EXPECT_TRUE(pausesIn(eGameState::Battle));
}

TEST_F(ClientMainTest, StrangersAmongTheLayersPassThroughEachOther) {
    engine::Object::Make("set-up").Add<LoginInit>();
    EXPECT_FALSE(engine::Layers::Collide(DEFINE::AIR_WALL, DEFINE::PET_LAYER));
    EXPECT_TRUE(engine::Layers::Collide(DEFINE::AVATAR_LAYER, DEFINE::MONSTER_LAYER));
    // The layers are set while the component is being added, as no frame runs here, and no
    // instance is left behind.
    EXPECT_EQ(LoginInit::GetInst(), nullptr);
}

} // namespace game
