/*
 * Puts items into the bag, takes them out and pays with them, and compares the stacks that remain.
 * The calls go through ItemManager, while the stacks are read from the hero's own list, and Reload
 * shows whether the saved state agrees. The rows of the fixture decide what an item does: how many
 * share a stack, and by Sort whether it takes a cell. ItemManager is a single instance, so what a
 * test changes on it must be put back.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemTables.hpp"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int32_t Herb = 48000010; // at most 10 in a stack
constexpr int32_t Soul = 46000001;
constexpr int32_t Potion = 48000007;
constexpr int32_t Map = 45000001;
constexpr int32_t Ring = 30300001;
constexpr int32_t BagRune = 1;

class Bag : public FeaturesTest {
protected:
    Bag() {
        HolderManager::m_ItemHolder.Init(
            {Row<ItemHolder>({{"Key", Herb}, {"MaxPileNum", 10}}),
             Row<ItemHolder>({{"Key", Soul}, {"MaxPileNum", 999}, {"Sort", 6}}),
             Row<ItemHolder>({{"Key", Potion}, {"MaxPileNum", 999}, {"Sort", 1}, {"BasePrice", 100}}),
             Row<ItemHolder>({{"Key", Map}, {"MaxPileNum", 999}, {"Sort", 10}, {"BasePrice", 100}}),
             Row<ItemHolder>({{"Key", 41900101}}), Row<ItemHolder>({{"Key", 41900102}}),
             Row<ItemHolder>({{"Key", 41900104}, {"MaxPileNum", 1}}), Row<ItemHolder>({{"Key", 41900105}})});
    }

    // The numbers come in the order of the hero's list, so the tests also see which stack was
    // chosen.
    std::vector<int32_t> Stacks(int32_t itemID = Herb) const {
        std::vector<int32_t> numbers;
        for (const auto& item : hero().ItemData()) {
            if (item->ItemID() == itemID) {
                numbers.push_back(item->Num());
            }
        }
        return numbers;
    }

    ItemManager& items = ItemManager::GetInst();
};

} // namespace

TEST_F(Bag, ItemsJoinTheFirstStackThatHoldsThemAll) {
    const struct {
        int32_t added;
        std::vector<int32_t> stacks;
    } cases[] = {{8, {8}}, {5, {8, 5}}, {2, {10, 5}}, {1, {10, 6}}, {25, {10, 6, 25}}};
    // The cases build on each other. With a limit of 10, 5 more do not fit on 8 and start a stack,
    // 2 more fill the first, and 1 more goes to the second. The 25 are not split but become one
    // stack above the limit.
    for (const auto& each : cases) {
        EXPECT_TRUE(items.AddItem(Herb, each.added));
        EXPECT_EQ(Stacks(), each.stacks) << "after " << each.added << " more";
    }
    EXPECT_EQ(items.GetItemNum(Herb), 41);
    EXPECT_TRUE(hero().ItemData()[0]->IsNew);

    // They came from the first stack: they are there already.
    EXPECT_FALSE(items.AddItem(Herb, 10, hero().ItemData()[0]->gameDataStr));
    EXPECT_EQ(items.GetItemNum(Herb), 41);
    // The sizes must survive saving, even the stack that is larger than the limit.
    Reload();
    EXPECT_THAT(Stacks(), ElementsAre(10, 6, 25));
}

TEST_F(Bag, MoneyIsNoItem) {
    for (const int32_t money : {41900101, 41900102, 41900105, 49999999 /* has no row */}) {
        EXPECT_FALSE(items.AddItem(money, 7));
    }
    // False means that no item was made. Three of the four numbers each raised their own balance
    // by 7, and the one without a row changed nothing.
    EXPECT_THAT(hero().ItemData(), IsEmpty());
    EXPECT_EQ(player.ForverData.Gold(), 7);
    EXPECT_EQ(player.ForverData.Diamond(), 7);
    EXPECT_EQ(player.ForverData.LotteryMoney(), 7);
    EXPECT_TRUE(items.AddItem(41900104, 1));
}

TEST_F(Bag, ARecordThatIsAddedBecomesPartOfAStack) {
    items.AddItem(Herb, 4);
    const auto offer = hero().MakeRecord<ItemData>();
    offer->ItemID = Herb;
    offer->Num = 3;
    const std::string prefix = offer->gameDataStr;
    // The record is merged into the stack of 4, so the stack comes back and not the offer.
    EXPECT_EQ(items.AddItem(offer), hero().ItemData()[0]);
    EXPECT_THAT(Stacks(), ElementsAre(7));
    Restart();
    // A new record under the old prefix reads what is saved there. It must be 0, or the 3 herbs
    // would exist twice.
    EXPECT_EQ(engine::MakeShared<ItemData>(prefix)->Num(), 0);

    // Equipment and maps stay what they are.
    for (const int32_t id : {Ring, Map, Map}) {
        const auto item = hero().MakeRecord<ItemData>();
        item->ItemID = id;
        item->Num = 1;
        item->Pos = 5;
        EXPECT_EQ(items.AddItem(item), item);
        EXPECT_EQ(hero().ItemData().back(), item);
    }
    // Two maps remain two records, although their row would allow 999 in a stack.
    EXPECT_THAT(Stacks(Map), ElementsAre(1, 1));
    // The place of 5 that the record brought along is cleared in the bag.
    EXPECT_EQ(items.FindItem(Ring)->Pos(), 0);
}

TEST_F(Bag, ItemsAreTakenFromOneStackOrPaidFromAll) {
    enum Way { Cost, Pay };
    // Each case starts from what the one before left. Cost 5 fails on 2, 2 and 4, since no single
    // stack holds 5, though there are 8 in all. Pay 4 empties the first two stacks and leaves the
    // 1. A refused call takes nothing.
    const struct {
        Way way;
        int32_t number;
        bool done;
        std::vector<int32_t> left;
    } cases[] = {{Cost, 5, false, {2, 2, 4}}, {Cost, 3, true, {2, 2, 1}}, {Pay, 6, false, {2, 2, 1}},
                 {Pay, 4, true, {1}},         {Cost, 1, true, {}},        {Cost, 1, false, {}},
                 {Pay, 1, false, {}}};
    for (const int32_t number : {2, 2, 4}) {
        const auto stack = hero().MakeRecord<ItemData>();
        stack->ItemID = Herb;
        stack->Num = number;
        // The records go directly to the hero; through ItemManager, 2, 2 and 4 would join into one
        // stack of 8.
        hero().AddItem(stack, true);
    }
    for (const auto& each : cases) {
        EXPECT_EQ(each.way == Cost ? items.CostItem(Herb, each.number, true) : items.PayItem(Herb, each.number),
                  each.done);
        EXPECT_EQ(Stacks(), each.left) << "after " << each.number;
        Reload();
        EXPECT_EQ(Stacks(), each.left) << "after " << each.number << " and a restart";
    }
}

TEST_F(Bag, ALongerBillIsPaidAsAWhole) {
    items.AddItem(Herb, 5);
    items.AddItem(Soul, 5);
    const auto bill = [](const std::vector<IntList>& costs) {
        IntListList lists;
        for (const IntList& cost : costs) {
            lists.push_back({cost});
        }
        return lists;
    };
    EXPECT_FALSE(items.PayItems(bill({{Soul, 5}, {Herb, 6}})));
    // The same item stands twice on the bill. Each 3 alone could be paid from 5, but together they
    // are 6, so the sums have to be compared.
    EXPECT_FALSE(items.PayItems(bill({{Soul, 3}, {Soul, 3}})));
    EXPECT_EQ(items.GetItemNum(Soul), 5);
    // The empty entry costs nothing and must not spoil the bill.
    EXPECT_TRUE(items.PayItems(bill({{Soul, 5}, {Herb, 4}, {}})));
    EXPECT_EQ(items.GetItemNum(Soul), 0);
    EXPECT_EQ(items.GetItemNum(Herb), 1);
}

TEST_F(Bag, FullIsWhatTakesCells) {
    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", BagRune}, {"EffectType", eFuwenType::MaxBagNum}, {"EffectArg", 3}})});
    hero().AddActiveFuwen(BagRune);
    items.ExtraBagNum = -101;
    // The rune adds 3 and the extra number takes away 101, so the plain bag has 100 cells and 2
    // remain.
    EXPECT_EQ(items.GetMaxBagNum(), 2);
    items.AddItem(Soul, 1);
    items.AddItem(Herb, 1);
    // Souls take no cell, so only the herb counts and one cell is left. The map then takes it.
    EXPECT_FALSE(items.IsBagFull(Ring));
    items.AddItem(Map, 1);
    EXPECT_EQ(items.GetShowItemList().size(), 2);

    // With both cells taken, a herb still fits on its stack and souls and potions need no cell. A
    // second map does not join the first, so it finds the bag full.
    const std::pair<int32_t, bool> cases[] = {{0, true},        {Ring, true},      {Herb, false},
                                              {Soul, false},    {Potion, false},   {Map, true},
                                              {41900104, true}, {49999999, false}, {50000000, false}};
    for (const auto& [id, isFull] : cases) {
        EXPECT_EQ(items.IsBagFull(id), isFull) << id;
    }
    // The manager outlives this test, so the number goes back to 0.
    items.ExtraBagNum = 0;

    // What lies in no cell cannot be sold, so it has no price.
    EXPECT_EQ(items.SellPrice(items.AddItem(Potion, 1)), 0);
    // The map's base price is 100 and it sells for a fifth of that.
    EXPECT_EQ(items.SellPrice(items.AddItem(Map, 1)), 20);
}
