/*
 * Checks how a map item gets its random attributes and what the random events bring. Roll adds a
 * map of a chosen quality to the bag, where it is rolled at once, and AttrsOf gathers the result
 * by key. The drawn rows carry weights, and the rewards on the same map are worked out from their
 * sum. The events are run directly through RandomEvent, one table row at a time, and judged by
 * their last message and by what the player owns in the end.
 */
#include "FeaturesTest.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/Texts.hpp"

#include <set>

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int32_t Herb = 48000010;
constexpr int32_t Ring = 30400001;

class Maps : public FeaturesTest {
protected:
    using Item = ItemManager::Item;

    // The row "Key" of a group, or a reward that grows with the weight.
    static FileStreamElement Buff(int32_t id, int32_t group, int32_t minQuality, const IntList& args, int32_t weight) {
        // All rows have the same odds, so two of one group are equally likely. The weight is what
        // the row adds towards the rewards.
        return Row<MapBuffHolder>({{"Key", id},
                                   {"Group", group},
                                   {"MinQuality", minQuality},
                                   {"AttrArgs", args},
                                   {"AddWeights", weight},
                                   {"Odds", 5000},
                                   {"BuffOrDebuff", 2}});
    }
    static FileStreamElement Reward(int32_t id, int32_t type, int32_t weight) {
        return Row<MapBuffHolder>({{"Key", id}, {"BuffOrDebuff", 1}, {"AttrType", type}, {"NeedWeights", weight}});
    }
    Item Roll(int32_t quality) {
        // The quality belongs to the table row and not to the call, so the table is filled again
        // before each map is added.
        HolderManager::m_ItemHolder.Init(
            {Row<ItemHolder>({{"Key", 47000001}, {"Sort", 10}, {"Quality", quality}, {"MaxPileNum", 1}})});
        return items.AddItem(47000001, 1);
    }
    static std::map<int32_t, double> AttrsOf(const Item& map) {
        std::map<int32_t, double> attrs;
        for (int32_t i = 0; i < map->ItemAttrCount(); ++i) {
            // Values of the same key are summed, so a row drawn twice would show as one entry too
            // few.
            attrs[map->GetItemAttr(i)->Key()] += map->GetItemAttr(i)->Value();
        }
        return attrs;
    }

    ItemManager& items = ItemManager::GetInst();
};

} // namespace

TEST_F(Maps, ABetterMapCarriesMoreAndRewardsMore) {
    HolderManager::m_MapBuffHolder.Init({Buff(1, 1, 1, {7}, 100), Buff(2, 2, 1, {7}, 100), Buff(3, 3, 1, {7}, 100),
                                         Buff(4, 4, 1, {7}, 100), Buff(5, 5, 1, {7}, 100),
                                         Reward(201, eMapAttr::DropItemRate, 0),
                                         Reward(202, eMapAttr::DropItemNum, 150), Reward(203, eMapAttr::Luck, 1)});
    const struct {
        // Qualities 1 to 7 draw one row more than their number, up to one from each of the five
        // groups. Outside that range, at 0 and 8, nothing is drawn and the rate stays 0.
        int32_t quality;
        size_t drawn;
        // The rate is the sum of weights times the cube of the quality: quality 3 draws four rows
        // of 100, so 400 * 27. The number is how often 150 fits into the sum: 200 gives 1, 400
        // gives 2 and 500 gives 3.
        double rate, number;
    } cases[] = {{0, 0, 0, 0},        {1, 2, 200, 1},       {3, 4, 400 * 27, 2},
                 {4, 5, 500 * 64, 3}, {7, 5, 500 * 343, 3}, {8, 0, 0, 0}};
    for (const auto& each : cases) {
        const auto attrs = AttrsOf(Roll(each.quality));
        // Besides the drawn rows only rewards 201 and 202 are counted, so the luck reward must not
        // appear.
        EXPECT_EQ(attrs.size(), each.drawn + 1 + (each.number > 0)) << each.quality;
        EXPECT_EQ(attrs.at(201), each.rate) << each.quality;
        EXPECT_EQ(attrs.contains(202) ? attrs.at(202) : 0, each.number) << each.quality;
    }

    const Item map = Roll(4);
    // Five drawn rows and two rewards make seven. A second roll must neither add to them nor draw
    // anew.
    items.RandomMap(map); // it has been rolled
    EXPECT_EQ(map->ItemAttrCount(), 7);
    Reload();
    EXPECT_EQ(hero().ItemData().back()->ItemAttrCount(), 7);
}

TEST_F(Maps, OneOfAGroupIsDrawnByItsOdds) {
    HolderManager::m_MapBuffHolder.Init({Buff(1, 1, 1, {10, 20}, 50), Buff(2, 1, 1, {3}, 0), Buff(3, 2, 5, {3}, 0),
                                         Reward(201, eMapAttr::DropSoulRate, 0)});
    std::set<int32_t> keys;
    for (int i = 0; i < 100; ++i) {
        const auto attrs = AttrsOf(Roll(1));
        // Quality 1 could draw two rows, but only the first group has any for it, which leaves one
        // row and the reward.
        EXPECT_LE(attrs.size(), 2);
        EXPECT_FALSE(attrs.contains(3)) << "it asks for a better map";
        // The map is sorted by key, so the first entry is the drawn row, 1 or 2, and not the
        // reward 201.
        keys.insert(attrs.begin()->first);
        if (attrs.contains(1)) {
            EXPECT_TRUE(attrs.at(1) >= 10 && attrs.at(1) < 20);
            // A row with a range adds its weight in proportion to the value, measured against the
            // upper bound: 10 of 20 brings 25 of the 50.
            EXPECT_EQ(attrs.at(201), attrs.at(1) * 50 / 20);
        }
    }
    EXPECT_TRUE(keys.contains(1) && keys.contains(2));
}

TEST_F(Maps, EventsOfFate) {
    SetTexts({{Texts::FoundGold, "%s gold"},
              {Texts::FoundItems, "%s %s"},
              {Texts::FoundEquipment, "a %s"},
              {Texts::FoundDiamonds, "%s diamonds"},
              {Texts::StrangerHasCome, "a merchant"},
              {Texts::FoundTrail, "to %s"},
              {1, "herbs"},
              {2, "ring"},
              {3, "the cave"}});
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Herb}, {"Name", 1}, {"MaxPileNum", 99}}),
                                      Row<ItemHolder>({{"Key", 41900105}, {"Name", 1}})});
    std::vector<FileStreamElement> pieces;
    // One piece for each type from 2 to 6, all with the same name, so the message does not depend
    // on which type is drawn.
    for (int32_t type = 2; type <= 6; ++type) {
        pieces.push_back(Row<EquipHolder>({{"Key", Ring + type}, {"EquipType", type}, {"DropType", 4}, {"Name", 2}}));
    }
    HolderManager::m_EquipHolder.Init(pieces);
    HolderManager::m_TanxianHolder.Init({Row<TanxianHolder>({{"Key", 9}, {"Name", 3}, {"Num", 2}, {"Star", 1}})});
    int changes = 0;
    featuresPort.CHomeNpc.CreateHomeNpc = [&] { ++changes; };

    using namespace eRandomEventType;
    const struct {
        int32_t type;
        // Gold and diamonds take the least and the most in one list, items take the ids, the least
        // and the most in three. Equal bounds make the amount certain. An item event without
        // arguments gives nothing and tells nothing.
        std::vector<IntList> args;
        std::string told;
    } cases[] = {{GetGold, {{5, 5}}, "Message: 5 gold"},
                 {GetDiamond, {{6, 6}}, "Message: 6 diamonds"},
                 {RandomItem, {{Herb}, {3}, {3}}, "Message: 3 herbs"},
                 {RandomItem, {{41900105}, {3}, {3}}, "Message: 3 herbs"},
                 {RandomItem, {}, ""},
                 {GetEquip, {{5}}, "Message: a [F1C12E]ring[-]"},
                 {CallBusinessman, {}, "Message: a merchant"},
                 {eRandomEventType::Tanxian, {{9}}, "Message: to [FFFFFF]the cave[-]"},
                 {ProtectHpUp, {}, ""}};
    for (const auto& each : cases) {
        HolderManager::m_RandomEventHolder.Init(
            {Row<RandomEventHolder>({{"Key", 1}, {"EventType", each.type}, {"EventArgs", each.args}})});
        Told();
        items.RandomEvent(*HolderManager::m_RandomEventHolder.GetStaticInfo(1));
        const auto told = Told();
        // Only the last message counts, as others may be told before it.
        EXPECT_EQ(told.empty() ? "" : told.back(), each.told) << each.type;
    }
    EXPECT_EQ(player.ForverData.Gold(), 5);
    EXPECT_EQ(player.ForverData.Diamond(), 6);
    // Item 41900105 is not put in the bag but counted as coins for the wheel.
    EXPECT_EQ(player.ForverData.LotteryMoney(), 3);
    EXPECT_EQ(items.GetItemNum(Herb), 3);
    // The events after the equipment add nothing to the bag, so it is still the last item.
    EXPECT_EQ(hero().ItemData().back()->Quality(), 5);
    // Only the merchant has the people at home set up again, and he stays for an hour.
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(CTimerManager::GetInst().GetSecretShopLeftTime(), 3600);
    EXPECT_EQ(hero().GetTanxianData(9)->Times(), 2);
}
