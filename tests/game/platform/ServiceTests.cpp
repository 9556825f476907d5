/*
 * Checks the services around the game: the notice, the network time, rewards, scripted journeys
 * and the command line options. The web tests start a server on the local machine, put its address
 * into platformSettings, send the request and wait with WaitForAnswers. The reward tests pass
 * rewards to OnHuddleRewards and compare the bag and the account. Settings and tables are global
 * and have to be reset after use.
 */
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/net/HttpGet.hpp"
#include "game/core/time/CDateTime.hpp"
#include "game/features/ConnectFeatures.hpp"
#include "game/platform/CDNData.hpp"
#include "game/platform/ConnectPlatform.hpp"
#include "game/platform/MyNetTime.hpp"
#include "game/platform/SocialSDK.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/engine/net/LoopbackServer.hpp"
#include "tests/game/platform/PlatformFixture.hpp"

#include <gmock/gmock.h>

#include <chrono>

using namespace game;
using engine::Always;
using engine::Concat;
using engine::LoopbackServer;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Answers arrive only through DeliverAnswers, so it is called again and again, for 5000 waits of a
// millisecond at most. A failed ASSERT here leaves this helper, not the test that called it.
void WaitForAnswers() {
    for (int i = 0; i < 5000 && engine::HttpGet::Outstanding() > 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        engine::HttpGet::DeliverAnswers();
    }
    ASSERT_EQ(engine::HttpGet::Outstanding(), 0) << "no answer for 5 seconds";
}

class ServiceTest : public PlatformFixture {
protected:
    // Keeps requests to the local server from going through a proxy that the environment may name.
    ServiceTest() { setenv("no_proxy", "127.0.0.1", 1); }
};

TEST_F(ServiceTest, TheNoticeIsShortPlainText) {
    CDNData idle;
    idle.RequestNotice();
    EXPECT_EQ(engine::HttpGet::Outstanding(), 0); // no address, no request

    // 64 << 10 is 65536 bytes, the longest answer that is accepted; it is cut to 4000 characters.
    // One byte more and the notice stays empty. The other cases show that blanks at both ends are
    // dropped, and that a failed status or text that is not UTF-8 gives nothing.
    const std::string longest(64 << 10, 'x');
    const struct {
        std::string status;
        std::string body;
        std::string notice;
    } cases[] = {
        {"200 OK", "\r\n 今晚@维护 \n\n", "今晚@维护"},
        {"200 OK", " \r\n\t", ""},
        {"404 Not Found", "no such file", ""},
        {"200 OK", "caf\xe9", ""},
        {"200 OK", "\uFEFF\u3000", ""},
        {"200 OK", longest, longest.substr(0, 4000)},
        {"200 OK", longest + "x", ""},
    };
    for (const auto& each : cases) {
        std::string request;
        LoopbackServer server([&](const std::string& text) {
            request = text;
            // The head states no length, so the body ends where the connection closes.
            return Concat("HTTP/1.1 ", each.status, "\r\n\r\n", each.body);
        });
        platformSettings.noticeFolder = server.Address() + "Notice/";
        CDNData data;
        data.RequestNotice();
        WaitForAnswers();
        // The server's handler fills request, so the server is stopped before the test reads it.
        server.Stop();
        EXPECT_TRUE(request.starts_with("GET /Notice/1000.txt HTTP")) << request;
        EXPECT_EQ(data.GetNotice(), each.notice);
    }
}

// Computes the expected local time from UTC parts, so the tests hold in whatever zone they run. tm
// counts months from 0 and years from 1900: November 1994 becomes 10 and 94. timegm reads the
// parts as UTC, where mktime would apply the local zone.
int64_t Local(const CDateTime::Calendar& utc) {
    // The zone's summer time counts as it was on that day.
    std::tm time{.tm_sec = utc.second,
                 .tm_min = utc.minute,
                 .tm_hour = utc.hour,
                 .tm_mday = utc.day,
                 .tm_mon = utc.month - 1,
                 .tm_year = utc.year - 1900};
    return CDateTime::UnixTimeStampToDateTime(timegm(&time));
}

TEST_F(ServiceTest, TheTimeComesFromTheDateOfAnyAnswer) {
    std::vector<int64_t> times;
    platformPort.ClientMain.SetNetTime = [&](int64_t time) { times.push_back(time); };
    MyNetTime::GetNetTime();
    EXPECT_EQ(engine::HttpGet::Outstanding(), 0);
    // Four answers but three times: the header's name may be written in any case, but X-Date is
    // another header.
    for (const char* const header : {"Date", "date", "DATE", "X-Date"}) {
        LoopbackServer server(Always(Concat("HTTP/1.1 200 OK\r\n", header, ": Tue, 15 Nov 1994 08:12:31 GMT\r\n\r\n")));
        platformSettings.timeServer = server.Address();
        MyNetTime::GetNetTime();
        WaitForAnswers();
    }
    const int64_t time = Local({1994, 11, 15, 8, 12, 31});
    EXPECT_THAT(times, ElementsAre(time, time, time));
}

TEST_F(ServiceTest, DatesMayNameTheirZone) {
    const int64_t time = Local({1994, 11, 15, 8, 12, 31});
    const struct {
        const char* text;
        int64_t time;
    } cases[] = {
        {"Tue, 15 Nov 1994 08:12:31 GMT", time},
        {"Tue, 15 Nov 1994 16:12:31 GMT+08:00", time},
        {"Tue, 15 Nov 1994 16:12:31 +08:00", time},
        {"Tue, 15 Nov 1994 08:12:31", 0},
        {"Tue, 15 Nov 1994 08:12:31 GMT and more", 0},
        {"Tue, 45 Nov 1994 08:12:31 GMT", 0},
        {"soon", 0},
        {"", 0},
    };
    for (const auto& [text, expected] : cases) {
        EXPECT_EQ(MyNetTime::GMT2Local(text), expected) << text;
    }
}

// --- rewards ---

class RewardTest : public PlatformFixture {
protected:
    RewardTest() {
        // Features are connected before the rewards are granted, and the hero's record comes from
        // the account, which gives the rewards a bag to go to.
        ConnectFeatures();
        HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 45010001}, {"MaxPileNum", 99}}),
                                          Row<ItemHolder>({{"Key", 45010002}, {"MaxPileNum", 99}, {"Sort", 2}})});
        HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", 30100001}})});
        HolderManager::m_FuwenHolder.Init(
            {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::EquipAttrAdd}, {"RedItemID", 45010001}})});
        HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 60}, {"SkillNum", 2}})});
        m_player.MyAvatarData = m_account.MakeRecord<AvatarData>();
    }
    ~RewardTest() override {
        m_player.MyAvatarData = nullptr;
        HolderManager::m_ItemHolder.Init({});
        HolderManager::m_EquipHolder.Init({});
        HolderManager::m_FuwenHolder.Init({});
        HolderManager::m_MercenaryHolder.Init({});
    }
    std::vector<std::string> Bag() const {
        std::vector<std::string> items;
        for (const auto& item : m_player.MyAvatarData->ItemData()) {
            items.push_back(Concat(item->Num(), " of ", item->ItemID()));
        }
        return items;
    }

    AvatarDataManager& m_player = Player();
    ForverData& m_account = m_player.ForverData;
};

TEST_F(RewardTest, WhatCannotBeReadIsSkippedAndTheRestGranted) {
    // The name decides how the text is read: equipment needs all five parts split by "$", and a
    // mercenary brings its skills split by "~". The same equipment text under an unknown name
    // brings nothing. The amount 2.9 is cut to 2 diamonds, which do not count as paid.
    OnHuddleRewards({
        {"", "41900103", 2.9},
        {"", "many", 1},
        {"稀有装备ID", "30100001$3$10", 1},
        {"稀有装备ID", "30100001$3$10$0$1~x", 1},
        {"稀有装备ID", "30100001$3$10$0$1~7", 1},
        {"only a name", "30100001$3$10$0$1~7", 1},
        {"佣兵ID", "60$11~12", 1},
        {"", "45010001", 3},
    });
    EXPECT_THAT(Bag(), ElementsAre("1 of 30100001", "3 of 45010001"));
    const ItemData& piece = *m_player.MyAvatarData->ItemData()[0];
    EXPECT_EQ(piece.Quality(), 3);
    EXPECT_EQ(piece.GetItemAttr(1)->Key(), 7);
    EXPECT_THAT(m_player.MyAvatarData->FuwenList(), ElementsAre(1)) << "runes make it better";
    ASSERT_EQ(m_player.MyAvatarData->MyMercenaryData().size(), 1);
    EXPECT_THAT(m_player.MyAvatarData->MyMercenaryData()[0]->UnActiveSkill(), ElementsAre(11, 12));
    EXPECT_EQ(m_account.Diamond(), 2);
    EXPECT_EQ(m_account.TotalPay(), 0);
}

TEST_F(RewardTest, DiamondsCanCountAsPaidFor) {
    const SocialReward reward{"", "41900102", 600};
    OnHuddleRewards({reward});
    // 600 paid diamonds are not enough for state 1, but 1200 are. Once the state is 2, more
    // payments raise the total but must not set it back to 1.
    EXPECT_EQ(m_account.TotalPayState(), 0);
    OnHuddleRewards({reward});
    EXPECT_EQ(m_account.TotalPayState(), 1);
    m_account.TotalPayState = 2; // taken
    OnHuddleRewards({reward});
    EXPECT_EQ(m_account.TotalPayState(), 2);
    EXPECT_EQ(m_account.TotalPay(), 1800);
    EXPECT_EQ(m_account.Diamond(), 1800);
}

TEST_F(RewardTest, SomeNumbersStandForMore) {
    HolderManager::m_ChallengeHolder.Init({Row<ChallengeHolder>({{"Key", 31}})});
    // The first three numbers bring items. The fourth brings none: it moves the tower to floor 29
    // and adds challenge 31, the one row in the table.
    OnHuddleRewards({{"", "90000001", 1}, {"", "90000002", 1}, {"", "91000002", 1}, {"", "93000001", 1}});
    EXPECT_THAT(Bag(), ElementsAre("1 of 45010002", "3 of 45010001")); // a jewel; a rune's stone and a gift
    EXPECT_EQ(m_account.TowerFloor(), 29);
    EXPECT_TRUE(m_account.IsContainChallengeID(31));
    // The fixture's destructor does not empty this table, so the test does it.
    HolderManager::m_ChallengeHolder.Init({});
}

// --- start-up ---

TEST_F(ServiceTest, JourneysCanBuyAnswerAndReward) {
    entrySettings.SdkType = eSDKType::Sougou;
    // Set before ConnectPlatform, so that the purchase is approved without a window.
    platformSettings.payment = DesktopHost::Outcome::Approve;
    ConnectPlatform();
    SDKManager::GetInst().Init();
    // The purchase brings 60 diamonds, the host's message grants the same purchase again for
    // another 60, and the reward adds 5, which makes 125. The short runs leave frames in which
    // messages are delivered.
    m_folder.Write("journey", "pay 1001\nrun 0.1\nhost PayResult 1\nreward 41900103 5\nrun 0.1\n");
    engine::Journey journey(m_folder / "journey");
    while (!journey.Over()) {
        engine::Clock::Advance(0.05f);
        journey.Update();
        engine::Host::DeliverMessages();
    }
    EXPECT_EQ(journey.ExitCode(), 0);
    EXPECT_EQ(Account().Diamond(), 125);
}

TEST(PlatformSettings, AreReadFromTheCommandLine) {
    const struct {
        std::map<std::string, std::string> given;
        eSDKType channel;
        std::string problem;
    } cases[] = {
        {{}, eSDKType::Appstore, ""},
        {{{"channel", "huawei"}, {"payment", "lost"}, {"notice", "https://a/b"}}, eSDKType::Huawei, ""},
        {{{"channel", "elsewhere"}}, eSDKType::Appstore, "The option --channel cannot be elsewhere."},
        {{{"payment", "cash"}}, eSDKType::Appstore, "The option --payment cannot be cash."},
    };
    for (const auto& each : cases) {
        // Read also writes to the global entrySettings, so each case has to start from the
        // defaults.
        entrySettings = {};
        PlatformSettings settings;
        std::string problem;
        settings.Read({.others = each.given}, problem);
        EXPECT_EQ(entrySettings.SdkType, each.channel);
        EXPECT_EQ(problem, each.problem);
        // A slash is added to the folder, because the file's name is appended directly to it.
        EXPECT_EQ(settings.noticeFolder, each.given.contains("notice") ? "https://a/b/" : "");
        EXPECT_EQ(settings.payment == DesktopHost::Outcome::Lost, each.given.size() == 3);
    }
    entrySettings = {};
}

} // namespace
