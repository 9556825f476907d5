/*
 * Raises two monsters of the collection through seven grades with exactly the souls this costs,
 * one of them a boss. It follows the red point, which shows that a monster can be raised, and the
 * answers of QualityUp before, during and after. The second round runs on the state that the first
 * left behind.
 */
#include "FeaturesTest.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"

using namespace game;

TEST_F(FeaturesTest, SoulsRaiseAMonsterOfTheCollection) {
    constexpr int32_t Soul = 46000001;
    constexpr int32_t BossSoul = 46000002;
    CollectManager& collection = CollectManager::GetInst();
    ItemManager& items = ItemManager::GetInst();
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Soul}, {"MaxPileNum", 100}}),
                                      Row<ItemHolder>({{"Key", BossSoul}, {"MaxPileNum", 100}})});
    HolderManager::m_CollectHolder.Init(
        {Row<CollectHolder>({{"Key", 1}, {"Race", 3}, {"ItemID", Soul}}),
         Row<CollectHolder>({{"Key", 2}, {"Race", 4}, {"ItemID", BossSoul}, {"IsBoss", 1}})});
    // The boss costs a fifth of the other: 254 * 5 = 1270.
    const struct {
        int32_t id, souls; // for all grades together
    } monsters[] = {{1, 1270}, {2, 254}};
    for (const auto& [id, souls] : monsters) {
        const int32_t soul = HolderManager::m_CollectHolder.GetStaticInfo(id)->ItemID;
        EXPECT_EQ(collection.QualityUp(id), CollectManager::Raising::TooFewSouls);
        // A refused raise must not leave an entry behind.
        EXPECT_FALSE(hero().GetCollectData(id));
        // The souls come in portions of 90 with a stack limit of 100, so they lie in several
        // stacks and the price has to be gathered from them. 254 arrive as 90, 90 and 74.
        for (int32_t left = souls; left > 0; left -= 90) {
            items.AddItem(soul, std::min(left, 90));
        }
        // Race 0 asks about the whole collection; the other two calls ask about the monster's own
        // race and the one beside it.
        EXPECT_TRUE(collection.ShowRedPoint(0));
        EXPECT_TRUE(collection.ShowRedPoint(id == 1 ? 3 : 4));
        EXPECT_FALSE(collection.ShowRedPoint(id == 1 ? 4 : 3));
        for (int32_t grade = 1; grade <= 7; ++grade) {
            EXPECT_EQ(collection.QualityUp(id), CollectManager::Raising::Done);
            EXPECT_EQ(hero().GetCollectData(id)->Quality(), grade);
        }
        EXPECT_EQ(items.GetItemNum(soul), 0);
        EXPECT_EQ(collection.QualityUp(id), CollectManager::Raising::Highest);
        // More souls must not light the point again once the highest grade is reached.
        items.AddItem(soul, 99);
        EXPECT_FALSE(collection.ShowRedPoint(0));
    }
    EXPECT_EQ(collection.QualityUp(3), CollectManager::Raising::Unknown);
    Reload();
    EXPECT_EQ(hero().GetCollectData(2)->Quality(), 7);
}
