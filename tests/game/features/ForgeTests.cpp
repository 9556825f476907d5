/*
 * Tests what ItemManager does to equipment and jewels: prices, holes, merging, reforging,
 * enchanting and splitting. The fixture writes small tables for pieces, materials and costs, and
 * Make puts a piece with known attributes straight into the bag. Each test then hands out gold and
 * materials, often just short of what is needed, and checks the result together with what was
 * taken. Several operations refuse when the gold equals the price exactly, while enchanting may
 * spend the last coin.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemTables.hpp"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr int32_t Hat = 30200001;
constexpr int32_t Shard = 30600001;
// Reforging consumes this one and splitting may give it as the extra, so its count matters in both
// tests.
constexpr int32_t Ore = 49000001;
constexpr int32_t Gem = 49000002;
constexpr int32_t Jewel = 44000001; // of quality 4
constexpr int32_t Dust = DEFINE::JEWEL_HECHENG_MATERIAL_ITEM_ID;

class Forge : public FeaturesTest {
protected:
    using Item = ItemManager::Item;

    Forge() {
        HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", Hat}, {"EquipType", eEquipType::Head}}),
                                           Row<EquipHolder>({{"Key", Shard}, {"EquipType", eEquipType::Hallows}})});
        std::vector<FileStreamElement> rows;
        for (const int32_t id : {Ore, Gem, DEFINE::EQUIP_FUMO_HEAD_ITEM_ID, DEFINE::EQUIP_STRENGTH_HOLE_ITEM_ID}) {
            rows.push_back(Row<ItemHolder>({{"Key", id}, {"MaxPileNum", 999}}));
        }
        rows.push_back(Row<ItemHolder>({{"Key", Jewel}, {"Quality", 4}, {"MaxPileNum", 999}}));
        rows.push_back(Row<ItemHolder>({{"Key", Jewel + 1}, {"Quality", 5}, {"MaxPileNum", 999}}));
        // Piles of 4 are smaller than the 5 that one merge of five jewels takes, so paying has to
        // reach across stacks.
        rows.push_back(Row<ItemHolder>({{"Key", Dust}, {"MaxPileNum", 4}}));
        HolderManager::m_ItemHolder.Init(rows);
        // At quality 5 a level 40 piece uses the row of level 30, with 3 ores to reforge and 7
        // gems from splitting, and a level 1 piece uses the row of level 1. Quality 1 has no row,
        // which the splitting test relies on.
        HolderManager::m_XilianHolder.Init({Costs(1, 5, 1, 2, 3), Costs(2, 5, 30, 3, 7), Costs(3, 5, 60, 4, 9),
                                            Costs(4, 4, 1, 1, 1), Costs(5, 3, 0, 1, 1)});
    }
    // ExtraOdds counts in ten-thousandths: 500 means that draws 0 to 499 bring the extra ore when
    // there is no luck.
    static FileStreamElement Costs(int32_t id, int32_t quality, int32_t level, int32_t ores, int32_t left) {
        return Row<XilianHolder>({{"Key", id},
                                  {"Quality", quality},
                                  {"Level", level},
                                  {"NeedItem", std::vector<IntList>{{Ore, ores}}},
                                  {"SplitItem", IntList{Gem, left}},
                                  {"ExtraOdds", 500},
                                  {"ExtraItems", std::vector<IntList>{{Ore, 1}}}});
    }
    Item Make(int32_t id, int32_t level, uint8_t quality, int32_t attributes = 4) {
        const Item equip = hero().MakeRecord<ItemData>();
        equip->ItemID = id;
        equip->Num = 1;
        equip->EquipLevel = level;
        equip->Quality = quality;
        // Every attribute starts at exactly 100, so a later value shows directly by what factor it
        // was changed.
        for (int32_t i = 0; i < attributes; ++i) {
            const auto attr = equip->MakeRecord<ItemAttr>();
            attr->Key = eEquipAttr::ATTR_LUCK;
            attr->Value = 100;
            equip->AddItemAttr(attr, true);
        }
        items.AddEquip(equip);
        return equip;
    }

    ItemManager& items = ItemManager::GetInst();
};

} // namespace

TEST_F(Forge, PricesGrowWithThePiece) {
    const Item hat = Make(Hat, 50, 5);
    const auto prices = [&] {
        return std::vector{items.GetHolePrice(hat), items.GetInlayPrice(hat), items.GetRemovePrice(hat),
                           items.GetFumoPrice(), items.GetChongzhuPrice(hat)};
    };
    // At level 50 these are 2000 per level for the hole, 1000 for inlay and removal, and 4000 for
    // reforging. The enchanting price takes no piece and does not depend on the level.
    EXPECT_THAT(prices(), ElementsAre(100000, 50000, 50000, 1000000, 200000));
    hat->ChongzhuNum = 1;
    EXPECT_EQ(items.GetChongzhuPrice(hat), 400000);
    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::EquipRemakeCost}, {"EffectArg", -2500}})});
    hero().AddActiveFuwen(1);
    EXPECT_EQ(items.GetChongzhuPrice(hat), 300000);
    Turn(eTarotEffectType::EquipStrengthPrice, 2, -50);
    // The two discounts multiply for reforging: 400000 less 25 percent is 300000, and half of that
    // is 150000. The other prices are simply halved, as the rune is for reforging alone.
    EXPECT_THAT(prices(), ElementsAre(50000, 25000, 25000, 500000, 150000));
    // 200000 times such a count would not fit into 32 bits, so the price has to stop at a ceiling,
    // here with both discounts still active.
    hat->ChongzhuNum = 100000;
    EXPECT_EQ(items.GetChongzhuPrice(hat), 100000000);
    // Tarot cards add up: -50 and -70 make -120 percent, and the price stops at 0 instead of
    // turning negative.
    Turn(eTarotEffectType::EquipStrengthPrice, 2, -70);
    EXPECT_THAT(prices(), ElementsAre(0, 0, 0, 0, 0));
}

TEST_F(Forge, AHoleTakesOneJewelAndGivesItBack) {
    const Item hat = Make(Hat, 10, 5);
    const Item jewels = items.AddItem(Jewel, 2);
    items.AddItem(DEFINE::EQUIP_STRENGTH_HOLE_ITEM_ID, 2);
    EXPECT_FALSE(items.MakeHole(hat)) << "no gold";
    // At level 10 the hole costs 20000, the inlay 10000 and the removal 10000. After the first
    // two, exactly 10000 is left, which is refused for the removal until one more coin arrives.
    player.AddGold(40'000, false);
    EXPECT_FALSE(items.InlayJewel(hat, jewels)) << "no hole";
    EXPECT_TRUE(items.MakeHole(hat));
    EXPECT_FALSE(items.MakeHole(hat)) << "one is enough";
    EXPECT_TRUE(items.InlayJewel(hat, jewels));
    EXPECT_FALSE(items.InlayJewel(hat, jewels)) << "it holds one";
    EXPECT_EQ(items.GetItemNum(Jewel), 1);
    EXPECT_FALSE(items.RemoveJewel(hat)) << "some gold has to be left";
    player.AddGold(1, false);
    EXPECT_TRUE(items.RemoveJewel(hat));
    EXPECT_EQ(items.GetItemNum(Jewel), 2);
    EXPECT_EQ(hat->JewelID(), 0);
    EXPECT_EQ(items.GetItemNum(DEFINE::EQUIP_STRENGTH_HOLE_ITEM_ID), 1);
    EXPECT_EQ(player.ForverData.Gold(), 1);
}

TEST_F(Forge, JewelsMergeMoreOftenTheMoreThereAre) {
    const std::pair<int32_t, int32_t> odds[] = {{0, 0}, {1, 5}, {2, 15}, {3, 23}, {4, 29}, {5, 35}, {6, 0}, {-1, 0}};
    for (const auto& [jewels, percent] : odds) {
        EXPECT_EQ(items.GetHechengOdds(jewels), percent) << jewels;
    }
    EXPECT_EQ(items.GetHechengPrice(items.AddItem(Jewel, 1)), 50000);
    EXPECT_EQ(items.GetHechengPrice(items.AddItem(Ore, 1)), 0);
    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::JewelOddsAdd}, {"EffectArg", 1050}})});
    // 1050 stands for 10.5 percentage points. Three jewels have 23, and the sum is reported as the
    // whole number 33.
    hero().AddActiveFuwen(1);
    EXPECT_EQ(items.GetHechengOdds(3), 33);
}

TEST_F(Forge, MergingTakesEverythingAndGivesABetterJewelWithLuck) {
    const Item jewels = items.AddItem(Jewel, 400);
    EXPECT_EQ(items.HechengJewel(jewels, 5), -1) << "no dust";
    for (int i = 0; i < 100; ++i) {
        items.AddItem(Dust, 4); // in many stacks
    }
    player.AddGold(250'000, false);
    EXPECT_EQ(items.HechengJewel(jewels, 5), -1) << "some gold has to be left";
    EXPECT_EQ(items.GetItemNum(Dust), 400);
    EXPECT_EQ(jewels->Num(), 400);

    player.AddGold(20'000'000, false);
    int32_t better = 0;
    // Each merge takes 5 jewels, 5 dust and 250000 gold whether it succeeds or not, so 79 merges
    // use 395 of 400 and leave a pile that the last check can still refer to.
    for (int i = 0; i < 79; ++i) {
        better += items.HechengJewel(jewels, 5) == Jewel + 1 ? 1 : 0;
    }
    // About 28 successes are expected with a deviation of about 4, so the bounds are more than
    // four deviations away.
    EXPECT_TRUE(better > 10 && better < 50) << better << " of 79, at 35 percent";
    EXPECT_EQ(items.GetItemNum(Jewel + 1), better);
    EXPECT_EQ(items.GetItemNum(Jewel), 5);
    EXPECT_EQ(items.GetItemNum(Dust), 5);
    EXPECT_EQ(player.ForverData.Gold(), 20'250'000 - 79 * 250'000);
    EXPECT_EQ(items.HechengJewel(jewels, 6), -1);
}

TEST_F(Forge, OneAttributeIsReforgedAndAlwaysTheSame) {
    const Item hat = Make(Hat, 40, 5);
    const auto attr = hat->GetItemAttr(1);
    items.AddItem(Ore, 5);
    // 4000 per level makes 160000 at level 40, exactly the gold given, and that is refused.
    player.AddGold(160000, false);
    EXPECT_FALSE(items.ChongzhuItem(hat, attr)) << "some gold has to be left";
    player.AddGold(1, false);
    EXPECT_TRUE(items.ChongzhuItem(hat, attr));
    EXPECT_EQ(player.ForverData.Gold(), 1);
    EXPECT_EQ(items.GetItemNum(Ore), 2);
    EXPECT_NE(attr->Value(), 100);

    player.AddGold(1000000, false);
    EXPECT_FALSE(items.ChongzhuItem(hat, attr)) << "a piece of this level takes 3 ores";
    EXPECT_EQ(player.ForverData.Gold(), 1000001);
    items.AddItem(Ore, 10);
    // The piece remembers the first reforged attribute by its gameDataStr, so another one is
    // refused although gold and ore suffice. The second reforging of the same attribute costs
    // double, 320000.
    EXPECT_FALSE(items.ChongzhuItem(hat, hat->GetItemAttr(0)));
    EXPECT_TRUE(items.ChongzhuItem(hat, attr));
    EXPECT_EQ(player.ForverData.Gold(), 1000001 - 320000);
    Reload();
    EXPECT_EQ(items.FindItem(Hat)->ChongzhuNum(), 2);
    EXPECT_EQ(items.FindItem(Hat)->ChongzhuStr(), attr->gameDataStr);

    hat->FumoNum = 1;
    EXPECT_FALSE(items.ChongzhuItem(hat, attr));
    const Item plain = Make(Hat, 40, 3); // has no row above level 0
    EXPECT_FALSE(items.ChongzhuItem(plain, plain->GetItemAttr(0)));
}

TEST_F(Forge, EnchantingRaisesAllAttributesTenTimes) {
    const Item hat = Make(Hat, 1, 5);
    EXPECT_EQ(items.FumoEquip({}), ItemManager::Enchanting::NoPiece);
    EXPECT_FALSE(ItemManager::IsWorkedOn(*hat));
    EXPECT_EQ(items.FumoEquip(Make(Shard, 1, 5)), ItemManager::Enchanting::NotThisType);
    // Neither material nor gold is there, and the material is reported. The checks therefore have
    // an order that callers see: piece, type, material, then gold.
    EXPECT_EQ(items.FumoEquip(hat), ItemManager::Enchanting::NoMaterial);
    items.AddItem(DEFINE::EQUIP_FUMO_HEAD_ITEM_ID, 12);
    EXPECT_EQ(items.FumoEquip(hat), ItemManager::Enchanting::TooLittleGold);
    player.AddGold(10'000'000, false);
    for (int i = 0; i < 10; ++i) {
        EXPECT_EQ(items.FumoEquip(hat), ItemManager::Enchanting::Done);
    }
    // Two materials are left but no gold, so the limit of ten must be checked before the gold.
    EXPECT_EQ(items.FumoEquip(hat), ItemManager::Enchanting::OftenEnough);
    EXPECT_EQ(player.ForverData.Gold(), 0);
    EXPECT_EQ(items.GetItemNum(DEFINE::EQUIP_FUMO_HEAD_ITEM_ID), 2);
    // Each time multiplies by 1.05, and 100 × 1.05^10 is 162.889.
    EXPECT_NEAR(hat->GetItemAttr(3)->Value(), 162.889, 0.001);
    EXPECT_TRUE(ItemManager::IsWorkedOn(*hat));
}

TEST_F(Forge, SplittingLeavesMaterialAndWithLuckMore) {
    const struct {
        int32_t luck, draw; // the luck adds up
        int32_t extra;
    } cases[] = {{0, 499, 1}, {0, 500, 0}, {100, 999, 1}, {0, 1000, 0}};
    // Luck carries over from case to case: the first two run with 0 and the last two with 100,
    // which moves the limit for the extra from 500 to 1000.
    for (const auto& each : cases) {
        GiveLuck(each.luck);
        const Item hat = Make(Hat, 40, 5);
        // Set directly before the split, since any other draw in between would use up the fixed
        // number.
        DrawNext(each.draw);
        EXPECT_TRUE(items.SplitEquip(hat, true));
        EXPECT_EQ(items.GetItemNum(Gem), 7);
        EXPECT_EQ(items.GetItemNum(Ore), each.extra) << each.draw;
        items.PayItem(Gem, 7);
        items.PayItem(Ore, each.extra);
    }
    const Item plain = Make(Hat, 40, 1);
    EXPECT_TRUE(items.SplitEquip(plain, true)); // nothing comes of it, so it stays
    EXPECT_FALSE(items.SplitEquip({}, true));
    EXPECT_THAT(hero().ItemData(), ElementsAre(plain));

    // Many at once: one award for each kind.
    GiveLuck(-100000);
    // Drops the awards of the single splits. The luck is now far below zero, so no extra ore can
    // add a second award line.
    Told();
    // 7 gems from level 40 and 3 from level 1 come as one award of 10. The plain piece yields
    // nothing and stays in the bag, which the count after the reload confirms.
    items.MultiSplit({Make(Hat, 40, 5), plain, Make(Hat, 1, 5)});
    EXPECT_THAT(Told(), ElementsAre(engine::Concat("Award: 10 of ", Gem, ", quality 0")));
    Reload();
    EXPECT_EQ(items.GetItemNum(Gem), 10);
    EXPECT_EQ(items.GetItemNum(Hat), 1);
}
