/*
 * Tries out the game's widgets on one open screen, from buttons, labels and icons to long lists
 * and effects drawn between pictures. Each test writes a layout, opens it with Show and fetches
 * typed widgets by key from the panel. Fingers and frames are then turned by hand, while callbacks
 * append words to one string that is emptied on reading. What is compared is therefore both the
 * number and the order of the calls. Clock, language and window size are shared by the whole
 * process, so a test that changes the time scale sets it back.
 */
#include "engine/base/Pictures.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/ui/Grid.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/TextInput.hpp"
#include "game/ui/lists/CUIScrollView.hpp"
#include "game/ui/lists/ComponentFactory.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/UIBaseDrawCall.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CCheckbox.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CPopupList.hpp"
#include "game/ui/widgets/CProgressBar.hpp"
#include "game/ui/widgets/CScrollBar.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"
#include "game/ui/widgets/RefreshLock.hpp"
#include "game/ui/widgets/TypeWriteEffectExtend.hpp"
#include "game/ui/widgets/UIPressingItem.hpp"
#include "game/ui/widgets/UIScrollNumber.hpp"
#include "game/ui/widgets/UITweenControl.hpp"
#include "tests/game/ui/ScreenTest.hpp"

#include <gmock/gmock.h>

using namespace engine;
using namespace game;

namespace {

// One open screen with the widgets that a test asks for.
class WidgetTests : public ScreenTest {
protected:
    // A screen without a row in the panel table would close again instead of opening.
    WidgetTests() { HolderManager::m_PanelHolder.Init({PanelRow("panel_test")}); }

    // The layout has to be on disk before the screen opens. Calling it again replaces the screen,
    // and references from Get end with the old one. Components must be named here to be loaded, or
    // AddItem finds nothing to copy.
    void Show(const std::vector<Widget>& widgets, std::vector<std::string> components = {}) {
        WritePanel("panel_test", widgets);
        m_screen = std::make_unique<BaseMediator>("panel_test", std::move(components));
        m_screen->Open();
        for (int i = 0; i < 100 && !m_screen->IsOpen(); ++i) {
            Frame();
        }
        ASSERT_TRUE(m_screen->IsOpen());
    }
    template <class T>
    T& Get(const char* key) {
        return *m_screen->Panel()->Get<T>(key);
    }
    // A touchable widget needs all three parts: a picture, an area of the same size for the
    // finger, and the component that reacts.
    static Data::List Tappable(const char* kind = "Button") {
        return {Data::Map{{"kind", "Sprite"}, {"width", 100}, {"height", 60}}, Area(100, 60), Part(kind)};
    }
    // What a callback has written down since the last call.
    std::string Heard() { return std::exchange(m_heard, {}); }

    // Goes before the base destructor turns its last frames, so the screen is no longer there for
    // them.
    std::unique_ptr<BaseMediator> m_screen;
    std::string m_heard;
};

} // namespace

TEST_F(WidgetTests, AButtonTellsTapsFromHolding) {
    Show({{"(Button)a", Tappable()}});
    CButton& button = Get<CButton>("(Button)a");
    button.SetClickDelegate([this] { m_heard += "click "; });
    Press("(Button)a", 1);
    EXPECT_EQ(Heard(), "click "); // however long: nobody listens for more

    button.SetDurationPressDelegate([this](CButton&, bool pressed) { m_heard += pressed ? "held " : "let go "; });
    // First report after 0.2 s, then one each second: a press of 2.5 s reports at 0.2, 1.2 and
    // 2.2, hence three times "held", then "let go" and no click.
    button.SetPressTime(0.2f, 1);
    // Shorter than the 0.2 s, so it is still a tap.
    Press("(Button)a", 0.1f);
    EXPECT_EQ(Heard(), "click ");
    for (const float speed : {1.0f, 2.0f, 0.0f}) { // holding counts real time
        Clock::SetTimeScale(speed);
        Press("(Button)a", 2.5f);
        EXPECT_EQ(Heard(), "held held held let go ");
    }
    Clock::SetTimeScale(1);
    // Takes the place of the delegate above: in the same 2.5 s the tip is shown once and not
    // repeated.
    button.HoldForTip([this] { m_heard += "tip "; }, [this] { m_heard += "no tip "; });
    Press("(Button)a", 2.5f);
    EXPECT_EQ(Heard(), "tip no tip ");
    Press("(Button)a");
    Press("(Button)a");
    EXPECT_EQ(Heard(), "click click ");

    // The finger is set directly below, without the wait for MayTap that Press does, so the last
    // tap must be well past.
    Turn(1);
    const Vector2 place = *EventCamera::Find("(Button)a");
    Input::Pointer(0, true, place);
    Frame(0.3f); // the frame before the tap took long, not the tap
    Input::Pointer(0, false, place);
    Frame();
    EXPECT_EQ(Heard(), "click ");

    Turn(1);
    Input::Pointer(0, true, place);
    Pictures::Begin(0.3f); // nor is it long when the picture takes its time
    Turn(0.3f);
    Input::Pointer(0, false, place);
    Pictures::Begin(0);
    Frame();
    EXPECT_EQ(Heard(), "click ");
}

TEST_F(WidgetTests, OneFingerHoldsWhileAnotherSteers) {
    Show({{"(Button)stick", Tappable(), {-200, 0}}, {"(Button)a", Tappable(), {200, 0}}});
    Get<CButton>("(Button)a").HoldForTip([this] { m_heard += "tip "; }, [this] { m_heard += "no tip "; });
    const auto finger = [](int number, bool down, const char* key) {
        // Find must succeed for the key, as its result is used unchecked.
        engine::Input::Pointer(number, down, *engine::EventCamera::Find(key));
        Frame();
    };
    finger(0, true, "(Button)stick");
    finger(1, true, "(Button)a");
    Turn(0.5f);
    EXPECT_EQ(Heard(), "tip ");
    // The first finger is still down on the stick. Each finger keeps its own pressed widget, so
    // lifting the second ends the tip and nothing else.
    finger(1, false, "(Button)a");
    EXPECT_EQ(Heard(), "no tip ");
    finger(0, false, "(Button)stick");
}

TEST_F(WidgetTests, WhatTakesNoTapsAnyMoreIsNotHeld) {
    Show({{"(Button)a", Tappable(), {-200, 0}}, {"(Button)b", Tappable(), {200, 0}}});
    Turn(1);
    Object& held = *Get<CButton>("(Button)a").ElementObj();
    Get<CButton>("(Button)a").HoldForTip([this] { m_heard += "tip "; }, [] {});
    // Both places are looked up before the renaming, after which one name would stand for two
    // objects.
    const Vector2 place = *EventCamera::Find("(Button)a"), next = *EventCamera::Find("(Button)b");
    // With equal names, a check by name would take the neighbour for the held button.
    Get<CButton>("(Button)b").ElementObj()->SetName(held.Name()); // as in the next row of a list
    for (const bool stays : {true, false}) {
        Input::Pointer(0, true, place);
        Frame();
        held.Get<BoxCollider>()->SetEnabled(stays);
        // The finger slides onto the neighbour. The first button stays held as long as its
        // collider is enabled, so the tip comes; with the collider off, holding ends without one.
        Input::Pointer(0, true, next);
        Turn(0.5f);
        EXPECT_EQ(Heard(), stays ? "tip " : "");
        Input::Pointer(0, false, next);
        Frame();
    }
}

TEST_F(WidgetTests, GreyButtonsGetTheirColoursBack) {
    Show({{"(Button)a", Tappable()}});
    CButton& button = Get<CButton>("(Button)a");
    button.SetClickDelegate([this] { m_heard += "click "; });
    const Color normal = button.MyButton()->StateColor(Button::State::Pressed);
    // Neither taking grey from a button that has none nor greying it twice may touch the
    // remembered colours. If the second SetUsable(false) stored them again, it would store the
    // grey ones and `normal` could not come back.
    button.SetGrayscale(false);
    button.SetUsable(false);
    button.SetUsable(false);
    EXPECT_EQ(button.MyButton()->StateColor(Button::State::Pressed).r, 0);
    // The button can still be touched, or Press would fail; it just does not pass the click on.
    Press("(Button)a");
    EXPECT_EQ(Heard(), "");
    button.SetUsable(true);
    EXPECT_EQ(button.MyButton()->StateColor(Button::State::Pressed), normal);
    Press("(Button)a");
    EXPECT_EQ(Heard(), "click ");
}

TEST_F(WidgetTests, TheTextOfAButtonOutOfUseHasAColourOfItsOwn) {
    const Data look = Data::Map{{"kind", "Button"}, {"face", "(Button)a/face"}, {"disabled text", "#ff0000"}};
    Show({{"(Button)a", {Part("Sprite"), look}, {0, 0}, {{"face", {Text()}}}}});
    CButton& button = Get<CButton>("(Button)a");
    const Color red = Color::FromText("#ff0000");
    // The first round disables a label whose colour was never changed, the second must give that
    // colour back, and the third shows that the red was not used up.
    for (const bool usable : {false, true, false}) {
        button.SetEnabled(usable);
        EXPECT_EQ(button.MyLabel()->GetColor(), usable ? Color() : red);
    }
}

TEST_F(WidgetTests, AFullScreenButtonFollowsTheWindow) {
    Show({{"(Button)all", Tappable()}});
    CButton& button = Get<CButton>("(Button)all");
    // With these arguments the button no longer keeps its 100 by 60 but covers the whole screen.
    button.SetClickDelegate([this] { m_heard += "click "; }, 0, true, false);
    for (const Vector2 size : {Vector2(1024, 768), {1920, 1080}, {1600, 720}}) {
        Resize(static_cast<int>(size.x), static_cast<int>(size.y));
        Turn(0.1f);
        EXPECT_NEAR(static_cast<float>(button.MySprite()->Width()), 768 * size.x / size.y, 1);
        EXPECT_NEAR(static_cast<float>(button.MySprite()->Height()), 768, 1);
        // Three pixels from the top right corner, a place that only a button grown to the full
        // size can reach.
        Input::Pointer(0, true, size - Vector2(3));
        Frame();
        Input::Pointer(0, false, size - Vector2(3));
        Frame();
        EXPECT_EQ(Heard(), "click ");
    }
}

TEST_F(WidgetTests, ARefreshButtonRestsForHalfASecond) {
    Show({{"(Button)a", Tappable()}});
    CButton& button = Get<CButton>("(Button)a");
    RefreshLock lock;
    lock.Start(button);
    // Ten frames of a thirtieth of a second are about 0.33 s, so the button still rests.
    for (int i = 0; i < 10; ++i) {
        Frame();
        lock.Update(button);
    }
    EXPECT_FALSE(EventCamera::Find("(Button)a"));
    Turn(0.3f);
    // Time alone does not free the button: the lock looks at the clock only when its owner calls
    // Update, here after about 0.63 s.
    lock.Update(button);
    EXPECT_TRUE(EventCamera::Find("(Button)a"));
}

TEST_F(WidgetTests, LabelsFollowTheLanguage) {
    Show({{"(Label)a", {Data::Map{{"kind", "Label"}, {"spacing x", 2}, {"spacing y", 4}}}}});
    CLabel& label = Get<CLabel>("(Label)a");
    const auto spacing = [&](eLanguageType language) {
        CGameConfig::GetInst().SetLanguageType(language);
        // The text holds a backslash and an n, as tables write a line break; SetText turns the two
        // into a real one.
        label.SetText("one\\ntwo");
        return std::pair(label.MyLabel()->SpacingX(), label.MyLabel()->SpacingY());
    };
    // English drops the extra space between letters but keeps that between lines. Going back to
    // Chinese afterwards shows that the layout's own 2 was remembered.
    EXPECT_EQ(spacing(eLanguageType::English), std::pair(0, 4));
    EXPECT_EQ(spacing(eLanguageType::SimpleChinese), std::pair(2, 4));
    EXPECT_EQ(label.Text(), "one\ntwo");
    // Colours count to 255 but alpha only to 1.
    label.SetColor({255, 128, 0, 0.5f});
    EXPECT_EQ(label.GetColor(), (Color{1, 128 / 255.0f, 0, 0.5f}));

    UITool::ShowPrice(label, 100, 100);
    EXPECT_EQ(label.Text(), "100");
    // Equal numbers count as enough by default; with false they do not, and the price turns red.
    UITool::ShowPrice(label, 100, 100, false);
    EXPECT_EQ(label.Text(), "[ff2222]100[-]");
    // The half is cut and not rounded: 0.5 * 255 is 127.5, which becomes 7F.
    EXPECT_EQ(UITool::GetColorString("a", {0.5f, 0, 1, 1}), "[7F00FF]a[-]");
}

TEST_F(WidgetTests, LateIconsDoNotReplaceNewerOnes) {
    const auto write = [this](const char* name, int width) {
        Write(UITool::GetIconPath(name, eResType::ItemOrEquip), "texture",
              Texture::Write(Image::Plain(width, 8, {}), Filter::Smooth, Wrap::Clamp));
    };
    write("bow", 16);
    write("axe", 4);
    Show({{"(Texture)icon", {Data::Map{{"kind", "PictureBox"}, {"width", 100}, {"height", 100}}}}});
    CUITexture& icon = Get<CUITexture>("(Texture)icon");
    const auto load = [&](const char* name) {
        // The callback refers to `name`, and the literals passed in live long enough for an answer
        // that comes frames later.
        UITool::LoadIconTexture(icon, name, eResType::ItemOrEquip, true, [this, name] { m_heard += name; });
    };
    load("bow");
    load("axe");
    Turn(0.3f);
    // Whichever file arrives last, the icon asked for last stays. Both callbacks still run, so
    // nobody waits in vain for the older one.
    EXPECT_EQ(icon.GetTexture()->Name(), "axe");
    // The axe is 4 by 8 and keeps its shape: the height allows a factor of 12.5, which gives 50 by
    // 100. The bow would have been 100 by 50.
    EXPECT_EQ(icon.Size(), Vector2(50, 100)); // fitted into its place
    EXPECT_EQ(Heard(), "bowaxe");
    load("axe"); // shown already
    // No frame was turned, so the callback ran inside the call.
    EXPECT_EQ(Heard(), "axe");

    UITool::LoadIconTexture(icon, "sword", eResType::ItemOrEquip); // there is none
    write("sword", 4);
    // Withdraws the request for the sword: although its file exists by now, nothing may appear in
    // the emptied icon.
    icon.ResetTexture();
    Turn(0.3f);
    EXPECT_FALSE(icon.GetTexture());
}

TEST_F(WidgetTests, ComponentsAreNewForEachUser) {
    WriteComponent("component_part");
    WriteComponent("component_row", {{"(Label)name", {Text()}, {5, 0}},
                                     {"(Sprite)mark", {Part("Sprite")}},
                                     {"(Button)buy", Tappable()},
                                     {"(Toggle)pick",
                                      {Area(50, 50), Data::Map{{"kind", "Toggle"}, {"on widget", "(Toggle)pick/on"}}},
                                      {200, 0},
                                      {{"on", {Part("Sprite")}}}},
                                     {"(DynamicComponent)parts", {Part("Panel"), Part("Grid")}}});
    Show({{"(DynamicComponent)list", {Data::Map{{"kind", "Grid"}, {"cell height", 50}, {"arrangement", "columns"}}}},
          {"(DynamicComponent)other", {Part("Grid")}}},
         {"component_row", "component_part"});
    auto& list = Get<CDynamicComponent>("(DynamicComponent)list");
    CPanel& first = list.AddItem("component_row");
    // Added hidden, yet it counts in the list. Its button cannot be touched either, so the press
    // below meets the first row.
    CPanel& second = list.AddItem("component_row", false);
    ASSERT_NE(&first, &second);
    EXPECT_FALSE(second.IsActive());
    EXPECT_EQ(list.GetList().size(), 2u);

    auto& parts = *first.Get<CDynamicComponent>("(DynamicComponent)parts");
    // The nested list has a panel of its own, which must lie above the screen's or the row's
    // pictures would cover its items.
    EXPECT_GT(parts.ElementObj()->Get<Panel>()->Depth(), m_screen->Depth()); // over the row's own pictures
    parts.AddItem("component_part");

    // Each user gets a new one; the old one lives until the frame ends, for it may be its own button that clears.
    first.Get<CLabel>("(Label)name")->SetText("old");
    // The row clears the list that it belongs to and then reads its own label. This works only
    // because removed items are destroyed at the end of the frame.
    first.Get<CButton>("(Button)buy")->SetClickDelegate([&, this] {
        list.ClearItem();
        m_heard += first.Get<CLabel>("(Label)name")->Text();
    });
    // A reference that notices when its panel goes: after the press, which ends with a frame, it
    // is empty.
    const Ref<CPanel> old = &first;
    Press("(Button)buy");
    EXPECT_EQ(Heard(), "old");
    EXPECT_FALSE(old);
    // The text is that of the layout and not "old", so the row was built anew and not taken from a
    // store.
    EXPECT_EQ(list.AddItem("component_row").Get<CLabel>("(Label)name")->Text(), "");

    // An unknown component gives a panel without an object, so callers get something to hold and
    // no failure.
    EXPECT_FALSE(list.AddItem("component_unknown").ElementObj());
}

TEST_F(WidgetTests, NumbersRollToTheirTarget) {
    Show({{"(Label)gold", {Text("100")}}, {"(Label)parts", {Text("5/10")}}});
    const auto roll = [&](const char* key, int32_t first, int32_t second, float seconds) {
        CLabel& label = Get<CLabel>(key);
        label.ElementObj()->GetOrAdd<UIScrollNumber>().StartScroll(first, second);
        Turn(seconds);
        return label.Text();
    };
    // Halfway from 100 to 300 after half of about a second. A frame moves it by some 6.7, so 10
    // allows for one frame more or less.
    const int32_t half = ParseInt32(roll("(Label)gold", 300, 0, 0.5f)).value_or(0);
    EXPECT_NEAR(half, 200, 10);
    EXPECT_EQ(roll("(Label)gold", 300, 0, 1.1f), "300");
    EXPECT_EQ(roll("(Label)gold", -5, 0, 1.1f), "-5");
    // A text with a slash has two numbers and each rolls to its own target; the plain label above
    // ignores the second.
    EXPECT_EQ(roll("(Label)parts", 8, 2, 1.1f), "8/2");
    Clock::SetTimeScale(0);
    // With the time scale at 0 the number does not move, unlike the holding of a button, which
    // goes by real time.
    EXPECT_EQ(roll("(Label)gold", 50, 0, 1.1f), "-5"); // game time
    Clock::SetTimeScale(1);
}

TEST_F(WidgetTests, ATextIsTypedOutWithoutItsTags) {
    Show({{"(Label)talk", {Text()}}});
    CLabel& label = Get<CLabel>("(Label)talk");
    auto& typing = label.ElementObj()->GetOrAdd<TypeWriteEffectExtend>();
    typing.charsPerSecond = 15; // two frames each
    typing.Type("[ff0000]ab.[-]c");
    std::string shown;
    // The limit of 100 frames keeps a text that never finishes from hanging the test.
    for (int frame = 0; typing.IsTyping() && frame < 100; ++frame) {
        Frame();
        // Compared without tags, as the unfinished text may carry some at any moment.
        if (WithoutTags(label.Text()) != shown) {
            shown = WithoutTags(label.Text());
            m_heard += Concat(frame, shown, " ");
        }
    }
    // Each entry is the frame and the text so far. After the "b" of frame 1 the full stop takes
    // two frames, and the "c" then takes eight, from 3 to 11.
    EXPECT_EQ(Heard(), "0a 1ab 3ab. 11ab.c "); // it rests after the sentence
    EXPECT_EQ(label.Text(), "[ff0000]ab.[-]c");
}

TEST_F(WidgetTests, ChecksAndBarsTellEachChange) {
    Show({{"(Toggle)a", Tappable("Toggle"), {-200, 0}},
          {"(Toggle)b", Tappable("Toggle"), {200, 0}},
          {"(ScrollBar)bar", {Part("ScrollBar")}},
          {"(PopupList)list", {Part("PopupList")}}});
    for (const char* const key : {"(Toggle)a", "(Toggle)b"}) {
        auto& box = Get<CCheckbox>(key);
        box.SetStateChange(
            [this](CCheckbox& changed, bool on) { m_heard += Concat(changed.ElementName().back(), on, " "); },
            eToggleGroup::Hole);
        box.SetClickDelegate([this](CCheckbox& tapped) { m_heard += Concat("tap ", tapped.IsChecked(), " "); });
    }
    Press("(Toggle)a");
    // The change is told before the tap, so a tap handler already sees the new state.
    EXPECT_EQ(Heard(), "atrue tap true ");
    Get<CCheckbox>("(Toggle)b").SetIsChecked(true);
    // Checking one box of the group unchecks the other. The test leaves open which of the two is
    // told first.
    EXPECT_THAT(Heard(), testing::AllOf(testing::HasSubstr("afalse"), testing::HasSubstr("btrue")));

    auto& bar = Get<CScrollBar>("(ScrollBar)bar");
    bar.SetScrollValue(0);
    bar.SetOnScrollAdd([this] { m_heard += "end "; });
    // Only arriving at the end counts: the first 1.0 tells it, the repeated one does not, and
    // after going back to 0.9 the next 1.0 tells it again.
    for (const float value : {0.5f, 1.0f, 1.0f, 0.9f, 1.0f}) {
        bar.SetScrollValue(value);
    }
    EXPECT_EQ(Heard(), "end end ");

    auto& list = Get<CPopupList>("(PopupList)list");
    list.SetItems({"easy", "hard"});
    list.SetSelectionChange([this](CPopupList&, const std::string& chosen) { m_heard += chosen; });
    // Selections count from 1, so this is "easy", which stands there already and is not told; 2 is
    // "hard".
    list.SetSelection(1);
    list.SetSelection(2);
    EXPECT_EQ(Heard(), "hard");
}

namespace {

// One row serves many entries in turn: InitData gives it a new index, and the click reads the
// index at the moment of the tap. The click handler keeps the row's address, so a row must not be
// moved; the test holds each by unique_ptr.
struct ListRow : CBaseComponent {
    ListRow(CPanel& panel, std::string& taps) : CBaseComponent(panel) {
        button->SetClickDelegate([this, &taps] { taps += Concat("entry ", shown, " "); });
    }
    void InitData(int index) override { shown = index; }
    int shown = 0;
    Bound<CButton> button{this, "(Button)entry"};
};

} // namespace

// The window is 200 high and an entry 50, so four are seen at once and six rows leave two to
// spare. Rows that scroll out on one side have to come back on the other with new entries.
TEST_F(WidgetTests, AFewRowsShowALongList) {
    const Data picture = Data::Map{{"kind", "Sprite"}, {"width", 200}, {"height", 50}};
    WriteComponent("component_entry", {{"(Button)entry", {picture, Area(200, 50), Part("Button")}}});
    Show({{"view",
           {Data::Map{{"kind", "Panel"}, {"clips", true}, {"region", Data::Map{{"size", Data::List{200, 200}}}}},
            Part("CUIScrollView")},
           {},
           {{"(DynamicComponent)list",
             {Data::Map{{"kind", "Grid"}, {"cell height", 50}, {"arrangement", "columns"}}},
             {0, 75}}}}},
         {"component_entry"});
    auto& list = Get<CDynamicComponent>("(DynamicComponent)list");
    CUIScrollView& view = CUIScrollView::Around(list);
    view.OnMoveNextPage = [this](int page) { m_heard += Concat("page ", page, " "); };
    std::vector<std::unique_ptr<ListRow>> rows;
    const auto fill = [&] {
        // The rows hold on to panels of the list, so they go before the panels are cleared.
        rows.clear();
        list.ClearItem();
        for (int i = 0; i < 6; ++i) {
            rows.push_back(std::make_unique<ListRow>(list.AddItem("component_entry"), m_heard));
            rows.back()->InitData(i);
        }
        view.Init(rows, 20, {.prePageNumber = 20});
    };
    // Whatever can be seen shows the entry that belongs there.
    const auto expectRows = [&](int first) {
        std::set<int> shown;
        for (const auto& row : rows) {
            // An entry has a fixed place, whichever row shows it: entry 6 stands at -300. Rows
            // outside the window may show anything, so only the four visible entries are demanded.
            EXPECT_FLOAT_EQ(row->LocalPosition().y, -50.0f * static_cast<float>(row->shown));
            shown.insert(row->shown);
        }
        for (int i = first; i < first + 4; ++i) {
            EXPECT_TRUE(shown.contains(i)) << i << " is missing";
        }
    };
    // Moves in steps until the way is covered: 300 by 10 makes 30 moves, and a way of 0 makes
    // none.
    const auto scroll = [&](float way, float step) {
        for (float moved = 0; moved < std::abs(way); moved += step) {
            view.MoveRelative({0, std::copysign(step, way), 0});
        }
    };
    fill();
    expectRows(0);
    scroll(300, 10);
    expectRows(6);
    // Twenty entries are 1000 high, less the window of 200: 300 / 800 is 0.375. Measured by the
    // six real rows it would be far more.
    EXPECT_NEAR(view.Scroll().y, 300.0f / (20 * 50 - 200), 0.01f); // of all 20
    EXPECT_EQ(Heard(), "");
    scroll(500, 250); // more than a window at once
    // 300 and 500 make 800, the very end, where entries 16 to 19 are seen.
    expectRows(16);
    scroll(50, 50);
    scroll(50, 50);
    // Pulled past the end twice, but the next page is asked for once. Twenty entries at 20 a page
    // are page 1, so it is page 2.
    EXPECT_EQ(Heard(), "page 2 ");
    scroll(-900, 30);
    expectRows(0);
    view.SetScroll({0, 0.5f});
    // Half of the 800 is 400, and 400 / 50 makes entry 8 the first.
    expectRows(8);
    fill(); // from the beginning
    expectRows(0);
    EXPECT_NEAR(view.Scroll().y, 0, 0.01f);

    for (const float way : {0.0f, 300.0f}) { // of another finger
        Frame();
        const Vector2 place = *EventCamera::Find("(Button)entry");
        Input::Pointer(0, true, place);
        Frame();
        // In the second round 300 units pass under the resting finger, six entries on, and letting
        // go must then tap neither the old entry nor the new one.
        scroll(way, 50);
        Input::Pointer(0, false, place);
        Frame();
        EXPECT_EQ(Heard(), way == 0 ? "entry 0 " : "") << "its row shows another entry by now";
    }
}

TEST_F(WidgetTests, WhoScrollsDoesNotHoldTheRow) {
    Data::List row = Tappable();
    row.push_back(Part("DragScroll"));
    Show({{"view",
           {Data::Map{{"kind", "Panel"}, {"clips", true}, {"region", Data::Map{{"size", Data::List{200, 200}}}}},
            Part("CUIScrollView")},
           {},
           {{"(Button)row", row}}}});
    Get<CButton>("(Button)row").HoldForTip([this] { m_heard += "tip "; }, {});
    // A finger at rest for half a second gets the tip, which sets the measure for the same time
    // spent moving below.
    Press("(Button)row", 0.5f);
    EXPECT_EQ(Heard(), "tip ");

    Vector2 finger = *EventCamera::Find("(Button)row");
    // Fifteen frames are half a second again, but the finger climbs 3 each frame. The row then
    // belongs to scrolling, and neither tip nor click may come.
    for (int i = 0; i < 15; ++i, finger.y += 3) {
        Input::Pointer(0, true, finger);
        Frame();
    }
    Input::Pointer(0, false, finger);
    Frame();
    EXPECT_EQ(Heard(), "");
}

TEST_F(WidgetTests, AnEffectIsDrawnBetweenTwoWidgets) {
    // Both sprites are empty objects that only give the picture boxes a place in the screen's
    // panel.
    Show({{"(Sprite)back", {}}, {"(Sprite)front", {}}});
    const auto cover = [&](const char* key, int depth, const char* color) -> PictureBox& {
        auto& box = Get<CSprite>(key).ElementObj()->Add<PictureBox>();
        box.SetTexture(MakeShared<Texture>(Image::Plain(2, 2, Color::FromText(color))));
        box.SetSize(400, 400);
        box.SetDepth(depth);
        return box;
    };
    PictureBox& back = cover("(Sprite)back", 10, "ff0000");
    // Only 100 wide, so it covers the middle and leaves the back visible beyond 50 on either side.
    cover("(Sprite)front", 20, "00ff00").SetSize(100, 400);

    MeshRenderer& effect = AddMesh(Cover({}), "Unlit/Transparent Colored",
                                   MakeShared<Texture>(Image::Plain(2, 2, Color::FromText("0000ff"))));
    // The effect must be on the layer of the widgets, or the UI camera would not draw it.
    effect.GetObject().SetLayer(back.GetObject().Layer());
    effect.GetObject().SetParent(&back.GetObject(), Object::Keep::LocalPose);
    effect.GetTransform().SetLocalScale({100, 100, 1}); // 200 wide
    auto& hook = effect.GetObject().Add<UIParticleRenderQuquq>();

    // Names the topmost cover at x units from the middle. At 70 the front is out of the way but
    // the effect, reaching to 100, is not; at 0 all three overlap.
    const auto colorAt = [&](int x) {
        Frame();
        const Image picture = Painter::Picture()->ReadBack();
        // Red is the lowest byte and the mask drops alpha, so the red back reads as 0x0000FF and
        // the blue effect as 0xFF0000.
        const uint32_t color = picture.At(picture.width / 2 + x, picture.height / 2).ToBytes() & 0xFFFFFF;
        return color == 0x0000FF ? "back" : color == 0x00FF00 ? "front" : color == 0xFF0000 ? "effect" : "else";
    };
    // Between the back at 10 and the front at 20, so it hides the one and is hidden by the other.
    // With 9 it falls behind both.
    hook.Depth = 11;
    // This frame and the one inside colorAt let the new depth reach the drawing order before the
    // picture is read.
    Frame();
    EXPECT_STREQ(colorAt(70), "effect");
    EXPECT_STREQ(colorAt(0), "front");
    hook.Depth = 9;
    Frame();
    EXPECT_STREQ(colorAt(70), "back");
}
