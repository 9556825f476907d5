/*
 * Moves things between the bag and the depot and asks where a new thing would go. Store makes a
 * record in the bag and at once hands it to a place in the depot; GetOutItem takes the way back.
 * Places are numbered through all pages, 16 to a page, so page 1 begins at 16.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemTables.hpp"

using namespace game;

namespace {

constexpr int32_t Herb = 48000010;
constexpr int32_t Map = 47000001;
constexpr int32_t Ring = 30400001;

class Depot : public FeaturesTest {
protected:
    using Item = ItemManager::Item;

    Depot() {
        HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Herb}, {"MaxPileNum", 10}}),
                                          Row<ItemHolder>({{"Key", Map}, {"MaxPileNum", 1}, {"Sort", 10}})});
    }
    void Store(int32_t id, int32_t num, int32_t pos) {
        const Item item = hero().MakeRecord<ItemData>();
        item->ItemID = id;
        item->Num = num;
        // The record goes to the hero without joining a stack, so that GetInItem receives exactly
        // this one.
        hero().AddItem(item, true);
        items.GetInItem(item, pos);
    }
    int32_t NumAt(int32_t pos) const {
        const Item item = player.ForverData.GetDepotItem(pos);
        return item ? item->Num() : 0;
    }

    ItemManager& items = ItemManager::GetInst();
};

} // namespace

TEST_F(Depot, EveryThingFindsItsPlaceOnAPage) {
    Store(Ring, 1, 17);
    Store(Map, 1, 18);
    Store(Herb, 7, 20);
    // Page 1 holds a ring at 17, a map at 18 and 7 herbs at 20. Herbs go to their stack at 20,
    // while ring and map get the first empty place, 16. Numbers without a row get -1.
    const struct {
        int32_t page, id, pos;
    } cases[] = {{0, Herb, 0}, {1, Herb, 20}, {1, Ring, 16}, {1, Map, 16}, {1, 48000099, -1}, {1, 5, -1}};
    for (const auto& each : cases) {
        EXPECT_EQ(items.GetDepotEmptyPos(each.page, each.id), each.pos) << each.id;
    }
    // Places 32 to 47 are the whole of page 2.
    for (int32_t pos = 32; pos < 48; ++pos) {
        Store(Ring, 1, pos);
    }
    EXPECT_EQ(items.GetDepotEmptyPos(2, Herb), -1);
}

TEST_F(Depot, ThingsGoInAndOutAgain) {
    Store(Herb, 7, 20);
    // 7 + 9 = 16, more than the 10 that a stack in the bag may hold.
    Store(Herb, 9, 20); // stacks have no limit here
    Store(Ring, 1, 3);
    EXPECT_TRUE(hero().ItemData().empty());
    Reload();
    EXPECT_EQ(NumAt(20), 16);
    EXPECT_EQ(NumAt(3), 1);

    items.AddItem(Herb, 1);
    // An empty item must be passed over without harm to the rest.
    items.GetOutItem({});
    items.GetOutItem(player.ForverData.GetDepotItem(20));
    items.GetOutItem(player.ForverData.GetDepotItem(3));
    Reload();
    EXPECT_TRUE(player.ForverData.DepotList().empty());
    // The 16 from the depot and the 1 already in the bag.
    EXPECT_EQ(items.GetItemNum(Herb), 17);
    ASSERT_TRUE(items.FindItem(Ring));
    // Place 3 belonged to the depot; in the bag the ring has none.
    EXPECT_EQ(items.FindItem(Ring)->Pos(), 0);
}

TEST_F(Depot, WhatThePlayerHasLockedStaysLocked) {
    Store(Herb, 2, 0);
    const Item herbs = items.AddItem(Herb, 3);
    // Only the 3 herbs that join are locked, not the 2 already there; the lock has to pass to the
    // merged stack and come out with it.
    herbs->IsLocked = 1;
    items.GetInItem(herbs, 0);
    items.GetOutItem(player.ForverData.GetDepotItem(0));
    EXPECT_EQ(items.FindItem(Herb)->IsLocked(), 1);
}

TEST_F(Depot, PagesGetDearer) {
    // The price depends on the pages already owned. It stays at 1000 from the fourth step on.
    for (const int32_t price : {200, 500, 800, 1000, 1000}) {
        EXPECT_EQ(items.GetDepotPagePrice(), price);
        player.ForverData.DepotPage = static_cast<uint8_t>(player.ForverData.DepotPage() + 1);
    }
}
