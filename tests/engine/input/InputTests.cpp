/*
 * Plays quick sequences of keys, pointers and text into Input and checks how they are spread over
 * frames. Events only wait in a queue until BeginFrame, which takes as many as one frame can show
 * without hiding any of them and leaves the rest for later frames. The queries then describe that
 * one frame. All of it is static, so the fixture resets Input before and after each test.
 */
#include "engine/input/Input.hpp"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using Input::Phase;

namespace {

class InputTest : public testing::Test {
protected:
    InputTest() { Input::Reset(); }
    ~InputTest() override { Input::Reset(); }
};

TEST_F(InputTest, APressAndItsReleaseInOneFrameAreBothSeen) {
    Input::Key("Escape", true);
    Input::Key("Escape", false);
    Input::Key("Escape", true);
    // Nothing can be seen before a frame begins.
    EXPECT_FALSE(Input::KeyWentDown("Escape"));
    // The three events take a frame each, as a press and a release of the same key cannot share
    // one. In the fourth frame the key is merely held.
    const struct {
        bool wentDown, isDown, wentUp;
    } frames[] = {{true, true, false}, {false, false, true}, {true, true, false}, {false, true, false}};
    for (const auto& frame : frames) {
        Input::BeginFrame();
        EXPECT_EQ(Input::KeyWentDown("Escape"), frame.wentDown);
        EXPECT_EQ(Input::KeyIsDown("Escape"), frame.isDown);
        EXPECT_EQ(Input::KeyWentUp("Escape"), frame.wentUp);
    }
}

TEST_F(InputTest, StrokesInHasteDoNotPileUpOnSlowMachines) {
    // This makes 80 events in 20 frames. At one event a frame, 60 would still be waiting at the
    // end and D would come far too late; the check after the loop shows that it is seen in the
    // very next frame.
    for (int frame = 0; frame < 20; ++frame) { // five frames a second, ten strokes
        for (int stroke = 0; stroke < 2; ++stroke) {
            Input::Key("J", true);
            Input::Key("J", false);
        }
        Input::BeginFrame();
        EXPECT_TRUE(Input::KeyIsDown("J") || Input::KeyWentUp("J"));
    }
    Input::Key("D", true);
    Input::BeginFrame();
    EXPECT_TRUE(Input::KeyIsDown("D") && !Input::KeyIsDown("J"));
}

TEST_F(InputTest, AKeyThatIsLetGoWithinTheSameFrameWasHeldWhileAnotherWasStruck) {
    Input::Key("Left Ctrl", true);
    Input::BeginFrame();
    Input::Key("A", true);
    // The release waits one frame because another key went down just before it. Otherwise the game
    // would see A without Ctrl and miss the command.
    Input::Key("Left Ctrl", false);
    Input::BeginFrame();
    EXPECT_TRUE(Input::KeyWentDown("A") && Input::KeyIsDown("Left Ctrl"));
    Input::BeginFrame();
    EXPECT_FALSE(Input::KeyIsDown("Left Ctrl"));
}

TEST_F(InputTest, AHeldKeyRepeatsWithoutGoingDownAgain) {
    Input::Key("Backspace", true);
    Input::BeginFrame();
    EXPECT_TRUE(Input::KeyTyped("Backspace"));
    Input::BeginFrame();
    EXPECT_FALSE(Input::KeyTyped("Backspace"));
    // A press of a key that is already down is taken as its repeat: it counts as typed but not as
    // going down.
    Input::Key("Backspace", true);
    Input::BeginFrame();
    EXPECT_TRUE(Input::KeyTyped("Backspace"));
    EXPECT_FALSE(Input::KeyWentDown("Backspace"));
}

// The first frame stops at the press, so the click is seen at (10, 10) although the pointer has
// moved on. The second takes both drags and the release at (30, 10), and the third the move to
// (90, 90) that came after.
TEST_F(InputTest, AClickHappensWhereItWasMadeHoweverFastThePointerMovesOn) {
    Input::Pointer(0, false, {5, 5});
    Input::Pointer(0, false, {10, 10});
    Input::Pointer(0, true, {10, 10});
    Input::Pointer(0, true, {20, 10});
    Input::Pointer(0, true, {30, 10});
    Input::Pointer(0, false, {30, 10});
    Input::Pointer(0, false, {90, 90});

    Input::BeginFrame();
    EXPECT_TRUE(Input::PointerWentDown() && Input::PointerIsDown());
    EXPECT_EQ(Input::PointerPosition(), Vector2(10, 10));
    Input::BeginFrame();
    EXPECT_TRUE(Input::PointerWentUp() && !Input::PointerIsDown());
    EXPECT_EQ(Input::PointerPosition(), Vector2(30, 10));
    // The movement of all drags in the frame is added up: from 10 to 20 to 30 makes 20.
    EXPECT_EQ(Input::Touches().at(0).moved, Vector2(20, 0));
    Input::BeginFrame();
    EXPECT_FALSE(Input::PointerWentUp());
    EXPECT_EQ(Input::PointerPosition(), Vector2(90, 90));
    // A pointer that moves without being pressed has a position but is no touch.
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, FingersKeepTheirOrderAndTellTheirPhase) {
    // Each call begins a new frame, so every check below is one frame later than the one before
    // it.
    const auto phases = [] {
        Input::BeginFrame();
        std::vector<std::pair<int, Phase>> found;
        for (const Input::Touch& touch : Input::Touches()) {
            found.emplace_back(touch.finger, touch.phase);
        }
        return found;
    };
    using testing::ElementsAre;
    using testing::Pair;
    Input::Pointer(1, true, {1, 1});
    Input::Pointer(0, true, {2, 2});
    EXPECT_THAT(phases(), ElementsAre(Pair(1, Phase::Began), Pair(0, Phase::Began)));
    Input::Pointer(0, true, {3, 2});
    EXPECT_THAT(phases(), ElementsAre(Pair(1, Phase::Still), Pair(0, Phase::Moved)));
    Input::Pointer(1, false, {1, 1});
    Input::Pointer(2, false, {7, 7}); // never came down
    EXPECT_THAT(phases(), ElementsAre(Pair(1, Phase::Ended), Pair(0, Phase::Still)));
    // An ended finger is listed for one frame and then gone. The pointer's position is now that of
    // finger 0, the one that is left.
    EXPECT_THAT(phases(), ElementsAre(Pair(0, Phase::Still)));
    EXPECT_EQ(Input::PointerPosition(), Vector2(3, 2));
}

TEST_F(InputTest, TextAndWheelLastOneFrameAndTextNeverOvertakesAKey) {
    Input::Type("中");
    Input::Key("B", true);
    Input::Type("b");
    Input::TurnWheel(1);
    Input::TurnWheel(0.5f);
    Input::Key("Backspace", true);
    // Comes after Backspace and therefore waits for the next frame. Shown together with it, the
    // "c" could not be told from text typed before the key, and the wrong character might be
    // deleted.
    Input::Type("c");
    Input::BeginFrame();
    EXPECT_EQ(Input::TypedText(), "中b");
    // Turns of the wheel within one frame are added up: 1 and 0.5.
    EXPECT_EQ(Input::Wheel(), 1.5f);
    EXPECT_TRUE(Input::KeyTyped("Backspace"));
    Input::BeginFrame();
    EXPECT_EQ(Input::TypedText(), "c");
    EXPECT_EQ(Input::Wheel(), 0);
    Input::BeginFrame();
    EXPECT_EQ(Input::TypedText(), "");
}

TEST_F(InputTest, TheClipboardWorksWithoutAWindow) {
    Input::SetClipboard("copied");
    EXPECT_EQ(Input::Clipboard(), "copied");
}

} // namespace
