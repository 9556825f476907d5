/*
 * Checks a scrolling strip of reward cards: which rewards are visible as the view moves, and how
 * the cards are placed in depth. Show writes an item row and a text for each reward, opens the
 * screen and hands the items to the strip. It has to come first in a test, because Cards and View
 * read the open panel.
 */
#include "game/screens/shared/RewardStrip.hpp"
#include "game/tables/ItemTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

#include <gmock/gmock.h>

using namespace engine;
using namespace game;
using testing::ElementsAreArray;

namespace {

constexpr int32_t First = 40000001;

class StripScreen : public BaseMediator {
public:
    StripScreen() : BaseMediator("panel_ui_gift") {}
    RewardStrip rewards{this, "(DynamicComponent)grid"};
};

class RewardStripTest : public KeyedScreenTest {
protected:
    RewardStripTest() {
        HolderManager::m_PanelHolder.Init({PanelRow("panel_ui_gift"), PanelRow("panel_ui_itemtips")});
        // The window clips what lies outside 600 by 300, and this bounds how many cards the strip
        // shows at once.
        const Data window =
            Data::Map{{"kind", "Panel"}, {"clips", true}, {"region", Data::Map{{"size", Data::List{600, 300}}}}};
        WritePanel("panel_ui_gift", {{"window", {window}, {0, 0}, {{"(DynamicComponent)grid", {Part("Grid")}}}}});
        WriteComponent("component_battleresultitem", Keyed({"(Button)drag", "(Label)name", "(Label)count"}));
    }

    void Show(int count) {
        std::vector<FileStreamElement> rows;
        std::vector<int32_t> texts;
        RewardStrip::Items items;
        // Reward i gets the id First + i and the text i + 1, so the third one, 40000003, reads
        // "3".
        for (int i = 0; i < count; ++i) {
            texts.push_back(i + 1);
            rows.push_back(Row<ItemHolder>({{"Key", First + i}, {"Name", i + 1}, {"m_icon", std::string("coin")}}));
            items.push_back(MakeShared<ItemData>());
            items.back()->ItemID = First + i;
        }
        WriteTexts(texts);
        HolderManager::m_ItemHolder.Init(rows);
        m_screen.Open();
        // The screen gets time to open before the strip receives its items.
        Turn(0.3f);
        m_screen.rewards.Show(items);
        Turn(1); // they fan out
    }
    // From left to right.
    std::vector<std::string> Cards() const {
        // The map sorts the names by horizontal position. Two cards at the same place would fall
        // into one entry, so a stacked pair shows up as a missing name.
        std::map<float, std::string> names;
        for (const auto& card : m_screen.Panel()->Get<CDynamicComponent>("(DynamicComponent)grid")->GetList()) {
            names[card->LocalPosition().x] = card->Get<CLabel>("(Label)name")->Text();
        }
        std::vector<std::string> sorted;
        for (const auto& [place, name] : names) {
            sorted.push_back(name);
        }
        return sorted;
    }
    CUIScrollView& View() const { return *m_screen.Panelobj()->GetBelow<CUIScrollView>(); }

    StripScreen m_screen;
};

// Both ends are included: 5 to 9 gives five names.
std::vector<std::string> Numbers(int from, int to) {
    std::vector<std::string> numbers;
    for (int i = from; i <= to; ++i) {
        numbers.push_back(std::to_string(i));
    }
    return numbers;
}

} // namespace

TEST_F(RewardStripTest, EachRewardComesByOnce) {
    Show(9); // there is room for five cards
    EXPECT_THAT(Cards(), ElementsAreArray(Numbers(1, 5)));
    // This pulls the view 1600 units in small steps. Seeing 5 to 9 afterwards means that no reward
    // was skipped or shown twice at the end.
    for (int i = 0; i < 40; ++i) {
        View().MoveRelative({-40, 0, 0});
    }
    EXPECT_THAT(Cards(), ElementsAreArray(Numbers(5, 9)));
    // The way back is 2400 units, more than the 1600 before, so the strip has to stop at its first
    // card and not run past it.
    for (int i = 0; i < 60; ++i) {
        View().MoveRelative({40, 0, 0});
    }
    EXPECT_THAT(Cards(), ElementsAreArray(Numbers(1, 5)));
}

TEST_F(RewardStripTest, TheNearestCardFacesThePlayerAndStandsInFront) {
    Show(4);
    EXPECT_THAT(Cards(), ElementsAreArray(Numbers(1, 4)));
    View().MoveRelative({-175, 0, 0}); // the third one is in the middle now
    // The card with the greatest depth is drawn in front, so the search keeps the highest one
    // found so far.
    int deepest = 0;
    std::string front;
    for (const auto& card : m_screen.Panel()->Get<CDynamicComponent>("(DynamicComponent)grid")->GetList()) {
        if (card->Depth() > deepest) {
            deepest = card->Depth();
            front = card->Get<CLabel>("(Label)name")->Text();
            // After the move the middle of the view lies at x = 175 on the grid. A card there has
            // z = 0, and one 175 units to either side is set back by 200.
            EXPECT_NEAR(card->LocalPosition().z, std::abs(card->LocalPosition().x - 175) / 175 * 200, 0.1f);
        }
    }
    EXPECT_EQ(front, "3");
}
