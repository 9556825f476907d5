/*
 * Checks progress bars, sliders and scroll bars through their value, their foreground and the
 * fingers on them. AddBar builds the same track for the three kinds and sets the fields by name,
 * as data would; m_told then collects the values a bar announces. The last test ties a bar to a
 * scroll view and moves first one, then the other.
 */
#include "engine/ui/ProgressBar.hpp"

#include "engine/base/Data.hpp"
#include "engine/scene/Template.hpp"
#include "engine/ui/Grid.hpp"
#include "engine/ui/ScrollView.hpp"
#include "tests/engine/ui/FingerTest.hpp"

using namespace engine;

namespace {

class ProgressBarTest : public FingerTest {
protected:
    // 200 × 40 in the middle of the screen, with a foreground of the same length and a thumb.
    template <class T>
    T& AddBar(const char* direction, const char* type = "sliced") {
        // The track runs from x = -100 to 100, which the expected values below are worked out
        // from. The foreground hangs at its left end by a left pivot, so it grows to the right.
        PictureBox& track = AddWidget<PictureBox>(*m_panel, {0, 0}, 200, 40);
        track.FitCollider();
        Object& object = track.GetObject();
        Sprite& fill = AddObject("fill", object, {-100, 0}).Add<Sprite>();
        fill.SetPivot(Pivot::CenterLeft);
        fill.SetSize(200, 20);
        fill.SetType(std::string_view(type) == "filled" ? Sprite::Type::Filled : Sprite::Type::Sliced);
        AddObject("thumb", object);
        T& bar = object.Add<T>();
        Set(bar, "direction", Data(direction));
        Set(bar, "foreground", Data("fill"));
        if (std::is_same_v<T, Slider>) {
            Set(bar, "thumb", Data("thumb"));
        }
        // Cleared and connected after the fields are set, so that announcements made during the
        // setup do not count.
        m_told.clear();
        bar.onChange.Add(bar, "test", [this] { m_told.push_back(ProgressBar::Current()->Value()); });
        Pass(0.03f);
        return bar;
    }
    static void Set(Component& component, const char* name, const Data& value) {
        // References such as "fill" are looked up by name from the component's own object, so the
        // children must exist before the fields are read.
        FieldReader reader{&component.GetObject()};
        component.Kind().fields.Read(&component, name, value, reader);
        EXPECT_TRUE(reader.faults.empty()) << name;
    }
    std::vector<float> m_told;
};

} // namespace

TEST_F(ProgressBarTest, ForegroundShowsTheValue) {
    ProgressBar& bar = AddBar<ProgressBar>("left to right");
    bar.SetValue(0.25f);
    bar.SetValue(0.25f);
    EXPECT_EQ(bar.Foreground()->Width(), 50);
    bar.SetValue(-3);
    EXPECT_EQ(bar.Foreground()->Width(), 0);
    bar.SetValue(NAN);
    bar.SetValue(7);
    EXPECT_EQ(bar.Foreground()->Width(), 200);
    // Repeating 0.25 tells nothing, and neither does NAN, which leaves the value alone; -3 and 7
    // are brought to 0 and 1 before they are told.
    EXPECT_EQ(m_told, (std::vector<float>{0.25f, 0, 1}));

    ProgressBar& filled = AddBar<ProgressBar>("left to right", "filled");
    filled.SetValue(0.25f);
    EXPECT_EQ(filled.Foreground()->Width(), 200) << "it is cut off, not squeezed";
    EXPECT_EQ(static_cast<Sprite*>(filled.Foreground())->FillAmount(), 0.25f);
}

TEST_F(ProgressBarTest, FingersSetASlider) {
    Slider& slider = AddBar<Slider>("left to right");
    int finished = 0;
    slider.onDragFinished = [&] { ++finished; };
    Finger(true, {-50, 0});
    // (-50 + 100) / 200 = 0.25. Further right than the track, the value stays at 1.
    EXPECT_NEAR(slider.Value(), 0.25f, 0.001f);
    EXPECT_NEAR(slider.Thumb()->GetTransform().LocalPosition().x, -50, 0.1f);
    Finger(true, {400, 0});
    EXPECT_EQ(slider.Value(), 1);
    EXPECT_EQ(finished, 0);
    Finger(false, {400, 0});
    EXPECT_EQ(finished, 1);

    Set(slider, "direction", Data("right to left"));
    // Three steps are the values 0, 0.5 and 1. Counted from the right, -70 is 170 / 200 = 0.85 and
    // goes to 1, while 40 is 60 / 200 = 0.3 and goes to 0.5.
    Set(slider, "steps", Data(3));
    Tap({-70, 0});
    EXPECT_EQ(slider.Value(), 1) << "the nearest of three steps";
    Tap({40, 0});
    EXPECT_EQ(slider.Value(), 0.5f);
}

TEST_F(ProgressBarTest, ScrollBarAndListMoveEachOther) {
    ScrollBar& bar = AddBar<ScrollBar>("left to right");
    Object& object = AddPanel("view", m_panel->GetObject(), 1).GetObject();
    object.GetTransform().SetLocalPosition({0, 200, 0});
    object.Get<Panel>()->SetClipRegion({{0, 0}, {200, 100}});
    ScrollView& view = object.Add<ScrollView>();
    view.movement = ScrollView::Movement::Horizontal;
    // The view finds its bar by this name, so it has to be set before the field is read.
    bar.GetObject().SetName("bar");
    FieldReader reader{&m_panel->GetObject()};
    view.Kind().fields.Read(&view, "horizontal bar", Data("bar"), reader);
    EXPECT_TRUE(reader.faults.empty());
    Object& rows = AddObject("rows", object, {-50, 0});
    rows.Add<Grid>().cellWidth = 100;
    for (int i = 0; i < 8; ++i) {
        AddObject("row", rows).Add<PictureBox>().SetSize(100, 100);
    }
    // At scale 0 nothing has a size to measure; the bar must come out right once the scale is 1.
    for (const float scale : {0.0f, 1.0f}) { // screens grow out of the button that opens them
        m_panel->GetTransform().SetLocalScale(Vector3(scale));
        bar.Redraw();
        Pass(0.06f);
    }
    // The window shows 200 of 8 × 100 units, so the foreground is a quarter of the track, 50 long.
    EXPECT_NEAR(bar.BarSize(), 0.25f, 0.001f);
    EXPECT_EQ(bar.Foreground()->Width(), 50);

    view.SetScroll({0.5f, 0});
    Pass(0.03f);
    EXPECT_NEAR(bar.Value(), 0.5f, 0.001f);
    // 150 units of the track are free; half of them put the left end at -100 + 75 = -25.
    EXPECT_NEAR(bar.Foreground()->GetTransform().LocalPosition().x, -25, 0.1f);
    // The bar covers -25 to 25. Touching it at 20 must not make it jump; the distance between
    // finger and bar is kept, so 75 units further, at 95, the value is 1.
    Finger(true, {20, 0}); // near the right end of the bar, which stays in the hand
    EXPECT_NEAR(bar.Value(), 0.5f, 0.001f);
    Finger(true, {95, 0});
    Finger(false, {95, 0});
    EXPECT_NEAR(view.Scroll().x, 1, 0.001f);
    // 800 units of rows less the window of 200.
    EXPECT_NEAR(view.GetTransform().LocalPosition().x, -600, 0.5f);

    // Two rows of 100 just fill the window of 200.
    for (int i = 2; i < 8; ++i) {
        rows.Children()[static_cast<size_t>(i)]->SetActive(false);
    }
    rows.Get<Grid>()->Reposition();
    Pass(0.03f);
    EXPECT_FALSE(bar.GetObject().Active()) << "all is seen";
}
