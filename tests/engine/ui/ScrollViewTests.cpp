/*
 * Drags, flicks and springs a scroll view frame by frame and checks where its content comes to
 * rest. AddView builds the window and its rows, Drag moves a finger over them, and Y() reads how
 * far the view has moved up. The view's object moves while its clip region is shifted against it,
 * so the window stays in place. ReusingList takes the view's movement hooks to test lists that
 * have fewer objects than data.
 */
#include "engine/ui/Grid.hpp"
#include "engine/ui/ScrollView.hpp"
#include "tests/engine/ui/FingerTest.hpp"

#include <gmock/gmock.h>

#include <algorithm>

using namespace engine;

namespace {

// Ten rows of data in a few objects, like the lists of the game: a row that has left the window comes back at the other
// end with the next data.
struct ReusingList : ScrollView {
    static constexpr float Pitch = 100;
    // 150 + 50: at this distance from the middle of the window a row has just left it.
    static constexpr float Edge = 200; // half the window and half a row
    static constexpr int DataCount = 10;
    std::vector<Object*> rows;
    int steps = 0;
    Vector3 sprung{0};

    // A row's place is its data: row n stands at y = -n × Pitch, so moving a row also gives it its
    // new number.
    static int DataOf(const Object& row) {
        return static_cast<int>(std::lround(-row.GetTransform().LocalPosition().y / Pitch));
    }
    // Needs at least one entry in rows before the first vertical move, since it reads front() and
    // back().
    void MoveRelative(Vector3 relative) override {
        ++steps;
        // At most one row changes ends in a step, so a step must stay shorter than a row;
        // otherwise several could leave at once and a gap would show.
        relative.y = std::clamp(relative.y, -50.0f, 50.0f);
        ScrollView::MoveRelative(relative);
        // The row moved in an earlier step is at the wrong end of the vector until it is sorted
        // again.
        std::ranges::sort(rows, std::less(), [](const Object* row) { return DataOf(*row); });
        // Height of the row's middle above the middle of the window; 100 is the place of the rows
        // object inside the view.
        const auto height = [&](const Object& row) {
            return row.GetTransform().LocalPosition().y + GetTransform().LocalPosition().y + 100;
        };
        // With the view at 100, row 0 is at height 200 and becomes row 5 at y = -500. At the last
        // data the row stays where it is.
        if (relative.y > 0 && height(*rows.front()) >= Edge && DataOf(*rows.back()) + 1 < DataCount) {
            rows.front()->GetTransform().SetLocalPosition(
                {0, -Pitch * static_cast<float>(DataOf(*rows.back()) + 1), 0});
        } else if (relative.y < 0 && height(*rows.back()) <= -Edge && DataOf(*rows.front()) > 0) {
            rows.back()->GetTransform().SetLocalPosition(
                {0, -Pitch * static_cast<float>(DataOf(*rows.front()) - 1), 0});
        }
    }
    // Records the movement of springs without passing it on, so that it can be told apart from the
    // steps of MoveRelative.
    void AdjustSpring(Vector3 relative) override { sprung += relative; }
    std::vector<int> Shown() const {
        std::vector<int> shown;
        std::ranges::transform(rows, std::back_inserter(shown), [](const Object* row) { return DataOf(*row); });
        std::ranges::sort(shown);
        return shown;
    }
};

// A window of 200 × 300 in the middle of the screen over rows that are 100 high.
class ScrollViewTest : public FingerTest {
protected:
    template <class T = ScrollView>
    T& AddView(int rows) {
        Object& object = AddPanel("view", m_panel->GetObject(), 1).GetObject();
        object.Get<Panel>()->SetClips(true);
        object.Get<Panel>()->SetClipRegion({{0, 0}, {200, 300}});
        T& view = object.Add<T>();
        m_view = &view;
        // At 100 the first row covers 50 to 150 and touches the window's upper edge.
        m_rows = &AddObject("rows", object, {0, 100});
        for (int i = 0; i < rows; ++i) {
            PictureBox& row = AddObject("row", *m_rows).Add<PictureBox>();
            row.SetSize(180, 100);
            row.FitCollider();
            row.GetObject().Add<DragScroll>();
        }
        Grid& grid = m_rows->Add<Grid>();
        grid.cellHeight = 100;
        grid.arrangement = Grid::Arrangement::Columns;
        Pass(0.03f);
        return view;
    }
    float Y() const { return m_view->GetTransform().LocalPosition().y; }
    // In steps of at most 40 units a frame.
    static void Drag(Vector2 from, Vector2 to, bool letGo = true) {
        Finger(true, from);
        // From (0, 0) to (0, -100) this gives three steps of 33.3; a drag without distance has
        // none.
        const float count = std::ceil(glm::distance(from, to) / 40);
        for (float i = 1; i <= count; ++i) {
            Finger(true, glm::mix(from, to, i / count));
        }
        if (letGo) {
            Finger(false, to);
        }
    }

    Ref<ScrollView> m_view;
    Ref<Object> m_rows;
};

} // namespace

TEST_F(ScrollViewTest, ContentFollowsTheFingerAndGlidesOn) {
    ScrollView& view = AddView(10);
    Drag({0, 0}, {30, 120}, false);
    EXPECT_NEAR(Y(), 120, 0.5f);
    EXPECT_EQ(view.GetTransform().LocalPosition().x, 0);
    // The clip region is relative to the view, so its centre and the view's position must cancel
    // out.
    const Vector2 window = view.GetPanel().FinalClipRegion().centre + Vector2(view.GetTransform().LocalPosition());
    EXPECT_NEAR(glm::length(window), 0, 0.01f) << "the window has moved";
    Finger(false, {30, 120});
    Pass(3);
    const float rest = Y();
    // Further than the finger went, but not beyond the end of the content at 10 × 100 - 300 = 700.
    EXPECT_GT(rest, 300);
    EXPECT_LT(rest, 700);
    Pass(1);
    EXPECT_EQ(Y(), rest);

    Drag({0, 0}, {0, 40}, false);
    Pass(0.5f); // the finger rests: nothing left to glide
    Finger(false, {0, 40});
    Pass(1);
    EXPECT_NEAR(Y(), rest + 40, 1);
}

TEST_F(ScrollViewTest, AFlickWithinOneSlowFrameScrolls) {
    AddView(10);
    Finger(true, {0, 0});
    const Vector2 middle = Vector2(Painter::Width(), Painter::Height()) / 2.0f;
    // Three reports without a frame between them: the whole way must count, not just what a frame
    // sees of it.
    for (const float height : {30.0f, 60.0f, 90.0f}) {
        Input::Pointer(0, true, middle + Vector2(0, height) * UiRoot::PixelsPerUnit());
    }
    Finger(false, {0, 90});
    EXPECT_GE(Y(), 90);
    Pass(3);
    EXPECT_GT(Y(), 200) << "and glides on";
}

TEST_F(ScrollViewTest, ContentComesBackToItsEnds) {
    ScrollView& view = AddView(5);
    int finished = 0;
    view.onDragFinished.Add(view, "test", [&] { ++finished; });
    Drag({0, 0}, {0, -100}, false);
    EXPECT_NEAR(Y(), -50, 1) << "half as far as the finger";
    Finger(false, {0, -100});
    EXPECT_EQ(finished, 1);
    Pass(1);
    EXPECT_NEAR(Y(), 0, 0.2f);
    for (int i = 0; i < 3; ++i) {
        Drag({0, -100}, {0, 100});
    }
    Pass(3);
    // Five rows less the window: 500 - 300 = 200, where Scroll is 1.
    EXPECT_NEAR(Y(), 200, 0.2f);
    EXPECT_EQ(view.Scroll(), Vector2(0, 1));

    view.ResetPosition();
    view.dragEffect = ScrollView::DragEffect::Momentum;
    Drag({0, 0}, {0, -100});
    Pass(1);
    EXPECT_NEAR(Y(), 0, 0.2f) << "this one does not give way";
}

TEST_F(ScrollViewTest, ShortContentStaysAtItsBeginning) {
    ScrollView& view = AddView(2);
    Drag({0, 0}, {0, 80});
    EXPECT_GT(Y(), 20);
    Pass(1);
    EXPECT_NEAR(Y(), 0, 0.2f);
    // Two rows take 200 of the 300 units, so there is nothing to scroll and neither finger nor
    // wheel may move the view.
    view.dragOnlyWhenNeeded = true;
    Drag({0, 0}, {0, 80}, false);
    EXPECT_NEAR(Y(), 0, 0.2f);
    EXPECT_FALSE(view.Wheel(-1));
}

TEST_F(ScrollViewTest, ListsReuseTheirRows) {
    ReusingList& list = AddView<ReusingList>(5);
    // Filled before the first drag, because MoveRelative works on these rows.
    for (const auto& row : m_rows->Children()) {
        list.rows.push_back(row.get());
    }
    for (int i = 0; i < 5; ++i) {
        Drag({0, -120}, {0, 120});
        Pass(1);
    }
    EXPECT_THAT(list.Shown(), testing::ElementsAre(5, 6, 7, 8, 9));
    // The view ends at 10 × 100 - 300 = 700, although just five rows exist.
    EXPECT_NEAR(Y(), 700, 0.2f) << "the last row stands at the lower edge";
    for (int i = 0; i < 5; ++i) {
        Drag({0, 120}, {0, -120});
        Pass(1);
    }
    EXPECT_THAT(list.Shown(), testing::ElementsAre(0, 1, 2, 3, 4));
    EXPECT_NEAR(Y(), 0, 0.2f);
}

TEST_F(ScrollViewTest, SpringsTellTheirOwnHookAndGoOnWhileDisabled) {
    // rows stays empty in this test, which holds because MoveRelative is not to be called; steps
    // shows that it was not.
    ReusingList& list = AddView<ReusingList>(5);
    list.SpringTo({0, 150, 0}, 1000);
    list.SetEnabled(false);
    // At strength 1000 two frames are enough to arrive exactly.
    Pass(0.06f);
    EXPECT_EQ(Y(), 150);
    EXPECT_EQ(list.sprung, Vector3(0, 150, 0));
    EXPECT_EQ(list.steps, 0);
    Drag({0, 0}, {0, 80});
    EXPECT_EQ(Y(), 150) << "fingers cannot move it";
    list.SpringTo({0, 0, 0});
    Pass(0.06f);
    list.StopSpring();
    EXPECT_FALSE(list.Springing());
    const float stopped = Y();
    Pass(0.5f);
    EXPECT_EQ(Y(), stopped);
    EXPECT_GT(stopped, 0);
}

TEST_F(ScrollViewTest, CatchingAMovingListIsNoClick) {
    struct Ear : Component, TouchListener {
        int clicks = 0;
        void OnClick() override { ++clicks; }
    };
    ScrollView& view = AddView(10);
    Ear& ear = m_rows->Children()[2]->Add<Ear>();
    view.SpringTo({0, 100, 0}, 3);
    Pass(0.06f);
    // Row 2 covers this point as soon as the view has moved up a little. The first tap stops the
    // spring instead of clicking, so the view is still below 50 a second later and the next tap
    // clicks.
    Tap({0, -50});
    EXPECT_EQ(ear.clicks, 0);
    Pass(1);
    EXPECT_LT(Y(), 50);
    Tap({0, -50});
    EXPECT_EQ(ear.clicks, 1);

    view.SetCurrentMomentum({0, 300, 0});
    Tap({0, -50});
    EXPECT_EQ(ear.clicks, 1);
    view.SetCurrentMomentum({0, 90, 0}); // it crawls: nobody sees that it is not there yet
    Tap({0, -50});
    EXPECT_EQ(ear.clicks, 2);
}

TEST_F(ScrollViewTest, TheNearestChildComesToTheMiddle) {
    AddView(10);
    CenterOnChild& center = m_rows->Add<CenterOnChild>();
    Pass(1);
    // At rest the rows stand at 100, 0 and -100, so the second one is in the middle.
    EXPECT_EQ(center.Centered(), m_rows->Children()[1].get());
    Drag({0, 0}, {0, 60}, false);
    // The finger rests before it lets go, so that no momentum has a say in which row is nearest.
    Pass(0.5f);
    Finger(false, {0, 60});
    Pass(2);
    // After 60 units row 1 is at 60 and row 2 at -40, so row 2 is nearer and the view goes on to
    // 100.
    EXPECT_EQ(center.Centered(), m_rows->Children()[2].get());
    EXPECT_NEAR(Y(), 100, 0.2f);
    center.CenterOn(*m_rows->Children()[0]);
    Pass(2);
    // Centring goes past the usual beginning at 0, because row 0 stands 100 above the middle.
    EXPECT_NEAR(Y(), -100, 0.2f);
}
