// Unlocks, missions, achievements, explorations, main story.
#include "FeaturesTest.hpp"
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/progress/AchieveManager.hpp"
#include "game/features/progress/MainStoryManager.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageTables.hpp"

#include <set>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Progress : public FeaturesTest {
protected:
    // Challenge 5 has no unlock rule and leads to map 50. Challenge 6 leads to map 60 and carries
    // UnlockType 1 with argument 5, so tests that need a closed challenge use 6.
    void SetChallenges() {
        HolderManager::m_ChallengeHolder.Init(
            {Row<ChallengeHolder>({{"Key", 5}, {"MapID", 50}}),
             Row<ChallengeHolder>({{"Key", 6}, {"MapID", 60}, {"UnlockType", 1}, {"UnlockArgs", 5}})});
    }
};

} // namespace

// --- unlocks ---

TEST_F(Progress, FeaturesOpenOneAfterTheOther) {
    SetChallenges();
    // The name decides whether a feature is announced: 3 and 4 have name 0, so they open below
    // without ever reaching the port, while 1, 2, 6 and 7 do.
    const auto feature = [](int32_t id, int32_t condition, const IntList& arg, int32_t name = 0) {
        return Row<OpenHolder>({{"Key", id}, {"Condition", condition}, {"Arg", arg}, {"Name", name}});
    };
    // Feature 7 has condition 0 and no arguments and is open from the start. Feature 5 stays
    // closed to the end, because nothing in this test meets argument 3 of condition 3.
    HolderManager::m_OpenHolder.Init({feature(1, 1, {6}, 1), feature(2, 2, {5}, 1), feature(3, 3, {1}),
                                      feature(4, 3, {2}), feature(5, 3, {3}),
                                      feature(6, 4, {1001, 1004, 1006, 1010}, 1), feature(7, 0, {}, 1)});
    OpenManager& opened = OpenManager::GetInst();
    // Asks for every id from 0 to 8, so the two ids without a row are covered as well: 0 counts as
    // open, 8 as closed.
    const auto openOnes = [&] {
        std::vector<int32_t> ids;
        for (int32_t id = 0; id <= 8; ++id) { // there is no 8
            if (opened.IsOpen(id)) {
                ids.push_back(id);
            }
        }
        return ids;
    };
    std::vector<int32_t> announced;
    featuresPort.SystemOpenMediator.SetOpen = [&](int32_t id) { announced.push_back(id); };

    hero().MainStoryID = 1000;
    EXPECT_THAT(openOnes(), ElementsAre(0, 7));
    // With true, what is already open counts as news. Each CheckOpen then announces 7 again until
    // WasRead is called, hence two entries for two calls.
    opened.InitOpenDict(true);
    opened.CheckOpen();
    opened.CheckOpen(); // he has not read it yet
    // The exchange also empties the list, so the next expectation sees later announcements only.
    EXPECT_THAT(std::exchange(announced, {}), ElementsAre(7, 7));
    OpenManager::WasRead(7);
    opened.InitOpenDict(false); // no news for those who have played before
    opened.CheckOpen();
    EXPECT_THAT(announced, IsEmpty());

    // From here to the story step the state is changed behind the manager's back. IsOpen must
    // follow at once, without a new InitOpenDict or CheckOpen.
    player.ForverData.SetChallengeSuccess(5);
    hero().Level = 5;
    hero().LeftSecretShopTime = 1;
    hero().AddTanxianItem(hero().MakeRecord<TanxianData>(), true);
    hero().MainStoryID = 1010;
    EXPECT_THAT(openOnes(), ElementsAre(0, 1, 2, 3, 4, 6, 7));
    // The dictionary is built anew after the features have opened, and they must still be
    // announced. 7 is missing because it was read, 3 and 4 because they have no name.
    opened.InitOpenDict(false); // the game ended before he came home
    opened.CheckOpen();
    EXPECT_THAT(announced, ElementsAre(1, 2, 6));
    // The arguments of feature 6 are 1001, 1004, 1006 and 1010. It is open at 1010, but 1005 lies
    // between the second and the third number and 1011 past the last, so it closes again: being
    // open once is not enough.
    for (const int32_t step : {1005, 1011}) {
        hero().MainStoryID = step;
        EXPECT_FALSE(opened.IsOpen(6)) << step;
    }
}

// --- missions ---

namespace {

class Missions : public Progress {
protected:
    // The mode is the range of qualities a mission may be dealt with, both ends included; the
    // default fits 1 to 7. The three awards are base values, which the manager raises before
    // paying them.
    static FileStreamElement Mission(int32_t id, int32_t kind, const IntList& arg, const IntList& mode = {1, 7}) {
        return Row<MissionHolder>({{"Key", id},
                                   {"CompleteCondition", kind},
                                   {"CompleteArg", arg},
                                   {"Mode", mode},
                                   {"AwardExp", 10},
                                   {"AwardGold", 7},
                                   {"AwardPoint", 2}});
    }
    // Puts a mission straight into the player's list, past the draw and its checks, so a test can
    // choose any quality and even deal the same id twice. The returned record is the one the
    // manager counts on, and its Process can be read after each report.
    engine::Ref<MissionData> Deal(int32_t missionID, uint8_t quality) {
        const auto mission = player.ForverData.MakeRecord<MissionData>();
        mission->MissionID = missionID;
        mission->Quality = quality;
        player.ForverData.AddMission(mission, true);
        return mission;
    }

    MissionManager& missions = MissionManager::GetInst();
};

} // namespace

TEST_F(Missions, CountWhatTheyAskFor) {
    using namespace eMissionType;
    // Every mission here has quality 3, and counts are multiplied by it: KillMonsterNum with 2
    // wants 2 * 3 = 6, so five reports leave it open and the seventh no longer counts. KillMonster
    // {20001, 1} wants 3 of that monster only. ClearMode and KillBoss want their target once
    // whatever the quality. KillMonster without a count, and None, never move.
    const struct {
        int32_t kind;
        IntList args;
        std::vector<int32_t> reports;
        int32_t process; // after them
        bool done;
    } cases[] = {
        {KillMonsterNum, {2}, {1, 2, 3, 4, 5}, 5, false},
        {KillMonsterNum, {2}, {1, 2, 3, 4, 5, 6, 7}, 6, true},
        {ClearMode, {5}, {6, 6}, 0, false},
        {ClearMode, {5}, {5, 5}, 1, true},
        {KillBoss, {31}, {30, 31}, 1, true},
        {KillMonster, {20001, 1}, {1, 20001, 20001, 2}, 2, false},
        {KillMonster, {20001, 1}, {20001, 20001, 20001, 20001}, 3, true},
        {KillMonster, {20001}, {20001}, 0, false},
        {None, {1}, {1}, 0, false},
    };
    std::vector<FileStreamElement> rows;
    // The ids run from 1 in the order of the cases, and the second loop counts them the same way.
    // The two must stay in step, or a case would be checked against another row.
    for (const auto& each : cases) {
        rows.push_back(Mission(static_cast<int32_t>(rows.size()) + 1, each.kind, each.args));
    }
    HolderManager::m_MissionHolder.Init(rows);
    int32_t id = 1;
    for (const auto& each : cases) {
        // Missions of earlier cases stay in the list and may take in later reports of their kind.
        // That does no harm, as each is checked before the next is dealt and a new one starts at
        // 0.
        const auto mission = Deal(id, 3);
        missions.UpdateMission(KillElite, 5); // of another kind
        for (const int32_t arg : each.reports) {
            missions.UpdateMission(each.kind, arg);
        }
        EXPECT_EQ(mission->Process(), each.process) << "case " << id;
        EXPECT_EQ(missions.IsMissionCompleted(id), each.done) << "case " << id;
        ++id;
    }
}

TEST_F(Missions, CountWhatIsGathered) {
    constexpr int32_t Ore = 49000001;
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Ore}, {"MaxPileNum", 99}})});
    // 5 pieces at quality 2 make a target of 10.
    HolderManager::m_MissionHolder.Init({Mission(1, eMissionType::Collect, {Ore, 5})});
    const auto mission = Deal(1, 2);
    // The overload that takes an id and a number creates the items and reports them to the
    // mission. The one below takes an existing stack and must not, or moving ore about would
    // finish the mission.
    const auto ore = ItemManager::GetInst().AddItem(Ore, 4);
    EXPECT_EQ(mission->Process(), 4);
    ItemManager::GetInst().AddItem(ore); // moved, not found
    EXPECT_EQ(mission->Process(), 4);
    // 4 + 40 would be 44, but progress stops at the target of 10.
    ItemManager::GetInst().AddItem(Ore, 40);
    EXPECT_EQ(mission->Process(), 10);
    EXPECT_TRUE(missions.IsMissionCompleted(1));
}

TEST_F(Missions, AreDealtByLuckAndWithoutRepeats) {
    SetChallenges(); // 6 is locked
    // Mission 99 asks for a closed challenge and 97 for a kind that is not dealt. Both fit all
    // qualities, so they would turn up soon if they were not filtered out. 98 is the only one left
    // for quality 5.
    std::vector<FileStreamElement> rows{Mission(99, eMissionType::ClearMode, {6}),
                                        Mission(98, eMissionType::KillElite, {1}, {5, 5}),
                                        Mission(97, eMissionType::LuckyLottery, {1})}; // there is no wheel yet
    for (int32_t id = 1; id <= 9; ++id) {
        // These nine fit qualities 1 to 4. A deal has ten places, so a day without quality 5 has
        // to repeat one of them.
        rows.push_back(Mission(id, eMissionType::KillElite, {1}, {1, 4}));
    }
    HolderManager::m_MissionHolder.Init(rows);
    // A fixed seed gives the same 300 deals in each run, so the tolerances below cannot fail by
    // chance.
    engine::Random::Seed(3);
    std::map<uint8_t, int32_t> qualities;
    for (int i = 0; i < 300; ++i) {
        // Replaces the whole list: the size is 10 after each round instead of growing.
        missions.RefreshMissionEveryday();
        const auto& dealt = player.ForverData.MissionList();
        ASSERT_EQ(dealt.size(), 10);
        std::set<int32_t> ids;
        for (size_t place = 0; place < dealt.size(); ++place) {
            ids.insert(dealt[place]->MissionID());
            ++qualities[dealt[place]->Quality()];
            // The list is sorted with the best quality first; equal neighbours are fine.
            EXPECT_TRUE(place == 0 || dealt[place]->Quality() <= dealt[place - 1]->Quality());
        }
        EXPECT_GE(ids.size(), 9); // the tenth has no other left
        EXPECT_FALSE(ids.contains(99) || ids.contains(97));
    }
    // A draw of 6 or 7 finds no mission and falls to 5, where 98 waits. It is therefore counted
    // among the 5s below, not lost.
    EXPECT_EQ(qualities[6] + qualities[7], 0); // none is so good: they are of the next lower quality
    // 300 deals of 10 missions are 3000 draws: 2400 are 80 percent, 300 are 10 percent and 45 are
    // 1.5 percent.
    EXPECT_NEAR(qualities[1], 2400, 100);
    EXPECT_NEAR(qualities[3], 300, 60);
    EXPECT_NEAR(qualities[5], 45, 25);
}

TEST_F(Missions, RewardOnceAndBringASurpriseEachTenthTime) {
    HolderManager::m_MissionHolder.Init({Mission(1, eMissionType::KillElite, {1})});
    Stock({{DEFINE::ITEM_MISSION_AWARD, 0}});
    hero().Level = 10;
    // Both records share mission id 1 and differ in quality only, so each report moves both, and a
    // claim has to go by the record instead of the id.
    const auto first = Deal(1, 6);
    Deal(1, 2);
    // The level 10 is multiplied by the base of 10 or 7 and by 36, which equals the square of
    // quality 6. The tickets are 2 * 6 = 12.
    EXPECT_EQ(missions.GetMissionExp(*first), 10 * 10 * 36);
    EXPECT_EQ(missions.GetMissionGold(*first), 10 * 7 * 36);
    EXPECT_EQ(missions.GetMissionLotteryMoney(*first), 12);
    EXPECT_TRUE(missions.HasHighQualityMission());

    // One short of the count at which the surprise is two claims away: the first claim makes it 9
    // and brings no item, the second is the tenth, gives the item and sets the count back to 0.
    player.ForverData.MissionNum = 8;
    EXPECT_FALSE(missions.ClaimAward(first)); // it is not done
    // Six reports complete the mission of quality 6 (1 * 6). The one of quality 2 is done after
    // two and is ready for the second claim.
    for (int i = 0; i < 6; ++i) {
        missions.UpdateMission(eMissionType::KillElite, 1);
    }
    const int32_t gold = player.ForverData.Gold();
    const int32_t tickets = player.ForverData.LotteryMoney();
    EXPECT_TRUE(missions.ClaimAward(first));
    EXPECT_FALSE(missions.ClaimAward(first));
    EXPECT_EQ(hero().Exp(), 10 * 10 * 36);
    EXPECT_EQ(player.ForverData.Gold() - gold, 10 * 7 * 36);
    EXPECT_EQ(player.ForverData.LotteryMoney() - tickets, 12);
    // Only the mission of quality 2 remains, so the claimed one must have left the list or at
    // least no longer count.
    EXPECT_FALSE(missions.HasHighQualityMission());
    EXPECT_EQ(player.ForverData.MissionNum(), 9);
    EXPECT_EQ(Has(DEFINE::ITEM_MISSION_AWARD), 0);
    // The front is now the mission of quality 2, since the claimed one stood before it.
    EXPECT_TRUE(missions.ClaimAward(player.ForverData.MissionList().front()));
    EXPECT_EQ(player.ForverData.MissionNum(), 0);
    EXPECT_EQ(Has(DEFINE::ITEM_MISSION_AWARD), 1);
    EXPECT_THAT(Told(), testing::Contains("Award: 1 of 43000018, quality 0"));
    // Claiming the last mission deals ten new ones at once. The table holds a single row, so all
    // ten repeat it.
    EXPECT_EQ(player.ForverData.MissionList().size(), 10); // the last one was done
}

// --- achievements ---

TEST_F(Progress, AchievementsAreToldOnce) {
    using namespace eAchieveType;
    // Level keeps the highest value: 12 completes target 10 and is stored as 10, then 15 raises it
    // and 9 does not lower it. KillMonster adds up and goes on past its target of 3. KillBoss
    // counts the right boss once. The last case reports another mode, so its doneAt of 1 lies
    // behind its only report and it is never told.
    const struct {
        int32_t kind, target;
        std::vector<int32_t> reports;
        std::vector<int32_t> processes; // after each
        size_t doneAt;                  // the report that tells; none when it lies behind them
    } cases[] = {
        {Level, 10, {8, 12, 15, 9}, {8, 10, 15, 15}, 1},
        {KillMonster, 3, {1, 1, 1, 1}, {1, 2, 3, 4}, 2},
        {KillBoss, 5001, {5002, 5001, 5001}, {0, 1, 1}, 1},
        {Forver, 30, {30, 30, 31}, {30, 30, 31}, 0},
        {ClearMode, 1001, {1002}, {0}, 1},
    };
    AchieveManager& achievements = AchieveManager::GetInst();
    std::vector<int32_t> told;
    featuresPort.AchieveUnLockMediator.UnLockAchievement = [&](int32_t id) { told.push_back(id); };
    int32_t id = 1;
    for (const auto& each : cases) {
        // The table is replaced for each case, but the player's records stay. A new key keeps the
        // progress apart, and the newest record is the last in the list.
        HolderManager::m_AchieveHolder.Init(
            {Row<AchieveHolder>({{"Key", id}, {"UnLockCondition", each.kind}, {"UnLockArg", each.target}})});
        EXPECT_FALSE(achievements.IsAchieveCompleted(id));
        for (size_t i = 0; i < each.reports.size(); ++i) {
            achievements.UpdateAchieve(each.kind, each.reports[i]);
            EXPECT_EQ(player.ForverData.AchieveList().back()->Process(), each.processes[i]) << "case " << id;
            // Emptied after each report, so the size must be exactly 1 at the telling report and 0
            // at all others; telling twice at once would fail too.
            EXPECT_EQ(std::exchange(told, {}).size(), i == each.doneAt) << "case " << id << ", report " << i;
            EXPECT_EQ(achievements.IsAchieveCompleted(id), i >= each.doneAt) << "case " << id << ", report " << i;
        }
        ++id;
    }
}

TEST_F(Progress, AchievementsPayOnce) {
    HolderManager::m_AchieveHolder.Init({Row<AchieveHolder>(
        {{"Key", 1}, {"UnLockCondition", eAchieveType::KillElite}, {"UnLockArg", 2}, {"Award", 50}})});
    AchieveManager& achievements = AchieveManager::GetInst();
    const int32_t before = player.ForverData.Diamond();
    // Each round claims first and reports afterwards, so the claims meet a progress of 0, 1, 2 and
    // 3 against a target of 2. The third pays, the fourth is refused because it has been paid.
    for (const bool isComplete : {false, false, true, false}) {
        EXPECT_EQ(achievements.ClaimAward(1), isComplete);
        achievements.UpdateAchieve(eAchieveType::KillElite, 1);
    }
    EXPECT_EQ(player.ForverData.Diamond() - before, 50);
}

// --- explorations ---

TEST_F(Progress, ExplorationsHaveAFewTries) {
    SetChallenges();
    SetTexts({{1, "Cave"}});
    // Exploration 1 leads to challenge 5 and thus to map 50, with two tries. Exploration 2 names a
    // challenge that has no row.
    HolderManager::m_TanxianHolder.Init(
        {Row<TanxianHolder>({{"Key", 1}, {"Star", 3}, {"Name", 1}, {"ChallengeID", 5}, {"Num", 2}}),
         Row<TanxianHolder>({{"Key", 2}, {"ChallengeID", 777}, {"Num", 2}})});
    std::vector<int32_t> entered;
    featuresPort.CBattleSceneLoading.EnterScene = [&](int32_t mapID) { entered.push_back(mapID); };
    TanxianManager& explorations = TanxianManager::GetInst();
    // The name comes wrapped in a colour tag of six hex digits and its closing mark.
    EXPECT_THAT(TanxianManager::GetTanxianName(1), testing::MatchesRegex("\\[[0-9A-F]{6}\\]Cave\\[-\\]"));
    // The second 1 is a duplicate and 3 has no row; both are ignored, which leaves two records.
    for (const int32_t id : {1, 1, 2, 3}) {
        explorations.AddTanxianData(id);
    }
    ASSERT_EQ(hero().TanxianData().size(), 2);

    // These references keep the records usable after the list has dropped them, which the last
    // entry below needs.
    const auto cave = hero().TanxianData()[0];
    const auto nowhere = hero().TanxianData()[1];
    // Without a challenge row nothing is entered: no try is lost and no exploration becomes
    // current.
    explorations.EnterBattle(nowhere);
    EXPECT_EQ(nowhere->Times(), 2);
    EXPECT_FALSE(explorations.CurrTanxianData());
    explorations.EnterBattle(cave);
    // Entering alone costs nothing; the try is taken here, 2 to 1.
    EntryPrice::Take();
    EXPECT_EQ(cave->Times(), 1);
    EXPECT_EQ(explorations.CurrTanxianData(), cave);
    EXPECT_EQ(player.CurrChallengeID, 5);
    explorations.LeaveBattle();
    EXPECT_FALSE(explorations.CurrTanxianData());
    explorations.EnterBattle(cave);
    // Takes the last try, and a record with none left is removed from the hero's list.
    EntryPrice::Take();
    EXPECT_THAT(hero().TanxianData(), ElementsAre(nowhere));
    EXPECT_THAT(entered, ElementsAre(50, 50));
    explorations.EnterBattle(cave); // has no try left
    EXPECT_EQ(entered.size(), 2);
    explorations.LeaveBattle();
}

// --- what entries cost ---

TEST_F(Progress, EntriesArePaidWithTheFirstBlow) { // maps, too: the journey "land-killed"
    constexpr int32_t Pass = DEFINE::ITEM_MERCENARY_PROMOTION_PASS, Legend = 40001;
    HolderManager::m_ChallengeHolder.Init(
        {Row<ChallengeHolder>({{"Key", 6001}}), Row<ChallengeHolder>({{"Key", DEFINE::CHALLENGE_MERCENARY_TRIAL}})});
    HolderManager::m_TanxianHolder.Init({Row<TanxianHolder>({{"Key", 1}, {"ChallengeID", 6001}, {"Num", 2}})});
    HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", Legend}, {"Quality", eItemQuality::Red}})});
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Pass}, {"MaxPileNum", 5}, {"BasePrice", 50}})});
    ItemManager& items = ItemManager::GetInst();
    MercenaryManager& mercenaries = MercenaryManager::GetInst();
    TanxianManager& trails = TanxianManager::GetInst();
    // Two passes, like the two tries of the trail, so that both cases can share the same expected
    // numbers.
    const auto passes = items.AddItem(Pass, 2);
    trails.AddTanxianData(1);
    const auto trail = hero().TanxianData()[0];
    mercenaries.SpecialMercenary(Legend, {});
    const auto grown = hero().MyMercenaryData()[0];
    // Together with the red quality this brings the mercenary to where the trial accepts him:
    // level 390 with its experience full.
    grown->Level = 390;
    grown->Exp = MercenaryManager::GetMaxExp(390);

    // Each case tells how to enter, how much of the price is left, and which item pays. The trail
    // is paid with a try, so its item is empty.
    const struct {
        std::function<void()> enter;
        std::function<int32_t()> left;
        engine::Ref<ItemData> thing;
    } cases[] = {
        {[&] { trails.EnterBattle(trail); }, [&] { return trail->Times(); }, {}},
        {[&] { mercenaries.JoinMercenaryTrial(grown); }, [&] { return passes->Num(); }, passes},
    };
    for (const auto& [enter, left, thing] : cases) {
        enter();
        EXPECT_TRUE(EntryPrice::IsOwed());
        // While the price is owed the pass must not be sold, or the entry would be free. For the
        // trail this passes an empty reference, which sells for 0 as well.
        EXPECT_EQ(items.SellItem(thing, true), 0) << "it is spent already";
        // Forget drops the debt, so the Take after it finds nothing to collect and the count stays
        // 2.
        EntryPrice::Forget(); // back in town without a blow
        EntryPrice::Take();
        EXPECT_EQ(left(), 2);
        enter();
        // The first Take collects and clears the debt; the next two blows must cost nothing more.
        for (int blow = 0; blow < 3; ++blow) {
            EntryPrice::Take();
            EXPECT_EQ(left(), 1);
        }
        // Once paid, the remaining pass is an ordinary item again and brings money.
        if (thing) {
            EXPECT_GT(items.SellItem(thing, true), 0);
        }
    }
    mercenaries.LeaveTrial();
    trails.LeaveBattle();
}

// --- main story ---

namespace {

constexpr int32_t Key = 43000001;

class Story : public Progress {
protected:
    Story() {
        Stock({{Key, 1}});
        // Conditions and arguments belong together by position. The script id is ten times the
        // step id, so the notes show which step asked for its script.
        const auto step = [](int32_t id, int32_t next, const IntList& conditions, const IntList& args, int32_t npc,
                             int32_t story, int32_t other) {
            return Row<MainStoryHolder>({{"Key", id},
                                         {"NextStory", next},
                                         {"Condition", conditions},
                                         {"Arg", args},
                                         {"HomeNpcID", npc},
                                         {"ScriptID", id * 10},
                                         {"SuccessGameStoryID", story},
                                         {"OtherCheckStory", other}});
        };
        // Steps 2 and 4 name each other as the one to try instead, so a check that kept following
        // these links would never end. Step 3 has next 0 and closes the chain.
        HolderManager::m_MainStoryHolder.Init({step(1, 2, {}, {}, 0, 11, 0), step(2, 3, {1, 3}, {Key, 5}, 7, 12, 4),
                                               step(3, 0, {}, {}, 7, 0, 0), step(4, 0, {3}, {9}, 7, 14, 2)});
        featuresPort.ScriptManager.RequestScript = [this](int32_t id) {
            notes.push_back(engine::Concat("script ", id));
        };
    }
    // Returns whether the step was started, not whether it is finished: the end is noted as "over"
    // by the callback, which may come later.
    bool Check(int32_t npc) {
        return MainStoryManager::GetInst().CheckMainStory(npc, [this] { notes.push_back("over"); });
    }
    // Hands out the notes and empties them, so each expectation covers only what happened since
    // the last call.
    std::vector<std::string> Notes() { return std::exchange(notes, {}); }

    std::vector<std::string> notes;
};

} // namespace

TEST_F(Story, MovesOnWhenAllConditionsHold) {
    hero().MainStoryID = 1;
    // Step 1 belongs to npc 0, so npc 7 has nothing to tell yet.
    EXPECT_FALSE(Check(7));
    EXPECT_TRUE(Check(0));
    EXPECT_EQ(hero().MainStoryID(), 1); // who leaves in the middle hears it again
    EXPECT_THAT(notes, IsEmpty());
    // With no story player set, the end is queued and arrives with this Update. Until then the
    // step must not move on.
    BrioCallBackManager::GetInst().Update(); // there are no stories yet: it is over at once
    EXPECT_EQ(hero().MainStoryID(), 2);
    EXPECT_THAT(Notes(), ElementsAre("over", "script 10"));

    EXPECT_FALSE(Check(7)); // too easy, and so is the step that could be instead
    // GoesOnAt answers the same question without starting anything.
    EXPECT_FALSE(MainStoryManager::GetInst().GoesOnAt(7));
    EXPECT_EQ(Has(Key), 1);
    // 6 satisfies the 5 of step 2 but not the 9 of step 4, so step 2 itself goes on.
    player.ForverData.ForverDifficulty = 6;
    EXPECT_TRUE(MainStoryManager::GetInst().GoesOnAt(7));
    EXPECT_FALSE(MainStoryManager::GetInst().GoesOnAt(0));

    // A refused story must leave everything as it was: the step is not advanced and the key is not
    // taken.
    featuresPort.CStoryManage.SetInitStoryEffect = [](int32_t, const std::function<void()>&) { return false; };
    EXPECT_FALSE(Check(7)); // another story is played
    EXPECT_EQ(hero().MainStoryID(), 2);
    EXPECT_EQ(Has(Key), 1);
    std::function<void()> end;
    // Keeps the callback instead of calling it, which holds the story open so that the state in
    // the middle can be checked.
    featuresPort.CStoryManage.SetInitStoryEffect = [&](int32_t story, std::function<void()> over) {
        notes.push_back(engine::Concat("story ", story));
        end = std::move(over);
        return true;
    };
    EXPECT_TRUE(Check(7));
    EXPECT_EQ(hero().MainStoryID(), 2);
    EXPECT_EQ(Has(Key), 1);
    // Only the end of the story takes the key and moves the step, and the caller hears "over"
    // before the script is requested.
    end();
    EXPECT_EQ(hero().MainStoryID(), 3);
    EXPECT_EQ(Has(Key), 0);
    EXPECT_THAT(Notes(), ElementsAre("story 12", "over", "script 20"));

    // Without a story the end comes inside Check, with no Update needed. As next is 0 the hero
    // stays at step 3, so the second round gives the same notes.
    for (int i = 0; i < 2; ++i) { // a step without a story, and none after it
        EXPECT_TRUE(Check(7));
        EXPECT_THAT(Notes(), ElementsAre("over", "script 30"));
    }
}
