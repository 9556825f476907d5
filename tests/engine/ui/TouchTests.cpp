/*
 * Checks which object a finger reaches and what that object hears from press to release. Finger()
 * runs one frame of 0.1 s: it sets the pointer, lets the touches be handled and returns what the
 * ears wrote down during that frame. Places are given in units from the middle of the screen and
 * turned into pixels by Pixel(). The later tests are about time, so the 0.1 s of each call is part
 * of what they check, and extra calls or advances would change their results.
 */
#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/Button.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/PictureBox.hpp"
#include "engine/ui/Touch.hpp"
#include "tests/engine/ui/WidgetTest.hpp"

using namespace engine;

namespace {

// Writes down what its object hears.
struct Ear : Component, TouchListener {
    std::string* heard = nullptr;
    void Hear(const char* what) { *heard += GetObject().Name() + ":" + what + " "; }
    void OnPress(bool down) override { Hear(down ? "down" : "up"); }
    void OnClick() override { Hear("click"); }
    void OnDragStart() override { Hear("start"); }
    void OnDrag(Vector2) override { Hear("drag"); }
    void OnDragEnd() override { Hear("end"); }
    void OnDrop(Object& dragged) override { Hear(dragged.Name().c_str()); }
};

// Sells only on clicks that are not marked as the second of two quick ones.
struct Ware : Component, TouchListener {
    int sold = 0;
    void OnClick() override { sold += Touch::Again() ? 0 : 1; }
};

class TouchTests : public WidgetTest {
protected:
    TouchTests() {
        // The input state is global and outlives a test, so it is cleared before and after.
        Input::Reset();
        m_camera->Add<EventCamera>();
    }
    ~TouchTests() override { Input::Reset(); }

    Sprite& AddTouchable(const char* name, Panel& panel, Vector2 place, int size, int depth = 0) {
        Sprite& sprite = AddWidget<Sprite>(panel, place, size, size, depth);
        sprite.GetObject().SetName(name);
        // The collider takes its size from the widget, which AddWidget has already set.
        sprite.FitCollider();
        sprite.GetObject().Add<Ear>().heard = &m_heard;
        return sprite;
    }
    // In units from the middle of the screen.
    static Vector2 Pixel(Vector2 point) {
        // At 1366 × 768 a unit is one pixel, so {0, 200} becomes {683, 584}.
        return point * UiRoot::PixelsPerUnit() + Vector2(Painter::Width(), Painter::Height()) / 2.0f;
    }
    static std::string Under(Vector2 point) {
        const Object* const object = EventCamera::Under(Pixel(point)).object;
        return object ? object->Name() : "";
    }
    std::string Finger(bool down, Vector2 point) {
        m_heard.clear();
        Input::Pointer(0, down, Pixel(point));
        // The pointer is set before the frame begins and the clock moves before the touches are
        // handled, so they see the new place at the new time.
        Input::BeginFrame();
        Clock::Advance(0.1f);
        WidgetWork::HandleTouches();
        SceneWork::Update();
        return m_heard;
    }
    std::string m_heard;
};

} // namespace

TEST_F(TouchTests, TheFrontMostAreaWinsAndHidesWhatLiesBelow) {
    Panel& screen = AddPanel("screen", *m_camera, 10);
    BoxCollider& whole = screen.GetObject().Add<BoxCollider>();
    whole.SetSize({2000, 2000, 0});
    // Depth 99 does not help it: the depth of the panel, 10 against 0, counts before that of the
    // widget.
    AddTouchable("low", *m_panel, {0, 0}, 400, 99);
    EXPECT_EQ(Under({0, 0}), "screen"); // hides the older screen

    Panel& inner = AddPanel("inner", screen.GetObject(), 11);
    AddTouchable("button", screen, {0, 0}, 100, -5);
    // The row covers 30 to 130 and the button -50 to 50, so both lie at 40. The row wins there
    // because its panel is 11 and the button's is 10.
    AddTouchable("row", inner, {80, 0}, 100);
    EXPECT_EQ(Under({0, 0}), "button"); // the full-screen area loses against all of its own screen
    EXPECT_EQ(Under({40, 0}), "row");
    EXPECT_EQ(Under({0, 200}), "screen");
    Object& tab = AddObject("tab", screen.GetObject(), {0, -200});
    tab.Add<BoxCollider>().SetSize({50, 50, 0});
    AddObject("picture", tab).Add<PictureBox>().SetDepth(-1000); // lowest of the screen
    EXPECT_EQ(Under({0, -200}), "tab");
    Object& area = AddObject("area", screen.GetObject(), {0, 300});
    area.Add<BoxCollider>().SetSize({50, 50, 0});
    EXPECT_EQ(Under({0, 300}), "area"); // with nothing to see, too
    inner.SetClips(true);
    // The region leaves 40 outside, so the row's collider no longer counts there and the button is
    // next.
    inner.SetClipRegion({{100, 0}, {60, 60}});
    EXPECT_EQ(Under({40, 0}), "button"); // what is cut off cannot be touched

    // A higher camera comes first; a locked one is not there.
    Object& root = Object::Make("second");
    root.SetLayer(24);
    root.Add<UiRoot>();
    Object& camera = AddCamera(root, 20).GetObject();
    EventCamera& events = camera.Add<EventCamera>();
    Object& top = Object::Make("top", &camera);
    top.SetParent(&camera, Object::Keep::LocalPose);
    top.SetLayer(24);
    top.Add<BoxCollider>().SetSize({100, 100, 0});
    EXPECT_EQ(Under({0, 0}), "top");
    // Find() gives the object's place in pixels, or nothing if it cannot be reached: low is
    // covered at its middle.
    EXPECT_EQ(EventCamera::Find("top"), Pixel({0, 0}));
    EXPECT_FALSE(EventCamera::Find("low"));
    // A path names objects above the one sought and may leave some out: the camera object stands
    // between second and top.
    EXPECT_TRUE(EventCamera::Find("second/top"));
    EXPECT_FALSE(EventCamera::Find("screen/top"));
    // Without layers this camera finds nothing, and the touch goes on to the lower one.
    events.layers = 0;
    EXPECT_EQ(Under({0, 0}), "button");
}

TEST_F(TouchTests, AClickIsAPressAndAReleaseOnTheSameObject) {
    Sprite& button = AddTouchable("a", *m_panel, {0, 0}, 100);
    AddTouchable("b", *m_panel, {200, 0}, 100);
    struct Step {
        bool down;
        Vector2 point;
        const char* heard;
    };
    // a covers -50 to 50 and b 150 to 250. Five units are still a tap, 30 are a drag, and from
    // then on a hears the drag even above b. On release b is told of the drop between a's up and
    // end. From 45 to 52 is too short for a drag but ends outside a, so there is no click.
    const Step steps[] = {
        {true, {0, 0}, "a:down "},
        {true, {5, 0}, ""}, // not far enough
        {false, {5, 0}, "a:up a:click "},
        {true, {0, 0}, "a:down "},
        {true, {30, 0}, "a:start a:drag "},
        {true, {200, 0}, "a:drag "},
        {false, {200, 0}, "a:up b:a a:end "},
        {true, {45, 0}, "a:down "},
        {false, {52, 0}, "a:up "}, // let go beside it
        {true, {400, 300}, ""},
        {false, {0, 0}, ""},
    };
    for (const Step& step : steps) {
        EXPECT_EQ(Finger(step.down, step.point), step.heard) << step.point.x;
    }

    Finger(true, {0, 0});
    // The touch exists only while the finger is down, so it has to be changed between press and
    // release.
    Touch::Find(0)->mayClick = false;
    EXPECT_EQ(Finger(false, {0, 0}), "a:up ");

    // A button out of use takes the press, hides what lies below it and gives nobody a click.
    Button& control = button.GetObject().Add<Button>();
    control.SetEnabled(false);
    EXPECT_EQ(button.GetColor(), control.StateColor(Button::State::Disabled));
    Finger(true, {0, 0});
    EXPECT_EQ(Finger(false, {0, 0}), "a:up ");
    control.SetEnabled(true);
    Finger(true, {0, 0});
    EXPECT_EQ(control.GetState(), Button::State::Pressed);
    EXPECT_EQ(Finger(false, {0, 0}), "a:up a:click ");

    // What others coloured stays so.
    const Color brass(1, 0.8f, 0.4f, 1);
    button.SetColor(brass);
    Finger(true, {0, 0});
    Finger(true, {0, 0}); // time enough for another colour
    EXPECT_EQ(button.GetColor(), brass);
    Finger(false, {0, 0});

    // Gone while the finger is down.
    Finger(true, {0, 0});
    // The button and its control are gone from here on, which is why this comes last.
    button.GetObject().DestroyNow();
    EXPECT_EQ(Finger(false, {0, 0}), "");
}

TEST_F(TouchTests, WhatFliesInHearsATapAlsoWhenItHasMovedOn) {
    Sprite& button = AddTouchable("button", *m_panel, {0, 0}, 100);
    AddTouchable("other", *m_panel, {300, 0}, 100);
    Finger(true, {0, 0});
    // The finger stays and the button leaves, now covering 150 to 250 in height. The click still
    // counts, unlike one where the finger itself slid off.
    button.GetTransform().SetLocalPosition({0, 200, 0});
    EXPECT_EQ(Finger(false, {0, 0}), "button:up button:click ");
    // Puts the next press well apart from the last tap, so only the covering can take the click
    // away.
    Clock::Advance(1);
    Finger(true, {0, 200});
    AddTouchable("question", *m_panel, {0, 200}, 400, 9); // covers it
    EXPECT_EQ(Finger(false, {0, 200}), "button:up ");
}

TEST_F(TouchTests, TheSecondOfTwoQuickTapsReachesNothingElse) {
    Sprite& above = AddTouchable("above", *m_panel, {0, 0}, 200, 1);
    AddTouchable("below", *m_panel, {0, 0}, 200);
    AddTouchable("aside", *m_panel, {300, 0}, 200);
    // One tap takes 0.2 s on the clock.
    const auto tap = [&](Vector2 point) {
        const std::string down = Finger(true, point);
        return down + Finger(false, point);
    };
    EXPECT_EQ(tap({0, 0}), "above:down above:up above:click ");
    EXPECT_EQ(tap({9, 0}), "above:down above:up above:click "); // as often as he likes
    above.GetObject().SetActive(false);
    // Something else was clicked here a moment ago, so a tap would not count, while at 300 it
    // would.
    EXPECT_FALSE(Touch::MayTap(Pixel({0, 0})));
    EXPECT_EQ(tap({0, 9}), "below:down below:up ");
    EXPECT_EQ(tap({0, 0}), "below:down below:up ");
    EXPECT_TRUE(Touch::MayTap(Pixel({300, 0})));
    EXPECT_EQ(tap({300, 0}), "aside:down aside:up aside:click ");
    EXPECT_EQ(tap({0, 0}), "below:down below:up below:click "); // he has been elsewhere
    EXPECT_EQ(tap({0, -300}), "");                              // nothing is there yet
    AddTouchable("late", *m_panel, {0, -300}, 200);
    for (int i = 0; i < 3; ++i) { // whoever hammers on the sword as the fight ends does not fight again
        // Pressed 0.1, 0.5 and 0.9 s after the object appeared, it hears no click; the press after
        // the loop comes at 1.3 s. The tap on the empty place counts as the first of the row.
        EXPECT_EQ(tap({0, -300}), "late:down late:up ");
        Clock::Advance(0.2f);
    }
    EXPECT_EQ(tap({0, -300}), "late:down late:up late:click "); // he has seen what is there now
}

TEST_F(TouchTests, WhoHammersOnHasASecondToSeeEachNewThing) {
    Sprite& story = AddTouchable("story", *m_panel, {0, 0}, 200);
    // One round takes 0.3 s: press, release and a pause of 0.1 s each.
    const auto hammer = [&] {
        const std::string down = Finger(true, {0, 0}), up = Finger(false, {0, 0});
        Clock::Advance(0.1f);
        return down + up;
    };
    EXPECT_EQ(hammer(), "story:down story:up story:click ");
    story.GetObject().SetActive(false);
    EXPECT_EQ(hammer(), "");
    EXPECT_EQ(hammer(), "");
    AddTouchable("ware", *m_panel, {0, 0}, 200); // of the one who told it
    for (int i = 0; i < 3; ++i) {
        // These presses come 0.1, 0.4 and 0.7 s after the ware appeared, the next one after 1.0 s,
        // and that one clicks. Hammering on does not start the wait anew.
        EXPECT_EQ(hammer(), "ware:down ware:up ");
    }
    EXPECT_EQ(hammer(), "ware:down ware:up ware:click ");
}

TEST_F(TouchTests, WhoGoesOnTappingIsHeardEveryOtherTime) {
    const Ware& ware = AddTouchable("ware", *m_panel, {0, 0}, 100).GetObject().Add<Ware>();
    const auto tap = [&] {
        Finger(true, {0, 0});
        Finger(false, {0, 0});
    };
    // The first, third and fifth tap sell. The second and fourth are clicks as well, but Again()
    // marks them.
    for (const int sold : {1, 1, 2, 2, 3}) {
        tap();
        EXPECT_EQ(ware.sold, sold);
    }
    ware.GetObject().SetActive(false); // for a moment, as what is being refreshed
    // These two fall on nothing. They end the pairing, so the next tap sells although the fifth
    // one did too, and the ware is not held back as something new.
    tap();
    tap();
    ware.GetObject().SetActive(true);
    tap();
    EXPECT_EQ(ware.sold, 4); // that was no second quick tap
}
