/*
 * Checks how tweens move a value through time: delay, direction, curve, easing, loops, finish
 * listeners and the different kinds of values. Most tests begin a tween on one object, let time go
 * by with Pass() and read the object's x. Pass() moves the clock first and then runs one update,
 * so a tween sees the whole step at once. Begin() only sets a tween up when it has a duration, so
 * its fields can still be changed before the first Pass().
 */
#include "engine/ui/Tween.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/SceneWork.hpp"
#include "engine/ui/PictureBox.hpp"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class TweenTest : public testing::Test {
protected:
    TweenTest() {
        Clock::Reset();
        m_object = &Object::Make("moved");
    }
    ~TweenTest() override { SceneWork::Clear(); }

    static void Pass(float seconds) {
        Clock::Advance(seconds);
        SceneWork::Update();
    }
    float X() const { return m_object->GetTransform().LocalPosition().x; }

    Ref<Object> m_object;
};

} // namespace

TEST_F(TweenTest, RunsFromTheCurrentValueAfterItsDelay) {
    m_object->GetTransform().SetLocalPosition({10, 0, 0});
    TweenPosition& tween = TweenPosition::Begin(*m_object, 2, {30, 0, 0});
    // Set after Begin() and still in time, as nothing has run yet.
    tween.delay = 1;
    Pass(0.9f);
    EXPECT_EQ(X(), 10);
    // 0.9 + 0.6 s is 1.5 s, less the delay of 1 s: a quarter of the 2 s, so 10 + 20 / 4 = 15.
    Pass(0.6f); // 0.5 s beyond the delay
    EXPECT_FLOAT_EQ(X(), 15);
    Pass(5);
    EXPECT_EQ(X(), 30);
    EXPECT_FALSE(tween.Enabled());

    // Runs back from 30 towards 10: after 0.5 of 2 s it has gone 5 of the 20.
    tween.Play(false);
    tween.delay = 0;
    Pass(0.5f);
    EXPECT_FLOAT_EQ(X(), 25);
    // A second Begin() on the same object takes over the tween it has. With no duration it is at
    // its goal at once, without an update.
    EXPECT_EQ(&TweenPosition::Begin(*m_object, 0, {40, 0, 0}), &tween) << "the object has another tween";
    EXPECT_EQ(X(), 40);
}

TEST_F(TweenTest, CurveAndEasingShapeTheWay) {
    TweenValue& tween = TweenValue::Begin(*m_object, 1, 0, 100, [this](float value) {
        m_object->GetTransform().SetLocalPosition({value, 0, 0});
    });
    // The curve gives 1.2 at half time, and the value is not cut at 100: 1.2 × 100 = 120.
    tween.curve = Curve({{0, 0}, {0.5f, 1.2f}, {1, 1}});
    Pass(0.5f);
    EXPECT_FLOAT_EQ(X(), 120) << "values beyond the end are kept";

    struct Case {
        Tween::Easing easing;
        float quarter, half, end;
    };
    // The range is 0 to 100, so the numbers are percent of the way. The first three follow a sine,
    // such as 1 - cos 45° = 0.293 for EaseIn at half time. BounceIn has its bounces near the end,
    // and BounceOut is its mirror image: 100 - 76.6 = 23.4.
    for (const Case& each : {Case{Tween::Easing::EaseIn, 7.6f, 29.3f, 100},
                             {Tween::Easing::EaseOut, 38.3f, 70.7f, 100},
                             {Tween::Easing::EaseInOut, 14.6f, 50, 100},
                             {Tween::Easing::BounceIn, 47.3f, 76.6f, 100},
                             {Tween::Easing::BounceOut, 2.7f, 23.4f, 100}}) {
        // A straight curve, so that only the easing shapes the value.
        tween.curve = Curve::Line(0, 0, 1, 1);
        tween.easing = each.easing;
        tween.Show(0);
        EXPECT_NEAR(X(), 0, 0.1f) << static_cast<int>(each.easing);
        tween.Show(0.25f);
        EXPECT_NEAR(X(), each.quarter, 0.1f) << static_cast<int>(each.easing);
        tween.Show(0.5f);
        EXPECT_NEAR(X(), each.half, 0.1f) << static_cast<int>(each.easing);
        tween.Show(1);
        EXPECT_NEAR(X(), each.end, 0.1f) << static_cast<int>(each.easing);
    }
}

TEST_F(TweenTest, LoopsAndReturnsUntilStopped) {
    TweenPosition& tween = TweenPosition::Begin(*m_object, 1, {100, 0, 0});
    tween.style = Tween::Style::PingPong;
    Pass(0.75f);
    // 1.25 s in all: 1 s there and 0.25 s back, which leaves 75. The next steps reach 1.75 s on
    // the way back and 2.25 s on the way there again, both at 25.
    Pass(0.5f);
    EXPECT_FLOAT_EQ(X(), 75);
    Pass(0.5f);
    EXPECT_FLOAT_EQ(X(), 25);
    Pass(0.5f);
    EXPECT_FLOAT_EQ(X(), 25);
    tween.style = Tween::Style::Loop;
    // It stood at 0.25 going forward. 0.25 + 0.8 = 1.05 starts over at 0.05 instead of turning
    // round.
    Pass(0.8f);
    EXPECT_NEAR(X(), 5, 0.001f);
    EXPECT_TRUE(tween.Enabled());
}

TEST_F(TweenTest, GameTimeOnlyWhenAsked) {
    Clock::SetTimeScale(0);
    TweenPosition& tween = TweenPosition::Begin(*m_object, 1, {100, 0, 0});
    // The tween runs by real time unless told otherwise, so it moves although game time stands
    // still.
    Pass(0.25f);
    EXPECT_FLOAT_EQ(X(), 25);
    tween.realTime = false;
    Pass(0.25f);
    EXPECT_FLOAT_EQ(X(), 25);
}

TEST_F(TweenTest, FinishCallbacksMayStartItAgain) {
    int first = 0, second = 0;
    TweenPosition& tween = TweenPosition::Begin(*m_object, 1, {1, 0, 0});
    tween.onFinished.Add(
        *m_object, "first",
        [&] {
            ++first;
            EXPECT_EQ(Tween::Current(), &tween);
            // The tween is switched off before its listeners hear of it, so starting it again in
            // here is not undone afterwards.
            EXPECT_FALSE(tween.Enabled());
            // Removed during the round, the later listener is not called any more. The one added
            // here waits for the next finish, hence second is still 0 after the first.
            tween.onFinished.Remove(*m_object, "removed");
            tween.onFinished.Add(*m_object, "second", [&] { ++second; });
            TweenPosition::Begin(*m_object, 1, {2, 0, 0});
        },
        Listeners<>::Times::Once);
    tween.onFinished.Add(*m_object, "removed", [] { ADD_FAILURE(); });
    Pass(1);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 0);
    EXPECT_TRUE(tween.Enabled());
    Pass(1);
    EXPECT_EQ(first, 1);
    EXPECT_EQ(second, 1);
    EXPECT_EQ(X(), 2);
}

TEST_F(TweenTest, ShakingEndsWhereItBegan) {
    m_object->GetTransform().SetLocalPosition({5, 0, 0});
    TweenShake& shake = TweenShake::Begin(*m_object, 1, {1, 0, 0});
    Pass(0.1f);
    EXPECT_NE(X(), 5);
    EXPECT_NEAR(X(), 5, 1);
    // Begun again while the object is pushed aside, it must still remember 5 as the place of rest
    // and not the shaken one.
    TweenShake::Begin(*m_object, 1, {1, 0, 0});
    Pass(0.1f);
    EXPECT_NE(X(), 5);
    // Stopping early puts the object back at once, without an update.
    shake.SetEnabled(false);
    EXPECT_EQ(X(), 5);
}

TEST_F(TweenTest, KindsChangeWhatTheyAreNamedAfter) {
    PictureBox& picture = m_object->Add<PictureBox>();
    picture.SetSize(100, 10);
    TweenWidth::Begin(*m_object, 1, 51);
    TweenColor::Begin(*m_object, 1, {0, 1, 1, 1});
    TweenRotation::Begin(*m_object, 1, {0, 0, 720});
    Pass(0.5f);
    // Half way from 100 to 51 is 75.5, rounded up to a whole width.
    EXPECT_EQ(picture.Width(), 76);
    EXPECT_FLOAT_EQ(picture.GetColor().r, 0.5f);
    EXPECT_LT(Angle(m_object->GetTransform().LocalRotation(), NoRotation), 0.1f) << "once round";
    // 0.625 × 720 = 450 degrees, which is 90 beyond a full turn. The angles themselves are
    // tweened, as the shortest way to 720 would be no turn at all.
    Pass(0.125f);
    EXPECT_NEAR(m_object->GetTransform().LocalAngles().z, 90, 0.1f);

    // An object without a widget: the alpha is that of its material.
    MeshRenderer& renderer = Object::Make("cover").Add<MeshRenderer>();
    renderer.SetSharedMaterial(MakeShared<Material>());
    renderer.SharedMaterial()->SetColor("_Color", {0, 0, 0, 0});
    TweenAlpha::Begin(renderer.GetObject(), 1, 1);
    Pass(0.5f);
    EXPECT_FLOAT_EQ(renderer.SharedMaterial()->GetColor("_Color").a, 0.5f);

    Object& goal = Object::Make("goal");
    goal.GetTransform().SetPosition({0, 8, 0});
    // Without a start object it sets out from where the object is: half way from 0 to 8 is 4.
    TweenTransform::Begin(renderer.GetObject(), 1, nullptr, goal);
    Pass(0.5f);
    EXPECT_FLOAT_EQ(renderer.GetTransform().Position().y, 4);
}
