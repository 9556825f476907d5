/*
 * Checks how the game's settings are stored, how the first language is chosen and when the frame
 * rate counts as low. The tests of stored values change one CGameConfig and then let a second one
 * read the same store, so what the second knows can only have come from there. The language also
 * depends on LC_ALL and on what the attached host answers. Store, clock, host and environment
 * belong to the whole process, so the fixture puts them back after each test.
 */
#include "engine/base/Clock.hpp"
#include "engine/host/Host.hpp"
#include "engine/store/Store.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/Common.hpp"
#include "game/core/CorePort.hpp"

#include <gtest/gtest.h>

#include <cstdlib>

using namespace game;
namespace Store = engine::Store;

namespace {

class Settings : public testing::Test {
protected:
    void SetUp() override {
        Store::Open("");
        engine::Clock::Reset();
    }
    void TearDown() override {
        Store::Close();
        engine::Clock::Reset();
        engine::Host::Attach(nullptr);
        unsetenv("LC_ALL");
    }
};

struct Phone : engine::Host {
    explicit Phone(std::string answer) : region(std::move(answer)) {}
    void Call(const std::string&, const std::string&) override {}
    // Only the question about the region gets the prepared answer; any other gets an empty one.
    std::string Ask(const std::string& method) override { return method == "GetSysLangue" ? region : ""; }
    std::string region;
};

} // namespace

TEST_F(Settings, AreStoredWhenTheyAreSetAndKeepTheirDefaultsUntilThen) {
    CGameConfig first;
    first.Init();
    EXPECT_TRUE(first.ShowFlyWord());
    EXPECT_FALSE(first.ForbidSummon() || first.FailContinue());
    EXPECT_EQ(first.AutoSell() + first.AutoSellQuality(), 0);
    first.SetShowFlyWord(false);
    first.SetForbidSummon(true);
    first.SetFailContinue(true);
    first.SetAutoSell(2);
    first.SetAutoSellQuality(5);
    // The default of 7 tells a stored 0 from a missing key, which would give 7.
    EXPECT_EQ(Store::GetInt("showflyword", 7), 0);

    CGameConfig second;
    second.Init();
    EXPECT_FALSE(second.ShowFlyWord());
    EXPECT_TRUE(second.ForbidSummon() && second.FailContinue());
    EXPECT_EQ(second.AutoSell(), 2);
    EXPECT_EQ(second.AutoSellQuality(), 5);
    // 257 is 256 + 1, and the 1 that is read back is its low byte.
    Store::SetInt("AutoSell", 257);
    second.Init();
    EXPECT_EQ(second.AutoSell(), 1);
}

TEST_F(Settings, TheFirstLanguageIsTheSystems) {
    // "kok" begins like "ko", the code for Korean, but is another language and must end up as
    // English. For Chinese the host's region decides the script, and an empty answer leaves it
    // simplified.
    const struct {
        const char* system;
        const char* region; // what the host answers; nullptr without a host
        eLanguageType language;
    } cases[] = {
        {"th_TH.UTF-8", nullptr, eLanguageType::TaiGuo},
        {"kok_IN", nullptr, eLanguageType::English},
        {"zh_CN.UTF-8", nullptr, eLanguageType::SimpleChinese},
        {"zh_CN", "tw", eLanguageType::TraditionalChinese},
        {"zh_CN", "", eLanguageType::SimpleChinese},
        {"C", nullptr, eLanguageType::English},
    };
    for (const auto& each : cases) {
        // InitLanguage stores what it picks, so without this the second case would find the first
        // one's language as already chosen.
        Store::DeleteAll();
        setenv("LC_ALL", each.system, 1);
        engine::Host::Attach(each.region ? std::make_unique<Phone>(each.region) : nullptr);
        CGameConfig config;
        config.InitLanguage();
        EXPECT_EQ(config.LanguageType(), each.language) << each.system;
        EXPECT_EQ(Store::GetInt("languagetype"), static_cast<int32_t>(each.language));
    }
}

TEST_F(Settings, AChosenLanguageStaysAndBringsItsFont) {
    // The callback below refers to a local of this test, so the shared port has to be put back
    // before the test ends.
    const CorePort before = corePort;
    std::vector<eLanguageType> fonts;
    corePort.UIManager.ResetFont = [&](eLanguageType current, eLanguageType next) { fonts = {current, next}; };
    setenv("LC_ALL", "en_GB", 1);
    CGameConfig first;
    first.InitLanguage();
    first.ChangeLanguage(eLanguageType::Korean);
    EXPECT_EQ(fonts, (std::vector{eLanguageType::English, eLanguageType::Korean}));
    corePort = before;

    CGameConfig second;
    second.InitLanguage();
    EXPECT_EQ(second.LanguageType(), eLanguageType::Korean);
    // Stored numbers that belong to no language bring English, which is also what en_GB gives.
    for (const int32_t unknown : {0, 10, -1}) {
        Store::SetInt("languagetype", unknown);
        second.InitLanguage();
        EXPECT_EQ(second.LanguageType(), eLanguageType::English) << unknown;
    }
}

TEST_F(Settings, AFrameRateIsLowWhenMostFramesOfTheLastSecondsWereSlow) {
    CGameConfig config;
    Common::SetTimeScale(2);
    const auto play = [&](int slow, int frames) { // 0.8 s of game time each slow one, the others less
        for (int i = 0; i < frames; ++i) {
            engine::Clock::Advance(i < slow ? 0.4f : 0.05f);
            config.CheckFrame();
        }
    };
    // 12 slow frames make 9.6 s of game time; the next 3 bring it to 12 s, past the 10 that are
    // needed.
    play(12, 12);
    EXPECT_FALSE(config.LowFps()); // not yet 10 seconds
    play(3, 3);
    EXPECT_TRUE(config.LowFps());
    // 100 quick frames of 0.1 s fill 10 s by themselves and push the slow ones out.
    play(0, 100);
    EXPECT_FALSE(config.LowFps());
    play(30, 30);
    EXPECT_TRUE(config.LowFps());
    // With the queue emptied, the 30 slow frames before no longer count.
    config.ClearOuttimeQueue();
    EXPECT_FALSE(config.LowFps());
}
