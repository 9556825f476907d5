/*
 * Wins battles of several kinds through BattleRewards::Grant and checks both the cards it returns
 * and what really changes: gold, bag, tower floor, difficulty, explorations. The fixture writes
 * challenges that share one award list, and Win turns the returned cards into short strings to
 * compare. Granting changes the player, so the order of wins within a test matters, and several
 * tests win the same challenge again to see what a repeat does.
 */
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/progress/TanxianManager.hpp"
#include "game/screens/battle/BattleRewards.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/game/features/FeaturesTest.hpp"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int32_t Gold = 41900101;
constexpr int32_t Ore = 44000010;
constexpr int32_t Ring = 30100001;

class Victory : public FeaturesTest {
protected:
    Victory() {
        Stock({{Gold, 0}, {Ore, 0}});
        HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", Ring}, {"EquipType", eEquipType::Ring}})});
        const auto challenge = [](int32_t id, int32_t kind, const std::vector<IntList>& awards) {
            return Row<ChallengeHolder>({{"Key", id}, {"BattleType", kind}, {"FirstAward", awards}});
        };
        // The second number is a count for gold and ore but the quality for the ring, which comes
        // as one piece. The last two entries, an unknown id and an ore without a count, must yield
        // no card.
        const std::vector<IntList> awards = {{Gold, 15}, {Ore, 1}, {Ring, 4}, {7, 7}, {Ore}};
        HolderManager::m_ChallengeHolder.Init(
            {challenge(1001, eBattleType::Protect, awards), challenge(2001, eBattleType::Tower, awards),
             challenge(2002, eBattleType::Tower, {}), challenge(5001, eBattleType::Destiny, {{Ring, 6}})});
        player.ForverData.Gold = 0;
        Told();
    }

    // Fills the rune table with this single rune and activates it on the hero, so the effect and
    // amount given here are the ones that count.
    void ActivateRune(int32_t effect, int32_t amount) {
        HolderManager::m_FuwenHolder.Init(
            {Row<FuwenHolder>({{"Key", 1}, {"EffectType", effect}, {"EffectArg", amount}})});
        hero().AddActiveFuwen(1);
    }
    // Grants the rewards for real and describes each card as number and id, with the quality added
    // for equipment only: "15 41900101" or "1 30100001 q4".
    static std::vector<std::string> Win(int32_t kind, int32_t challenge) {
        std::vector<std::string> cards;
        for (const auto& card : BattleRewards::Grant(kind, challenge)) {
            const std::string quality = IsEquipID(card->ItemID()) ? engine::Concat(" q", int32_t{card->Quality()}) : "";
            cards.push_back(engine::Concat(card->Num(), " ", card->ItemID(), quality));
        }
        return cards;
    }
};

} // namespace

TEST_F(Victory, AnEscortIsRewardedOnce) {
    EXPECT_THAT(Win(eBattleType::Protect, 1001), ElementsAre("15 41900101", "1 44000010", "1 30100001 q4"));
    EXPECT_EQ(player.ForverData.Gold(), 15);
    EXPECT_EQ(Has(Ore), 1);
    EXPECT_THAT(Told(), IsEmpty()) << "the result's cards tell it";
    // The same escort won again brings no cards, and the gold stays at 15.
    EXPECT_THAT(Win(eBattleType::Protect, 1001), IsEmpty());
    EXPECT_EQ(player.ForverData.Gold(), 15);
    EXPECT_THAT(Win(eBattleType::Protect, 999), IsEmpty()); // has no row
}

TEST_F(Victory, NoCardShowsExperienceThatIsNotGained) {
    constexpr int32_t Exp = DEFINE::ITEM_EXP;
    HolderManager::m_ChallengeHolder.Init({Row<ChallengeHolder>(
        {{"Key", 2001}, {"BattleType", eBattleType::Tower}, {"FirstAward", std::vector<IntList>{{Exp, 300}}}})});
    // One level below the highest, experience still counts and gets its card. At the highest level
    // the same award gives none.
    hero().Level = player.GetMaxLevel() - 1;
    EXPECT_THAT(Win(eBattleType::Tower, 2001), ElementsAre("300 41900104"));
    hero().Level = player.GetMaxLevel();
    EXPECT_THAT(Win(eBattleType::Tower, 2001), IsEmpty());
}

TEST_F(Victory, EachFloorOfTheTowerPaysAndLeadsOnUntilTheLast) {
    // An amount of 1000 stands for a tenth: 15 gold become 16.5 and so 17, and 1 ore becomes 1.1
    // and so 2.
    ActivateRune(eFuwenType::TowerItemNum, 1000); // a tenth more, rounded up; equipment gets no better by it
    player.ForverData.TowerNum = 2;
    // Two entries go down to 1 and then 0, where they stay; the third win still pays. Winning the
    // same floor again does not raise the floor above 1.
    for (const int32_t entriesLeft : {1, 0, 0}) {
        EXPECT_THAT(Win(eBattleType::Tower, 2001), ElementsAre("17 41900101", "2 44000010", "1 30100001 q4"));
        EXPECT_EQ(player.ForverData.TowerNum(), entriesLeft);
        EXPECT_EQ(player.ForverData.TowerFloor(), 1);
    }
    // Floor 2002 is the last one with a row, so winning it leads no further.
    Win(eBattleType::Tower, 2002);
    EXPECT_EQ(player.ForverData.TowerFloor(), 1);
}

TEST_F(Victory, LeadsOnWhoClimbsAfterOthers) {
    player.ForverData.TowerFloor = 1;
    for (const int32_t next : {1, 0}) { // who comes back for the reward finds it there again
        // Level 0 is chosen again before each win, so the second pass does not start from the
        // level the first one led to.
        player.ShowTowerLevel(0);
        Win(eBattleType::Tower, 2001);
        EXPECT_EQ(player.CurrTowerLevel, next);
    }
}

TEST_F(Victory, FateGivesPiecesOfOneKindAndGrowsHarder) {
    // The row awards one ring of quality 6 and the rune adds two more, which makes three pieces
    // with the same id and quality.
    ActivateRune(eFuwenType::ExtraDenstyEquip, 2);
    // The difficulty is compared with its value before the win, so the test does not depend on
    // where it starts.
    const int32_t before = player.ForverData.ForverDifficulty();
    EXPECT_THAT(Win(eBattleType::Destiny, 5001), ElementsAre("1 30100001 q6", "1 30100001 q6", "1 30100001 q6"));
    EXPECT_EQ(hero().ItemData().size(), 3);
    EXPECT_EQ(player.ForverData.ForverDifficulty(), before + 1);
}

TEST_F(Victory, AnExplorationIsDone) {
    HolderManager::m_TanxianHolder.Init({Row<TanxianHolder>({{"Key", 1}, {"ChallengeID", 1001}, {"Num", 3}})});
    TanxianManager& explorations = TanxianManager::GetInst();
    explorations.AddTanxianData(1);
    // Entering ties the battle to this exploration, which is how the win knows what to remove from
    // the hero's list.
    explorations.EnterBattle(hero().TanxianData()[0]);
    Win(eBattleType::Challenge, 1001);
    EXPECT_THAT(hero().TanxianData(), IsEmpty());
    // The manager is shared, so it must not stay in this battle when the next test runs.
    explorations.LeaveBattle();
}

TEST_F(Victory, AMercenarysTrialIsNoRunOfTheEndlessTower) {
    HolderManager::m_ChallengeHolder.Init({Row<ChallengeHolder>({{"Key", 3001}, {"BattleType", eBattleType::Forver}})});
    HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 1}, {"Quality", eItemQuality::Red}})});
    Stock({{DEFINE::ITEM_MERCENARY_PROMOTION_PASS, 1}});
    MercenaryManager& mercenaries = MercenaryManager::GetInst();
    mercenaries.SpecialMercenary(1, {});
    const auto grown = hero().MyMercenaryData()[0];
    // The trial can begin only for a mercenary that is ready for it, hence the level of 390 with
    // its experience filled up.
    grown->Level = 390;
    grown->Exp = MercenaryManager::GetMaxExp(390);
    player.ForverData.ForverFloor = 12;

    EXPECT_EQ(mercenaries.JoinMercenaryTrial(grown), MercenaryManager::Trial::Begins);
    // During the trial this win leaves the endless floor at 12. After LeaveTrial the same call
    // counts as a run of the tower again and changes the floor to 0.
    Win(eBattleType::Forver, 3001);
    EXPECT_EQ(player.ForverData.ForverFloor(), 12);
    mercenaries.LeaveTrial();
    Win(eBattleType::Forver, 3001);
    EXPECT_EQ(player.ForverData.ForverFloor(), 0);
}
