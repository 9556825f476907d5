/*
 * Checks toggles that exclude each other within a group, the objects they show and hide, and the
 * switch that is pushed by a finger. The fixture's toggles write each change into one string, as
 * "a+" or "a-", so a test can check who was told and in which order. Told() hands that string over
 * and empties it, so each check sees only what came since the last one. The last test uses the
 * screen of FingerTest instead, because a push needs places and touches.
 */
#include "engine/ui/Toggle.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Data.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/SceneWork.hpp"
#include "tests/engine/ui/FingerTest.hpp"

using namespace engine;

namespace {

class ToggleTest : public testing::Test {
protected:
    ToggleTest() { Clock::Reset(); }
    ~ToggleTest() override { SceneWork::Clear(); }

    Toggle& Add(const std::string& name, int group) {
        Toggle& toggle = Object::Make(name).Add<Toggle>();
        toggle.SetGroup(group);
        // The check of Current() runs for each telling, also for those set off from within another
        // listener.
        toggle.onChange.Add(toggle, "story", [this, &toggle] {
            EXPECT_EQ(Toggle::Current(), &toggle);
            m_told += toggle.GetObject().Name() + (toggle.Value() ? "+" : "-");
        });
        return toggle;
    }
    std::string Told() { return std::exchange(m_told, ""); }

private:
    std::string m_told;
};

} // namespace

TEST_F(ToggleTest, EveryChangeIsToldToAllOfTheGroup) {
    Toggle& a = Add("a", 1);
    Toggle& b = Add("b", 1);
    Toggle& other = Add("x", 2);
    // The listener is told at once, and the first update does not tell it again.
    a.SetValue(true); // before the first update as well
    EXPECT_EQ(Told(), "a+");
    SceneWork::Update();
    EXPECT_EQ(Told(), "");
    // x is in group 2 and leaves group 1 alone. In group 1 the toggle that goes off is told before
    // the one that comes on.
    other.OnClick();
    b.OnClick();
    EXPECT_EQ(Told(), "x+a-b+");
    // Setting the value it already has tells nobody.
    b.SetValue(true);
    EXPECT_EQ(Told(), "");
    EXPECT_TRUE(b.Value());
}

TEST_F(ToggleTest, TheLastOneRefusesToGoOff) {
    Toggle& a = Add("a", 1);
    Toggle& free = Add("f", 0);
    a.SetValue(true);
    // Refused, because a is the only one on in its group. Nobody is told either, or the string
    // below would hold more than one "a-" or "a+".
    a.OnClick();
    EXPECT_TRUE(a.Value());
    a.SetMayBeNone(true);
    a.OnClick();
    // Group 0 is no group: f goes on and off freely without SetMayBeNone.
    free.OnClick();
    free.OnClick();
    EXPECT_EQ(Told(), "a+a-f+f-");
    EXPECT_FALSE(a.Value());
}

TEST_F(ToggleTest, TogglesOfClosedScreensDoNotCount) {
    Toggle& a = Add("a", 1);
    Toggle& b = Add("b", 1);
    a.SetValue(true);
    a.GetObject().SetActive(false);
    // The inactive a is not switched off, so for now both are on.
    b.SetValue(true);
    EXPECT_TRUE(a.Value());
    // Refused as for a last one, although a is on too.
    b.OnClick();
    EXPECT_TRUE(b.Value()) << "the closed one does not let it go off";
    a.GetObject().SetActive(true);
    EXPECT_TRUE(b.Value());
    EXPECT_FALSE(a.Value()) << "it comes back beside the one that was chosen since";
}

TEST_F(ToggleTest, WhoIsToldMayChooseAgain) {
    Toggle& a = Add("a", 1);
    Toggle& b = Add("b", 1);
    Toggle& c = Add("c", 1);
    a.SetValue(true);
    // Added after a went on, so it first runs when b's choice switches a off. It then chooses c in
    // the middle of that change, and c has to win over b.
    a.onChange.Add(a, "choose", [&] { c.SetValue(true); });
    Told();
    b.SetValue(true);
    EXPECT_TRUE(c.Value());
    EXPECT_FALSE(a.Value() || b.Value());
}

TEST_F(ToggleTest, ObjectsGoWithIt) {
    Toggle& toggle = Add("t", 0);
    ToggledObjects& objects = toggle.GetObject().Add<ToggledObjects>();
    Object& shownOn = Object::Make("on");
    Object& shownOff = Object::Make("off");
    objects.activate = {&shownOn};
    objects.deactivate = {&shownOff};
    // The lists are filled before the first update, which brings the objects into line with a
    // toggle that is off.
    SceneWork::Update();
    EXPECT_TRUE(!shownOn.Active() && shownOff.Active());
    toggle.OnClick();
    EXPECT_TRUE(shownOn.Active() && !shownOff.Active());
}

// A row of 300 with its text at the left and the switch, 80 wide, at the right.
TEST_F(FingerTest, ASwitchIsPushedToTheSideWhereTheFingerLetsGo) {
    PictureBox& row = AddWidget<PictureBox>(*m_panel, {0, 0}, 300, 60);
    row.FitCollider();
    Object& object = row.GetObject();
    AddObject("on", object, {110, 0}).Add<PictureBox>().SetSize(80, 40);
    Toggle& toggle = object.Add<Toggle>();
    FieldReader reader{&object};
    // The object "on" is looked up by name here and must be a child of the row already.
    toggle.Kind().fields.Read(&toggle, "on widget", Data("on"), reader);
    object.Add<ToggleSlide>();
    struct {
        float from, to;
        bool on;
    } const slides[] = {
        {90, 140, true},    {90, 140, true},  {140, 85, false},
        {130, -200, false}, {130, 170, true}, {-100, 0, true}, // on the text
        {130, 130, false},                                     // a tap
        {-100, -100, true},
    };
    for (const auto& [from, to, on] : slides) {
        Finger(true, {from, 0});
        Finger(true, {to, 0});
        Finger(false, {to, 0});
        EXPECT_EQ(toggle.Value(), on) << from << " to " << to;
    }
}
