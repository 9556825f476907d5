/*
 * Checks the prize wheel: how it is filled, which place a draw wins, what a turn costs and what
 * changes that price. The fixture supplies twenty possible prizes and enough coins, and Fill
 * reduces a fresh wheel to chosen places. Doit then takes the price, picks a place and removes its
 * prize from the player's list, so the wheel shrinks with each win.
 */
#include "FeaturesTest.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/features/shops/LotteryManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"

#include <set>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Lottery : public FeaturesTest {
protected:
    Lottery() {
        std::vector<FileStreamElement> rows;
        // More rows than the twelve places, so that all can differ. Each prize is two of its item.
        for (int32_t id = 1; id <= 20; ++id) {
            rows.push_back(Row<LotteryHolder>({{"Key", id}, {"LotteryArgs", IntList{48000000 + id, 2}}}));
        }
        HolderManager::m_LotteryHolder.Init(rows);
        // Enough for the longest test, whose fifteen turns cost 10 each.
        player.ForverData.LotteryMoney = 1000;
    }
    // Only these places of the wheel are left.
    void Fill(const std::set<int32_t>& places) {
        // The wheel is filled only when empty, so it has to be cleared first.
        lottery.ClearLottery();
        lottery.InitLotteryEveryday();
        // A copy, since prizes are removed from the player's list during the loop.
        const auto prizes = player.ForverData.LotteryList();
        for (const auto& prize : prizes) {
            if (!places.contains(prize->Pos())) {
                player.ForverData.RemoveLotteryData(prize);
            }
        }
    }

    LotteryManager& lottery = LotteryManager::GetInst();
};

} // namespace

TEST_F(Lottery, TheWheelHasTwelveDifferentPrizes) {
    lottery.ClearLottery();
    EXPECT_EQ(CTimerManager::GetInst().GetLotteryLeftTime(), 14400);
    lottery.InitLotteryEveryday();
    Reload();
    std::set<int32_t> prizes;
    for (const auto& prize : player.ForverData.LotteryList()) {
        // The set grows by one for each new item, so its size equals the place only as long as the
        // places are in order and no prize has come twice.
        EXPECT_EQ(prize->Pos(), static_cast<int32_t>(prizes.size()));
        prizes.insert(prize->ItemID());
    }
    EXPECT_EQ(prizes.size(), 12);

    Fill({5});
    lottery.InitLotteryEveryday(); // it is filled only when it is empty
    EXPECT_EQ(player.ForverData.LotteryList().size(), 1);
}

TEST_F(Lottery, RarePlacesMultiplyTheirPrize) {
    const std::set<int32_t> all{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11};
    const struct {
        std::set<int32_t> places;
        // On a full wheel draws below 50 win place 10, below 200 place 7, below 600 place 4 and
        // below 2000 place 1, with ten, five, three and two times the prize. Higher draws win an
        // ordinary place. If none is left, the likeliest rare one is taken: 9999 with places 1, 4
        // and 10 wins place 1.
        int32_t draw, won, multiple;
    } cases[] = {{all, 49, 10, 10},     {all, 50, 7, 5},          {all, 199, 7, 5},    {all, 200, 4, 3},
                 {all, 599, 4, 3},      {all, 600, 1, 2},         {all, 1999, 1, 2},   {{7, 0}, 10, 7, 5},
                 {{1, 0}, 0, 1, 2},     {{1, 0}, 2000, 0, 1},     {{10, 0}, 50, 0, 1}, {{7, 10}, 49, 10, 10},
                 {{7, 10}, 9999, 7, 5}, {{1, 4, 10}, 9999, 1, 2}, {{10}, 9999, 10, 10}};
    for (const auto& each : cases) {
        Fill(each.places);
        DrawNext(each.draw);
        const auto prize = lottery.Doit();
        EXPECT_EQ(prize->Pos(), each.won) << each.draw;
        EXPECT_EQ(prize->Num(), 2 * each.multiple) << each.draw;
        EXPECT_GT(prize->ItemID(), 48000000);
        EXPECT_EQ(player.ForverData.LotteryList().size(), each.places.size() - 1);
    }
}

TEST_F(Lottery, CostsCoinsOrDiamonds) {
    SetTexts({{Texts::NothingLeftToWin, "empty"}});
    Fill({0, 2, 3});
    player.ForverData.LotteryMoney = 15;
    player.AddDiamond(99, false);
    const struct {
        int32_t coins, diamonds;
        bool won;
    } left[] = {{5, 99, true}, {5, 49, true}, {5, 49, false}};
    // The first turn takes 10 of 15 coins. Five are too few for the second, which takes 50
    // diamonds instead, and the third can pay with neither and changes nothing.
    for (const auto& each : left) {
        EXPECT_EQ(bool(lottery.Doit()), each.won);
        EXPECT_EQ(player.ForverData.LotteryMoney(), each.coins);
        EXPECT_EQ(player.ForverData.Diamond(), each.diamonds);
    }
    EXPECT_EQ(player.ForverData.LotteryList().size(), 1);
    EXPECT_THAT(Told(), IsEmpty());

    player.ForverData.LotteryMoney = 15;
    EXPECT_TRUE(lottery.Doit());
    // Neither 5 coins nor 49 diamonds would pay for this turn, yet the tip names the empty wheel,
    // so that is checked before the price.
    EXPECT_FALSE(lottery.Doit());
    EXPECT_EQ(player.ForverData.LotteryMoney(), 5);
    EXPECT_THAT(Told(), ElementsAre("Tip: empty"));
}

TEST_F(Lottery, CardsAndRunesChangeThePrice) {
    EXPECT_EQ(lottery.GetPrice(), 10);
    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::LotteryMoneyCost}, {"EffectArg", -2}})});
    hero().AddActiveFuwen(1);
    EXPECT_EQ(lottery.GetPrice(), 8);
    Turn(eTarotEffectType::LotteryPrice, 2, -50);
    // The percentage applies to the base price and the rune comes off afterwards: 10 halved is 5,
    // less 2 is 3. Halving the 8 would give 4.
    EXPECT_EQ(lottery.GetPrice(), 3);
    Turn(eTarotEffectType::LotteryPrice, 2, -50);
    // A second card adds to the first, and the price stops at 0.
    EXPECT_EQ(lottery.GetPrice(), 0);
}
