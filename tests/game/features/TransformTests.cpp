/*
 * Checks how three items become one new item for 100000 gold. The fixture fills the item, equip
 * and recipe tables and gives the player 1,000,000 gold. The tests put materials in the bag, pass
 * references to TransferItem or bare ids to MultiTransfer, then compare the error, the gold and
 * the bag. The managers and tables are global, so whatever one step leaves in the bag is there for
 * the next.
 */
#include "FeaturesTest.hpp"
#include "game/features/forge/TransformManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemTables.hpp"

using namespace game;
using Items = std::vector<engine::Ref<ItemData>>;

namespace {

constexpr int32_t Ring = 30400001;
constexpr int32_t Leaf = 49000001;
constexpr int32_t Root = 49000002;
constexpr int32_t Ash = 49000003;
constexpr int32_t Salt = 49000004;
constexpr int32_t Gold = 49000005;

class Transform : public FeaturesTest {
protected:
    using Error = TransformManager::Error;
    Transform() {
        std::vector<FileStreamElement> rows;
        // With a pile limit of 5, seven leaves need two stacks, which the test of repeated
        // transfers relies on.
        for (const int32_t id : {Leaf, Root, Ash, Salt, Gold}) {
            rows.push_back(Row<ItemHolder>({{"Key", id}, {"MaxPileNum", 5}}));
        }
        HolderManager::m_ItemHolder.Init(rows);
        HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", Ring}, {"EquipType", eEquipType::Ring}})});
        // In recipe 1 the second number of a pair is the quality of a ring; the other recipes name
        // item ids. Recipe 2 takes a leaf or a root in its first two slots but just a root in the
        // third. Recipe 3 has 0 as low and normal result, so even a draw of 0 brings ash.
        HolderManager::m_TransformHolder.Init(
            {Recipe(1, {{{3, 2}}, {{3, 2}}, {{3, 3}}, {{3, 5}}, {{3, 4}}, {{3, 3}}}),
             Recipe(2, {{{Leaf}, {Root}}, {{Leaf}, {Root}}, {{Root}}, {{Gold}}, {{Salt}}, {{Ash}}}),
             Recipe(3, {{{Leaf}}, {{Leaf}}, {{Leaf}}, {{0}}, {{0}}, {{Ash}}})});
        player.AddGold(1'000'000, false);
    }
    // The order is three material slots, then the low, normal and high result. The six entries are
    // read unchecked, so a caller must pass them all.
    static FileStreamElement Recipe(int32_t id, const std::vector<std::vector<IntList>>& lists) {
        return Row<TransformHolder>({{"Key", id},
                                     {"Materials1", lists[0]},
                                     {"Materials2", lists[1]},
                                     {"Materials3", lists[2]},
                                     {"GetLow", lists[3]},
                                     {"GetNormal", lists[4]},
                                     {"GetHigh", lists[5]}});
    }
    engine::Ref<ItemData> MakeRing(uint8_t quality) {
        const auto ring = items.CreateEquip(quality, Ring, 1);
        items.AddEquip(ring);
        return ring;
    }
    // This runs the real transfer: when nothing is missing, the materials and the gold are gone
    // afterwards.
    Error Missing(const Items& datas) { return transform.TransferItem(datas).errorCode; }

    ItemManager& items = ItemManager::GetInst();
    TransformManager& transform = TransformManager::GetInst();
};

} // namespace

TEST_F(Transform, LuckDecidesWhatComesOfAFittingRecipe) {
    // A product of 0 stands for no fitting recipe, which must cost nothing. With recipe 2 a draw
    // of 0 brings gold, 1 and 9 bring salt and 10 brings ash.
    const struct {
        std::vector<int32_t> materials;
        int32_t draw, product;
    } cases[] = {{{Leaf, Root, Root}, 0, Gold}, {{Leaf, Root, Root}, 1, Salt}, {{Root, Leaf, Root}, 9, Salt},
                 {{Leaf, Leaf, Root}, 10, Ash}, {{Leaf, Root, Leaf}, 0, 0},    {{Leaf, Leaf, Leaf}, 0, Ash},
                 {{Ash, Ash, Ash}, 0, 0}};
    for (const auto& each : cases) {
        Items datas;
        for (const int32_t id : each.materials) {
            datas.push_back(items.AddItem(id, 1)); // some are one stack
        }
        const int32_t gold = player.ForverData.Gold();
        EXPECT_EQ(TransformManager::Takes(datas), each.product != 0);
        DrawNext(each.draw, 100);
        const auto result = transform.TransferItem(datas);
        EXPECT_EQ(result.errorCode, each.product == 0 ? Error::NothingComesOfIt : Error::None);
        EXPECT_EQ(gold - player.ForverData.Gold(), each.product == 0 ? 0 : 100000);
        if (each.product != 0) {
            EXPECT_EQ(result.item->ItemID(), each.product);
            EXPECT_EQ(items.GetItemNum(Leaf) + items.GetItemNum(Root), 0);
        }
        // Loops over a copy, because RemoveItem changes the list that is being emptied.
        for (const auto& item : Items(hero().ItemData())) {
            items.RemoveItem(item, true, true);
        }
    }
}

TEST_F(Transform, ThreeRingsMakeOne) {
    const Items rings{MakeRing(2), MakeRing(2), MakeRing(3)};
    EXPECT_EQ(Missing({rings[2], rings[0], rings[1]}), Error::NothingComesOfIt) << "the recipe wants them in order";
    // The qualities 2, 2 and 3 would fit, but one ring cannot fill two slots.
    EXPECT_EQ(Missing({rings[0], rings[0], rings[2]}), Error::NotInBag);
    DrawNext(0, 100);
    EXPECT_EQ(transform.TransferItem(rings).item->Quality(), 5);
    Reload();
    ASSERT_EQ(hero().ItemData().size(), 1);
    EXPECT_EQ(hero().ItemData()[0]->Quality(), 5);
}

TEST_F(Transform, NothingIsTakenWhenSomethingIsMissing) {
    const auto leaves = items.AddItem(Leaf, 2);
    EXPECT_EQ(Missing({leaves, leaves}), Error::NotThree);
    EXPECT_EQ(Missing({leaves, leaves, leaves}), Error::NotInBag);
    items.AddItem(Leaf, 1);
    items.ExtraBagNum = -99;
    EXPECT_EQ(Missing({leaves, leaves, leaves}), Error::BagIsFull);
    items.ExtraBagNum = 0;
    // Leaves 99,999 gold, one short of the price. The single coin added below makes it exact, and
    // that the transfer then succeeds shows that the refused calls took no leaf.
    player.AddGold(-900'001, false);
    EXPECT_EQ(Missing({leaves, leaves, leaves}), Error::TooLittleGold);
    player.AddGold(1, false);
    EXPECT_EQ(Missing({leaves, leaves, leaves}), Error::None);
    EXPECT_EQ(player.ForverData.Gold(), 0);
    EXPECT_EQ(items.GetItemNum(Leaf), 0);
}

TEST_F(Transform, IsRepeatedWithWhateverStacksThereAre) {
    const auto leaves = items.AddItem(Leaf, 5);
    items.AddItem(Leaf, 2);
    // The count covers both stacks: 7 leaves make two transfers and leave one, while the stack
    // passed in holds 5 and would do for one.
    EXPECT_EQ(transform.CountTransfers({leaves, leaves, leaves}), 2);
    int times = 0;
    while (transform.MultiTransfer({Leaf, Leaf, Leaf}).errorCode == Error::None) {
        ++times;
    }
    EXPECT_EQ(times, 2);
    EXPECT_EQ(items.GetItemNum(Leaf), 1);
    EXPECT_EQ(items.GetItemNum(Ash), 2);
    items.AddItem(Leaf, 4);
    EXPECT_EQ(transform.MultiTransfer({Leaf, Leaf, Leaf, Leaf}).errorCode, Error::NotThree);
    EXPECT_NE(transform.MultiTransfer({Ring, Ring, Ring}).errorCode, Error::None);
}
