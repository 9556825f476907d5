/*
 * Checks which tarot cards are dealt together, how turned cards change a value or a price, and how
 * cards of one group strengthen each other. A card's row may have several effects, and each
 * becomes a record of its own in the player's lasting data with the same card id. Records count
 * only once they are open, so tests either create them open or turn them by id and then ask
 * TarotManager for the sum.
 */
#include "FeaturesTest.hpp"
#include "game/features/growth/TarotManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

#include <set>

using namespace game;
using namespace eTarotEffectType;
using testing::IsEmpty;

namespace {

class Tarot : public FeaturesTest {
protected:
    // Effects and arguments belong together by index. An argument is usually a kind and a value;
    // for effect 29 it is the real effect, the kind and a bound for a random value.
    static FileStreamElement Card(int32_t id, int32_t group, const IntList& effects,
                                  const std::vector<IntList>& arguments) {
        return Row<TarotHolder>(
            {{"Key", id}, {"CardGroup", group}, {"EffectType", effects}, {"EffectArgs", arguments}});
    }

    TarotManager& tarot = TarotManager::GetInst();
};

} // namespace

TEST_F(Tarot, ThreeCardsAreDealtThatGoTogether) {
    // Group 5 may give only one card to a deal, group 100 several. With two cards in each, a deal
    // of three must be both of group 100 and one of the others.
    HolderManager::m_TarotHolder.Init({Card(1, 5, {Attack, Defence}, {{3, 50}, {2, 10}}),
                                       Card(2, 5, {GetGold}, {{2, 5}}), Card(3, 100, {29}, {{Dodge, 1, -20}}),
                                       Card(4, 100, {29}, {{Lucky, 3, 4}})});
    std::set<int32_t> seen;
    for (int i = 0; i < 50; ++i) {
        tarot.CreateTarot();
        // Card 1 brings two records, so the ids are gathered in a set to count cards and not
        // effects.
        std::set<int32_t> dealt;
        for (const auto& card : player.ForverData.TarotData()) {
            dealt.insert(card->TarotID());
            EXPECT_EQ(card->Multiple(), 1);
            const int32_t value = card->TarotValue();
            switch (card->TarotType()) {
            case Attack:
                EXPECT_EQ(value, 50);
                break;
            case Defence:
                EXPECT_EQ(card->TarotKey(), 2);
                EXPECT_EQ(value, 10);
                break;
            case Dodge:
                // The bound itself can be reached when it is negative, and zero cannot; for the
                // positive bound below it is the other way round.
                EXPECT_TRUE(value >= -20 && value < 0) << value;
                break;
            case Lucky:
                EXPECT_TRUE(value >= 0 && value < 4) << value;
                break;
            default:
                EXPECT_EQ(card->TarotType(), GetGold);
            }
        }
        EXPECT_EQ(dealt.size(), 3);
        EXPECT_NE(dealt.contains(1), dealt.contains(2));
        seen.merge(dealt);
        EXPECT_FALSE(tarot.IsAnyOpen());
    }
    EXPECT_EQ(seen.size(), 4);

    HolderManager::m_TarotHolder.Init({Card(1, 5, {Attack}, {{3, 50}}), Card(2, 5, {Attack}, {})});
    // Both rows are in group 5, so the deal ends with a single record.
    tarot.CreateTarot(); // there are no three
    EXPECT_EQ(player.ForverData.TarotData().size(), 1);
}

TEST_F(Tarot, TurnedCardsAddAmountsAndPercentages) {
    // The last arguments are the multiple and whether the card is open: -10 % twice is -20 %, or
    // -40 of 200. The second card is closed and does not count.
    Turn(ShopItemPrice, 2, -10, 2);
    Turn(ShopItemPrice, 2, 50, 1, false);
    EXPECT_TRUE(tarot.IsAnyOpen());
    EXPECT_EQ(tarot.GetTarotAttr(200, ShopItemPrice, false), -40);
    EXPECT_EQ(tarot.GetTarotAttr(200, ShopItemPrice, true), 0);
    Turn(ShopItemPrice, 3, 5, 3);
    Turn(ShopItemPrice, 1, 50, 1);
    // Kind 3 gives 5 * 3 = 15, and kind 1 is in hundredths, so 50 adds 0.5.
    EXPECT_EQ(tarot.GetTarotAttr(200, ShopItemPrice, true), 15.5);
    EXPECT_EQ(tarot.GetTarotAttr(200, LotteryPrice, true), 0);
    // The amount comes first and the percentage is taken from the result: 20 % of 216 is 43.2, and
    // the remaining 172.8 is rounded to 173.
    EXPECT_EQ(tarot.CorrectPrice(201, ShopItemPrice), 173); // 201 + 15 - 43.2
    EXPECT_EQ(tarot.CorrectPrice(201, LotteryPrice), 201);
}

TEST_F(Tarot, CardsOfASuitHelpEachOther) {
    HolderManager::m_TarotHolder.Init(
        {Card(1, 100, {}, {}), Card(2, 100, {}, {}), Card(3, 100, {}, {}), Card(4, 5, {}, {}), Card(5, 5, {}, {})});
    for (const int32_t id : {1, 1, 2, 3, 4, 5}) { // the first has two effects
        Turn(Attack, 3, 10, 1, false);
        // Turn() takes no card id, so it is written into the record that was just added.
        player.ForverData.TarotData().back()->TarotID = id;
    }
    // Attack is multiplied by the number of different open cards of group 100. Card 1 gives 2 *
    // 10, with card 3 it is 30 * 2 = 60, with card 2 it is 40 * 3 = 120. Cards 4 and 5 add a plain
    // 10 each, and id 9 turns nothing.
    const std::pair<int32_t, int32_t> cases[] = {{9, 0}, {1, 20}, {3, 60}, {2, 120}, {4, 130}, {5, 140}};
    for (const auto& [id, attack] : cases) {
        tarot.TurnCard(id);
        EXPECT_EQ(tarot.GetTarotAttr(0, Attack, true), attack) << "with card " << id;
    }
    // The character card is read without an update by the test, so TurnCard() has to bring it up
    // to date. 15 is the attack without any cards.
    EXPECT_EQ(player.CurrCharacterCard().GetAttr(EnumAttr::ATTR_ATTACK), 15 + 140);
}
