/*
 * Opens popup lists by tapping their button and checks which row a tap chooses, what closes the
 * list, and how it finds room on the screen. Tap positions follow from the geometry: the button is
 * 56 high, the rows begin 8 units beyond its edge, and a row is 56 high unless the list has to
 * squeeze them.
 */
#include "engine/ui/PopupList.hpp"

#include "tests/engine/ui/FingerTest.hpp"

using namespace engine;

namespace {

class PopupListTest : public FingerTest {
protected:
    PopupList& AddList(Vector2 place) {
        PictureBox& button = AddWidget<PictureBox>(*m_panel, place, 200, 56);
        button.FitCollider();
        PopupList& list = button.GetObject().Add<PopupList>();
        list.SetItems({"easy", "hard", "deadly"});
        list.SetFont(TestFont());
        list.onChange.Add(list, "test", [this] { m_told += PopupList::Current()->Value() + " "; });
        return list;
    }
    std::string m_told;
};

} // namespace

TEST_F(PopupListTest, AnItemIsChosenFromTheOpenList) {
    PopupList& list = AddList({0, 0});
    list.SetValue("easy");
    Tap({0, 0});
    EXPECT_TRUE(list.IsOpen());
    Tap({0, -28 - 8 - 56 - 28}); // the second row
    EXPECT_FALSE(list.IsOpen());
    EXPECT_EQ(list.Value(), "hard");
    // Setting the value from code is told as well, not just the choice by finger.
    EXPECT_EQ(m_told, "easy hard ");

    Tap({0, 0});
    Tap({0, 0});
    EXPECT_FALSE(list.IsOpen()) << "the button closes it again";
    Tap({0, 0});
    Tap({0, -30}); // its rim
    EXPECT_TRUE(list.IsOpen());
    Tap({400, 0});
    EXPECT_FALSE(list.IsOpen()) << "a tap elsewhere closes it";
    EXPECT_EQ(list.Value(), "hard");
    Tap({0, 0});
    EXPECT_TRUE(PopupList::CloseOpened()) << "so does the way back";
    EXPECT_FALSE(list.IsOpen() || PopupList::CloseOpened());
}

TEST_F(PopupListTest, OpensUpwardsAtTheLowerEdge) {
    PopupList& list = AddList({0, -300});
    // Downwards three rows would end at -300 - 28 - 8 - 168 = -504, below the screen's edge at
    // -384.
    Tap({0, -300});
    Tap({0, -300 + 28 + 8 + 28}); // the last row is the lowest
    EXPECT_EQ(list.Value(), "deadly");
}

TEST_F(PopupListTest, NoTapFallsBetweenRowsThatStandCloser) {
    PopupList& list = AddList({0, 0});
    list.SetItems({"1", "2", "3", "4", "5", "6", "7", "8", "9", "10", "11"});
    Tap({0, 0});
    // Eleven full rows need 616 units and do not fit, so they stand closer. This point is 31 below
    // the start of the list at -36; a first row with its full touch area would reach to -92 and
    // take the tap.
    Tap({0, -67}); // where the first row ends
    EXPECT_EQ(list.Value(), "2");
}
