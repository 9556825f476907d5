/*
 * Checks which trigger messages colliders send when they meet, part, are switched on or off, or
 * are destroyed. A Listener writes each enter and exit into one shared list, as "zone +walker" or
 * "zone -walker". The tests move things, run a few physics steps and then take the list with
 * Heard(), which also empties it. So each expectation covers just what happened since the last
 * look, and an unexpected line shows up in the next one.
 */
#include "tests/engine/physics/PhysicsTest.hpp"

#include "engine/physics/Layers.hpp"
#include "engine/physics/RigidBody.hpp"

#include <gmock/gmock.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

std::vector<std::string> heard;

std::vector<std::string> Heard() {
    return std::exchange(heard, {});
}

struct Listener : Component {
    std::function<void()> answer;
    void OnTriggerEnter(Collider& other) override {
        heard.push_back(GetObject().Name() + " +" + other.GetObject().Name());
        // The line is already written when the answer runs, so an answer that destroys either
        // object cannot lose it.
        if (answer) {
            answer();
        }
    }
    void OnTriggerExit(Collider& other) override {
        heard.push_back(GetObject().Name() + " -" + other.GetObject().Name());
    }
};

struct Guard : Component {
    int steps = 0;
    void OnTriggerStay(Collider&) override { ++steps; }
};

class TriggerTest : public PhysicsTest {
protected:
    // The list outlives a test, so lines left by the one before are dropped here.
    TriggerTest() { Heard(); }

    // Reaches 2 from its position to every side: at z = 10 it spans 8 to 12.
    static BoxCollider& MakeZone(Vector3 position) {
        BoxCollider& zone = MakeBox("zone", position, {4, 4, 4});
        zone.SetTrigger(true);
        zone.GetObject().Add<Listener>();
        return zone;
    }
    static SphereCollider& MakeBall(const char* name, Object* parent, float radius) {
        Object& object = Object::Make(name, parent);
        object.GetTransform().SetLocalPosition(Vector3(0));
        SphereCollider& ball = object.Add<SphereCollider>();
        ball.SetTrigger(true);
        ball.SetRadius(radius);
        return ball;
    }
};

} // namespace

TEST_F(TriggerTest, AZoneTellsWhoComesStaysAndGoes) {
    MakeGround();
    MakeBox("wall", {0, 1, 10}, Vector3(2)); // never moves: nobody cares
    Guard& guard = MakeZone({0, 1, 10}).GetObject().Add<Guard>();
    CharacterController& walker = MakeWalker({0, 0, 0});
    RunSteps(3);
    EXPECT_THAT(Heard(), IsEmpty());
    // The walker's side comes to 7.65 + 0.4 = 8.05, which is 0.05 inside the zone.
    walker.GetTransform().SetPosition({0, 0, 7.65f}); // the side reaches in
    RunSteps(5);
    EXPECT_THAT(Heard(), ElementsAre("zone +walker"));
    // The first of the five steps is the enter, the other four are stays.
    EXPECT_EQ(guard.steps, 4);
    Clock::SetTimeScale(0);
    // The side is now at 7.95 and outside, but with time standing still the exit has to wait until
    // the scale is 1 again.
    walker.GetTransform().SetPosition({0, 0, 7.55f});
    RunSteps(5);
    EXPECT_THAT(Heard(), IsEmpty());
    Clock::SetTimeScale(1);
    RunSteps(5);
    EXPECT_THAT(Heard(), ElementsAre("zone -walker"));
}

TEST_F(TriggerTest, WhatIsSwitchedOnEntersAnew) {
    BoxCollider& zone = MakeZone({0, 1, 0});
    CharacterController& walker = MakeWalker({0, 0, 0});
    // Off before the first step, so the overlap that is there from the start goes unnoticed.
    zone.GetObject().SetActive(false);
    RunSteps(2);
    EXPECT_THAT(Heard(), IsEmpty());
    for (int i = 0; i < 2; ++i) {
        zone.GetObject().SetActive(true);
        RunSteps(2);
        EXPECT_THAT(Heard(), ElementsAre("zone +walker"));
        zone.GetObject().SetActive(false); // nobody hears that
        RunSteps(2);
        EXPECT_THAT(Heard(), IsEmpty());
    }
    zone.GetObject().SetActive(true);
    RunSteps(1);
    // The same from the other side: switching off the walker's collider brings no exit either, and
    // the list ends up with two enters in a row.
    walker.SetEnabled(false);
    RunSteps(1);
    walker.SetEnabled(true);
    RunSteps(1);
    EXPECT_THAT(Heard(), ElementsAre("zone +walker", "zone +walker"));
}

// How actors notice each other: a wide ball around one, a small one with a body in the other.
TEST_F(TriggerTest, TriggersNoticeEachOther) {
    Object& one = MakeWalker({0, 0, 0}).GetObject();
    Object& other = MakeWalker({0, 0, 20}).GetObject();
    SphereCollider& range = MakeBall("range", &one, 12);
    range.GetObject().Add<Listener>();
    SphereCollider& sign = MakeBall("sign", &other, 0.1f);
    sign.GetObject().Add<RigidBody>().kinematic = true;
    RunSteps(1);
    Heard(); // its own walker
    // The sign reaches back to 12.05 - 0.1 = 11.95 and the walker to about 11.66. Both are within
    // 12 and both are outside 11, so changing the radius below is enough to lose them.
    other.GetTransform().SetPosition({0, 0, 12.05f});
    RunSteps(1);
    EXPECT_THAT(Heard(), UnorderedElementsAre("range +sign", "range +walker"));
    range.SetRadius(11);
    RunSteps(1);
    EXPECT_THAT(Heard(), UnorderedElementsAre("range -sign", "range -walker"));
    range.SetRadius(12);
    // Back at radius 12 the walker enters alone, as layers 0 and 16 do not meet now. Allowing the
    // pair again brings the sign's enter without anything moving.
    sign.GetObject().SetLayer(16);
    Layers::SetCollide(0, 16, false);
    RunSteps(1);
    EXPECT_THAT(Heard(), ElementsAre("range +walker"));
    Layers::SetCollide(0, 16, true);
    RunSteps(1);
    EXPECT_THAT(Heard(), ElementsAre("range +sign"));
    range.Ignore(sign);
    RunSteps(1);
    EXPECT_THAT(Heard(), ElementsAre("range -sign"));
}

// A missile: its collider lies below the object that has the body and listens.
TEST_F(TriggerTest, ABodyHearsWhatItsPartsTouch) {
    MakeBox("wall", {0, 1, 5}, {4, 4, 1}, {0, 20, 0});
    Object& missile = Object::Make("missile");
    RigidBody& body = missile.Add<RigidBody>();
    body.gravity = false;
    // With no gravity and everything frozen, the missile moves just where the test puts it.
    body.frozen = RigidBody::All;
    missile.Add<Listener>();
    Object& part = Object::Make("part", &missile);
    part.Add<BoxCollider>().SetTrigger(true);
    RunSteps(1);
    EXPECT_THAT(Heard(), IsEmpty());
    // The wall is turned by 20 degrees, so its face is 0.8 × cos 20° - 0.5, about 0.25, away from
    // the missile's centre.
    missile.GetTransform().SetPosition({0, 1, 4.2f});
    RunSteps(1);
    EXPECT_THAT(Heard(), ElementsAre("missile +wall"));
}

TEST_F(TriggerTest, AnswersMayEndAnybody) {
    BoxCollider& zone = MakeZone({0, 1, 0});
    Object& one = MakeWalker({0, 0, 0}).GetObject();
    Object& other = MakeWalker({1, 0, 0}).GetObject();
    // Whichever walker is reported first, its message ends both, so the second must not be
    // reported any more: one line, in either order.
    zone.GetObject().Get<Listener>()->answer = [&] {
        one.DestroyNow();
        other.DestroyNow();
    };
    RunSteps(1);
    EXPECT_EQ(Heard().size(), 1);
    MakeWalker({0, 0, 0});
    // Replaced before the next step, because the old answer refers to two destroyed walkers. This
    // one ends the listening zone in the middle of its own message, and the second step shows that
    // nothing more comes from it.
    zone.GetObject().Get<Listener>()->answer = [&] { zone.GetObject().DestroyNow(); };
    RunSteps(2);
    EXPECT_EQ(Heard().size(), 1);
}
