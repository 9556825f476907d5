/*
 * Checks the mercenary shop through MercenaryManager: who is offered for a given random number,
 * what a refresh costs and when that cost starts again, and how the hiring price follows from the
 * growth rates. The fixture fills the mercenary table first; the tests then steer draw, luck, gold
 * and timer and read the offers back from the hero's record. Order matters inside a test, since a
 * paid refresh raises the price of the next one and a free one resets it.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

#include <set>

using namespace game;
using testing::Each;

namespace {

class MercenaryShop : public FeaturesTest {
protected:
    // One of each quality; the seventh only with a rune, the eighth never.
    MercenaryShop() {
        std::vector<FileStreamElement> rows;
        for (int32_t quality = 1; quality <= 7; ++quality) {
            rows.push_back(Mercenary(quality, quality, quality == 7 ? eMercenaryShopType::ByFuwen : 0));
        }
        rows.push_back(Mercenary(8, 1, eMercenaryShopType::Make));
        HolderManager::m_MercenaryHolder.Init(rows);
    }
    static FileStreamElement Mercenary(int32_t id, int32_t quality, int32_t shopType) {
        return Row<MercenaryHolder>({{"Key", id},
                                     {"Quality", quality},
                                     {"ShopType", shopType},
                                     {"Hp", IntList{100, 10}},
                                     {"Attack", IntList{100, 20}},
                                     {"Defence", IntList{100, 0}}});
    }
    // Id and quality are the same number in rows 1 to 7, so the result can be compared with a
    // quality. 0 stands for an empty shop or a first offer that is not in place 0.
    int32_t FirstOffer(int32_t draw) {
        DrawNext(draw);
        mercenaries.RefreshMercenary(true);
        return hero().MercenaryShopData().empty() || hero().MercenaryShopData()[0]->Pos() != 0
                   ? 0
                   : hero().MercenaryShopData()[0]->MercenaryID();
    }

    MercenaryManager& mercenaries = MercenaryManager::GetInst();
};

} // namespace

TEST_F(MercenaryShop, LuckDecidesWhoComes) {
    // The draws stand on both sides of each limit: without luck quality 6 ends at 10, 5 at 100, 4
    // at 500, 3 at 2000 and 2 at 4000. Luck moves the limits up, so that 11 still gives 6.
    const struct {
        int32_t draw, quality, withLuck; // 1000 of it
    } cases[] = {{0, 6, 6},   {10, 6, 6},   {11, 5, 6},   {100, 5, 5},  {101, 4, 5},  {500, 4, 4},
                 {501, 3, 4}, {2000, 3, 3}, {2001, 2, 3}, {4000, 2, 3}, {4001, 1, 2}, {9999, 1, 1}};
    for (const auto& each : cases) {
        EXPECT_EQ(FirstOffer(each.draw), each.quality) << each.draw;
    }
    GiveLuck(1000);
    for (const auto& each : cases) {
        EXPECT_EQ(FirstOffer(each.draw), each.withLuck) << each.draw;
    }

    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::MercenaryShopLegend}, {"EffectArg", 1}})});
    hero().AddActiveFuwen(1);
    EXPECT_EQ(FirstOffer(1), 7); // half a point
    EXPECT_EQ(FirstOffer(2), 6);
}

TEST_F(MercenaryShop, EachPaidRefreshIsDearer) {
    player.AddGold(5999, false);
    CTimerManager::GetInst().SetMercenaryShopLeftTime(50);
    // These two leave 2999 of the 5999 gold, and the third would cost 3000. A refusal must change
    // neither offers nor gold, and paid refreshes leave the countdown at 50.
    for (const int32_t price : {1000, 2000}) {
        EXPECT_EQ(mercenaries.GetRefreshGold(), price);
        EXPECT_TRUE(mercenaries.RefreshMercenary(false));
    }
    const auto before = hero().MercenaryShopData();
    EXPECT_FALSE(mercenaries.RefreshMercenary(false)) << "one gold is missing";
    EXPECT_EQ(hero().MercenaryShopData(), before);
    EXPECT_EQ(player.ForverData.Gold(), 2999);
    EXPECT_EQ(CTimerManager::GetInst().GetLeftMercenaryLeftTime(), 50);

    mercenaries.RefreshMercenary(true);
    EXPECT_EQ(mercenaries.GetRefreshGold(), 1000);
    EXPECT_EQ(CTimerManager::GetInst().GetLeftMercenaryLeftTime(), 10800);
    EXPECT_EQ(hero().LeftMercenaryRefreshTime(), 10800);
    // 150 % off 1000 would be -500; the price stops at 0.
    Turn(eTarotEffectType::RefreshPrice, 2, -150);
    EXPECT_EQ(mercenaries.GetRefreshGold(), 0);
    Reload();
    EXPECT_EQ(hero().MercenaryShopData().size(), 3);
}

TEST_F(MercenaryShop, WhoGrowsBetterCostsMore) {
    const struct {
        int32_t id;
        double hpRate, attackRate;
        int32_t price;
    } cases[] = {{3, 9, 20, 10000},  // below average
                 {3, 10, 20, 17968}, // as its row has it
                 {3, 12, 24, 45716}, // the third cannot be better than 1
                 {1, 10, 20, 1796},  {7, 10, 20, 17968712}, {99, 10, 20, 0}};
    for (const auto& each : cases) {
        const auto mercenary = hero().MakeRecord<MercenaryData>();
        mercenary->MercenaryID = each.id;
        mercenary->HpRate = each.hpRate;
        mercenary->AttackRate = each.attackRate;
        // The tolerance is a hundred-thousandth of the price: about 180 for 17968712, but less
        // than one for the others.
        EXPECT_NEAR(mercenaries.GetEmployPrice(mercenary), each.price, each.price / 100000.0) << each.id;
    }
    EXPECT_EQ(mercenaries.GetEmployPrice({}), 0);
}
