/*
 * Drives a bag through a small screen whose layout and item table are written by the fixture.
 * Tests change the screen's list of things and call Refresh, after which the bag reads the list
 * again through its callback. What the player would see is read back from the cells as counts, and
 * selections and taps are collected as words in one string. OpenWith has to run before cells are
 * read or pressed, since it opens the screen and lets the layout settle.
 */
#include "engine/ui/ScrollView.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/bags/BaseBag.hpp"
#include "game/tables/ItemTables.hpp"
#include "tests/game/ui/KeyedScreenTest.hpp"

#include <gmock/gmock.h>

using namespace engine;
using namespace game;
using testing::ElementsAre;

namespace {

constexpr int32_t FirstItem = 44000001;

// The list and the string are declared before the bag, so they exist before its callbacks can be
// called and outlive it.
class BagScreen : public BaseMediator {
public:
    BagScreen() : BaseMediator("panel_test_bag") {}
    void UpdatePanel() override {
        BaseMediator::UpdatePanel();
        bag.UpdatePanel();
    }

    BaseBag::Items things;
    std::string heard;
    // The first callback gets the selected item, or null when the selection is lost, and writes
    // "one 3 " or "none ". The second hears a second quick tap and reads the item without a null
    // check.
    BaseBag bag{this, [this] { return things; },
                [this](const auto& item) { heard += item ? "one " + std::to_string(item->Num()) + " " : "none "; },
                [this](const auto& item) { heard += "two " + std::to_string(item->Num()) + " "; }};
};

// Each item says its count in its cell.
class BagTests : public KeyedScreenTest {
protected:
    BagTests() {
        HolderManager::m_PanelHolder.Init({PanelRow("panel_test_bag")});
        std::vector<FileStreamElement> rows;
        // Enough ids for the largest bag opened here, since OpenWith gives each thing the next id.
        for (int32_t i = 0; i < 1000; ++i) {
            rows.push_back(Row<ItemHolder>({{"Key", FirstItem + i}, {"m_icon", std::string("gem")}}));
        }
        HolderManager::m_ItemHolder.Init(rows);
        Player().MyAvatarData = MakeShared<AvatarData>();

        std::vector<std::string> keys; // live as long as the layout is being written
        for (const char* const kind :
             {"(Toggle)item", "(Sprite)itemcheckmark", "(Sprite)itemqualityfloor", "(Texture)itemqualitybg",
              "(Label)itemnumber", "(Sprite)newtips", "(Texture)jewel", "(Sprite)hole", "(Sprite)lock",
              "(Sprite)select", "(Sprite)itemcd"}) {
            for (int cell = 1; cell <= 4; ++cell) {
                keys.push_back(kind + std::to_string(cell));
            }
        }
        std::vector<const char*> names;
        // The pointers are taken once keys is full. Adding another string could move the earlier
        // ones and leave their pointers dangling.
        for (const std::string& key : keys) {
            names.push_back(key.c_str());
        }
        std::vector<Widget> row = Keyed(names);
        for (const char* const icon :
             {"(Texture)itemicon1", "(Texture)itemicon2", "(Texture)itemicon3", "(Texture)itemicon4"}) {
            row.push_back({"full", {}, {0, 0}, {{icon, {Part("PictureBox")}}}});
        }
        // One component is a whole row of four cells. The view below is 480 high and a row 118, so
        // a little over four rows fit in it at a time.
        WriteComponent(ItemComponent::Component, row);
        WritePanel(
            "panel_test_bag",
            {{"view",
              {Data::Map{{"kind", "Panel"}, {"clips", true}, {"region", Data::Map{{"size", Data::List{900, 480}}}}},
               Part("CUIScrollView")},
              {0, 0},
              {{"(DynamicComponent)packitem",
                {Data::Map{{"kind", "Grid"}, {"cell height", 118}, {"arrangement", "columns"}}},
                {0, 180}}}}});
    }
    // The avatar and the tables are shared by the whole program, so they are emptied for the next
    // test.
    ~BagTests() override {
        Player().MyAvatarData = nullptr;
        HolderManager::m_ItemHolder.Init({});
    }

    // The counter gives each thing its own identity, so two things with the same ItemID can still
    // be told apart.
    static BaseBag::Item Thing(int32_t id, int32_t num, int32_t quality = 0) {
        static int made = 0;
        const auto item = MakeShared<ItemData>("thing" + std::to_string(++made));
        item->ItemID = id;
        item->Num = num;
        item->Quality = static_cast<uint8_t>(quality);
        return item;
    }
    // The count is the position plus one, so a cell's number also tells which thing it shows. What
    // was heard while opening is dropped, and tests see just their own taps.
    void OpenWith(int count) {
        for (int i = 0; i < count; ++i) {
            screen.things.push_back(Thing(FirstItem + i, i + 1));
        }
        screen.Open();
        Turn(0.5f);
        screen.heard.clear();
    }

    // The counts in the cells of the rows, from the top; 0 for an empty one.
    std::vector<int> Shown() const {
        // Sorted by height with the greatest y first, which is the top row, because the order of
        // the list need not be that on the screen. Two rows at one height would count as one, so
        // the size of the result also shows that rows do not overlap.
        std::map<float, CPanel*, std::greater<>> rows;
        for (const auto& row : List().GetList()) {
            rows[row->LocalPosition().y] = row.Get();
        }
        std::vector<int> counts;
        for (const auto& [y, row] : rows) {
            for (const char cell : {'1', '2', '3', '4'}) {
                // A cell whose collider is off counts as empty whatever its label says, and
                // std::stoi is not given the label of such a cell.
                const bool isThere = row->Get<CCheckbox>(std::string("(Toggle)item") + cell)->EnalbeCollider();
                const std::string text = row->Get<CLabel>(std::string("(Label)itemnumber") + cell)->Text();
                counts.push_back(isThere ? std::stoi(text) : 0);
            }
        }
        return counts;
    }
    CDynamicComponent& List() const { return *screen.Panel()->Get<CDynamicComponent>("(DynamicComponent)packitem"); }

    BagScreen screen;
};

} // namespace

TEST_F(BagTests, ItemsStandBeforeEquipmentAndTheBestOfThatFirst) {
    HolderManager::m_EquipHolder.Init({Row<EquipHolder>({{"Key", 31000005}, {"UseLevel", 60}})});
    // Items come first, by id. Equipment follows by quality, 8 before 7 before 3. Among the sevens
    // 31000005 leads, as the one with a use level in the table, and the other two go by id
    // although they are given the other way round.
    BaseBag::Items things = {Thing(31000107, 1, 7), Thing(44000009, 1),    Thing(30000205, 1, 7), Thing(31000005, 1, 7),
                             Thing(30000999, 1, 3), Thing(31000001, 1, 8), Thing(44000002, 1)};
    std::ranges::stable_sort(things, BaseBag::CompareItem);
    std::vector<int32_t> ids;
    for (const auto& thing : things) {
        ids.push_back(thing->ItemID());
    }
    EXPECT_THAT(ids, ElementsAre(44000002, 44000009, 31000001, 31000005, 30000205, 31000107, 30000999));
    HolderManager::m_EquipHolder.Init({});
}

TEST_F(BagTests, ChangesLeaveTheRestInPlace) {
    OpenWith(6);
    screen.bag.SelectItem(screen.things[2]);
    screen.things[4]->Num = 50;
    screen.things.erase(screen.things.begin() + 1); // worn, and what was worn before comes back
    screen.things.push_back(Thing(FirstItem, 70));
    screen.bag.Refresh();
    // The things are now 1, 3, 4, 50, 6 and 70 in the list, but 70 takes the hole that 2 left and
    // the others keep their cells.
    std::vector<int> shown = Shown();
    shown.resize(8);
    EXPECT_THAT(shown, ElementsAre(1, 70, 3, 4, 50, 6, 0, 0));
    EXPECT_TRUE(screen.bag.IsSelected(screen.things[1]));

    screen.things.erase(screen.things.begin() + 1); // sold
    screen.bag.Refresh();
    // "one 3 " comes from the selection and "none " from the sale of that same thing. The first
    // Refresh added nothing, since the selected thing was still there.
    EXPECT_EQ(screen.heard, "one 3 none ");
    shown = Shown();
    shown.resize(4);
    EXPECT_THAT(shown, ElementsAre(1, 70, 0, 4));

    for (int i = 0; i < 20; ++i) { // more than there were places
        screen.things.push_back(Thing(FirstItem, 100 + i));
    }
    screen.bag.Refresh();
    shown = Shown();
    // Five things were left, so there are 25 now. The first new one fills the hole in the third
    // cell, and three of the 28 cells stay empty.
    EXPECT_EQ(shown[2], 100);
    EXPECT_EQ(std::ranges::count(shown, 0), 28 - 25);
}

TEST_F(BagTests, AThousandThingsNeedSevenRows) {
    OpenWith(1000);
    auto& view = *List().ElementObj()->GetAbove<CUIScrollView>();
    // 800 steps of 40 make 32000, more than the 29500 that 250 rows of 118 take, so the end of the
    // list is reached before the way back begins.
    for (const float step : {40.0f, -40.0f}) {
        for (int i = 0; i < 800; ++i) {
            view.MoveRelative({0, step, 0});
            if (i % 100 == 50) {
                const std::vector<int> shown = Shown();
                ASSERT_EQ(shown.size(), 28u);
                const float top = view.GetTransform().LocalPosition().y;
                // With the view at 2040, 17 full rows have passed the top, so the first cell may
                // show at most 17 * 4 + 1 = 69. A greater number would leave a gap above.
                EXPECT_LE(shown.front(),
                          static_cast<int>(std::max(top, 0.0f) / 118) * 4 + 1); // nothing is missing above
                for (size_t cell = 1; cell < shown.size(); ++cell) {
                    EXPECT_EQ(shown[cell], shown[cell - 1] + 1);
                }
            }
        }
    }
}

TEST_F(BagTests, ASecondQuickTapIsAnother) {
    OpenWith(2);
    // The second press makes a pair with the first and uses it up, so the third is a first tap
    // again. A press on another cell starts anew, and after 0.4 seconds a repeated press no longer
    // makes a pair.
    Press("(Toggle)item2");
    Press("(Toggle)item2");
    Press("(Toggle)item2");
    Press("(Toggle)item1");
    Turn(0.4f);
    Press("(Toggle)item1");
    EXPECT_EQ(screen.heard, "one 2 two 2 one 2 one 1 one 1 ");
    // Pressing a chosen cell again does not clear its check mark.
    EXPECT_TRUE(screen.Panel() && List().GetList()[0]->Get<CCheckbox>("(Toggle)item1")->IsChecked());
}
