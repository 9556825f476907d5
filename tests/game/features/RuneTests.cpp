/*
 * Checks how runes are made from three coloured stones, what their effects add up to, how they are
 * cleared for diamonds and described, and how the shop draws stones. Active runes are ids in the
 * hero's FuwenList, stones are ordinary items and diamonds belong to the player, so most tests set
 * these and then ask FuwenManager. The fixture fills the item table with four stones, while rune
 * rows are set by each test that needs them, before the manager looks them up.
 */
#include "FeaturesTest.hpp"
#include "engine/base/Random.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"

using namespace game;
using namespace eFuwenType;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Stones: 4200RR0L is of quality R (1 red, 2 green, 3 blue).
constexpr int32_t Red = 42000101;
constexpr int32_t Red2 = 42000102;
constexpr int32_t Green = 42000201;
constexpr int32_t Blue = 42000304;

class Rune : public FeaturesTest {
protected:
    Rune() {
        HolderManager::m_ItemHolder.Init({Stone(Red, 1, 3), Stone(Red2, 1, 7), Stone(Green, 2, 3), Stone(Blue, 3, 3)});
    }
    // The last argument is the stone's chance in the shop; the shop test passes -1 for one that
    // must not be offered.
    static FileStreamElement Stone(int32_t id, int32_t quality, int32_t level, int32_t chance = 10000) {
        return Row<ItemHolder>({{"Key", id},
                                {"Sort", 5},
                                {"MaxPileNum", 99},
                                {"Quality", quality},
                                {"Level", level},
                                {"ExtraArg", chance}});
    }
    // Only the red stone can be varied; green and blue are the same for each rune.
    static FileStreamElement Fuwen(int32_t id, int32_t type, int32_t argument, int32_t red = Red) {
        return Row<FuwenHolder>({{"Key", id},
                                 {"EffectType", type},
                                 {"EffectArg", argument},
                                 {"RedItemID", red},
                                 {"GreenItemID", Green},
                                 {"BlueItemID", Blue}});
    }
    void Give(const std::vector<int32_t>& stones) {
        for (const int32_t stone : stones) {
            items.AddItem(stone, 1);
        }
    }

    FuwenManager& runes = FuwenManager::GetInst();
    ItemManager& items = ItemManager::GetInst();
};

} // namespace

TEST_F(Rune, EffectsOfAKindAddUpOrTheLastOneCounts) {
    // The list holds runes 3, 2, 1 and 99, so 20 comes before 10: kinds that add up give 30, those
    // where the last counts give 10, and the two switches give 1. Unknown kinds give 0. Rune 99
    // has no row and is skipped.
    const struct {
        int32_t type;
        int32_t expected; // of runes with 20 and then 10
    } cases[] = {{MaxBagNum, 30},
                 {SkilLevel, 30},
                 {ForverChallengeNum, 30},
                 {RenzuExtraDrop, 10},
                 {KuileiExtraDrop, 10},
                 {EquipMaxAttr, 10},
                 {SnowJoke, 1},
                 {RedMonster, 1},
                 {6, 0},
                 {7, 0},
                 {23, 0},
                 {0, 0},
                 {39, 0}};
    for (const auto& each : cases) {
        HolderManager::m_FuwenHolder.Init({Fuwen(1, each.type, 10), Fuwen(2, each.type, 20), Fuwen(3, MaxLevel, 5)});
        hero().FuwenList = {3, 2, 1, 99};
        EXPECT_EQ(runes.CheckFuwenEffect(each.type), each.expected) << each.type;
        EXPECT_EQ(runes.CheckFuwenEffect(MaxLevel), 5);
    }
}

TEST_F(Rune, ThreeStonesMakeOneAndComeBack) {
    // Runes 1 and 2 need the same stones. CheckActive names the first that is not active yet: 1
    // now, 2 once 1 is active.
    HolderManager::m_FuwenHolder.Init({Fuwen(1, MaxLevel, 5), Fuwen(2, MaxLevel, 7), Fuwen(3, MaxLevel, 9, Red2)});
    EXPECT_EQ(runes.CheckActive({Blue, Green, Red}), 1);
    EXPECT_EQ(runes.CheckActive({Blue, Green, Green}), 0);
    Give({Red, Green});
    // The blue stone is missing. The red and green ones must stay, as the later counts include
    // them.
    EXPECT_FALSE(runes.ActiveFuwen(1));
    Give({Blue, Red, Green, Blue});
    EXPECT_TRUE(runes.ActiveFuwen(1));
    EXPECT_FALSE(runes.ActiveFuwen(1)) << "its stones would be lost";
    EXPECT_FALSE(runes.ActiveFuwen(99));
    EXPECT_EQ(runes.CheckActive({Blue, Green, Red}), 2);
    EXPECT_EQ(items.GetItemNum(Red), 1);
    EXPECT_EQ(player.GetMaxLevel(), 105);

    EXPECT_EQ(runes.GetClearCost(1), 86);
    // One diamond short: the rune stays active and nothing is paid.
    player.ForverData.Diamond = 85;
    EXPECT_EQ(runes.ClearFuwen(1), FuwenManager::Clearing::TooFewDiamonds);
    player.ForverData.Diamond = 86;
    EXPECT_EQ(runes.ClearFuwen(2), FuwenManager::Clearing::NotActive);
    EXPECT_EQ(runes.ClearFuwen(99), FuwenManager::Clearing::NotActive);
    EXPECT_EQ(runes.ClearFuwen(1), FuwenManager::Clearing::Done);
    EXPECT_EQ(player.ForverData.Diamond(), 0);
    EXPECT_THAT(hero().FuwenList(), IsEmpty());
    // Clearing returns one stone of each colour, which makes two again as before the activation.
    for (const int32_t stone : {Red, Green, Blue}) {
        EXPECT_EQ(items.GetItemNum(stone), 2);
    }
}

TEST_F(Rune, TheScreenStepsThroughTheStonesOfAColour) {
    Give({Red2, Green, Red});
    const struct {
        uint8_t quality;
        // 0 means nothing is chosen yet and gives the first stone. Red comes before Red2 although
        // it was added later, the last one leads back to the first, a single stone leads to
        // itself, and a colour without stones gives 0.
        int32_t current, next;
    } cases[] = {{1, 0, Red}, {1, Red, Red2}, {1, Red2, Red}, {2, Green, Green}, {3, 0, 0}};
    for (const auto& each : cases) {
        EXPECT_EQ(runes.GetNextFuwen(each.quality, each.current), each.next);
    }
}

TEST_F(Rune, DescriptionsTellTheNumberInTheirOwnWay) {
    SetTexts({{Texts::FirstRune, "skills%s"},
              {5600003, "price%s"},
              {5600004, "errands%s"},
              {5600010, "humans"},
              {5600023, "reforging %s"},
              {5600035, "restarts +%s"}});
    const struct {
        // The texts decide little more than the place of the number; sign, spaces and percent
        // depend on the kind. Percentages are stored in hundredths: 150 becomes 1.5%, 1000 becomes
        // 10%. A kind without a text gives an empty string.
        int32_t type, argument;
        const char* text;
    } cases[] = {{SkilLevel, 2, "skills + 2"},           {LotteryMoneyCost, -3, "price - 3"},
                 {MissionExpAdd, 150, "errands + 1.5%"}, {MissionExpAdd, 1000, "errands + 10%"},
                 {RenzuExtraDrop, 7, "humans"},          {EquipRemakeCost, -1000, "reforging -10%"},
                 {ForverChallengeNum, 1, "restarts +1"}, {23, 1, ""}};
    for (const auto& each : cases) {
        HolderManager::m_FuwenHolder.Init({Fuwen(1, each.type, each.argument)});
        EXPECT_EQ(runes.GetFuwenDescribe(1), each.text) << each.type;
    }
}

TEST_F(Rune, TheShopDrawsThreeStones) {
    // Red2 with level 6 beats Red with 3. Stone 2 has level 7 but is never offered, and the better
    // green one has chance -1, so Green remains.
    HolderManager::m_ItemHolder.Init({Stone(1, 1, 2), Stone(2, 1, 7), Stone(Red, 1, 3), Stone(Red2, 1, 6),
                                      Stone(Green, 2, 3), Stone(42000202, 2, 6, -1)}); // blue ones are sold out
    player.ForverData.Diamond = 49;
    EXPECT_FALSE(runes.RefreshShop());
    EXPECT_EQ(player.ForverData.Diamond(), 49);

    bool hadThree = false;
    for (int i = 0; i < 100; ++i) {
        player.ForverData.Diamond = 50;
        // Loops over a copy, because RemoveItem changes the hero's own list.
        for (const auto& item : std::vector(hero().ItemData())) {
            items.RemoveItem(item, true, true);
        }
        const bool allEqual = runes.RefreshShop();
        EXPECT_EQ(player.ForverData.Diamond(), 0);
        for (const auto& offer : hero().FuwenShopData()) {
            EXPECT_TRUE(offer->ItemID() == Red2 || offer->ItemID() == Green) << "the best one that may be sold";
        }
        // Stones are won only if all offers are equal and there is at least one; blue draws yield
        // no offer, so the list can be short or empty.
        EXPECT_EQ(!hero().ItemData().empty(), allEqual && !hero().FuwenShopData().empty());
        if (hero().FuwenShopData().size() == 3 && allEqual) {
            hadThree = true;
            const int32_t stone = hero().ItemData()[0]->ItemID();
            EXPECT_EQ(items.GetItemNum(stone), 3);
            // The offers must survive saving and loading.
            Reload();
            EXPECT_EQ(hero().FuwenShopData().size(), 3);
            EXPECT_EQ(hero().FuwenShopData()[2]->ItemID(), stone);
        }
    }
    // Makes sure that the checks for three equal stones ran at least once.
    EXPECT_TRUE(hadThree);
}
