/*
 * Walks a CharacterController into walls, corners, slopes and other walkers and checks where it
 * comes to rest. Each Move is one complete step, with no physics step needed in between; the clock
 * is advanced just where waiting or falling takes time. The walker has a radius of 0.4, from which
 * most of the expected distances follow. Several tests reuse the scene in a loop and destroy their
 * walker and walls each time, as leftovers would stand in the way of the next round.
 */
#include "tests/engine/physics/PhysicsTest.hpp"

#include "engine/physics/MeshCollider.hpp"
#include "engine/physics/Physics.hpp"

using namespace engine;

namespace {

constexpr Vector3 Down{0, -5, 0};

class CharacterTest : public PhysicsTest {
protected:
    CharacterTest() { MakeGround(); }

    static void Walk(CharacterController& walker, Vector3 step, int times) {
        for (int i = 0; i < times; ++i) {
            // The downward part keeps the walker on the ground; what is left of the 5 metres is
            // cut off there.
            walker.Move(step + Down);
        }
    }
};

} // namespace

TEST_F(CharacterTest, NoStepIsLongEnoughForAThinWall) {
    MakeBox("barrier", {0, 2, 5}, {6, 4, 0});
    for (const float step : {0.01f, 0.13f, 1.0f, 5.0f, 30.0f}) {
        CharacterController& walker = MakeWalker({0, 0, 0});
        // Enough steps for about 10 metres, twice the way to the wall: 1001 of 0.01, but a single
        // one of 30.
        Walk(walker, {0, 0, step}, static_cast<int>(10 / step) + 1);
        // A box without depth counts as reaching 0.05 to either side, and the walker's radius
        // comes on top. The turned wall in the next test, one metre thick, shows no such extra.
        EXPECT_NEAR(Place(walker).z, 5 - 0.05f - 0.4f, 0.01f) << step;
        walker.GetObject().DestroyNow();
    }
}

TEST_F(CharacterTest, ItSlidesAlongTurnedWalls) {
    MakeBox("wall", {0, 1, 5}, {20, 3, 1}, {0, 30, 0}); // its right end lies nearer
    CharacterController& walker = MakeWalker({0, 0, 0});
    Walk(walker, {0, 0, 0.13f}, 120);
    EXPECT_LT(Place(walker).x, -5); // along the wall, not stuck and not through it
    EXPECT_GT(Place(walker).z, 5);
    const Vector3 along(std::cos(glm::radians(30.0f)), 0, -std::sin(glm::radians(30.0f)));
    // The length of the cross product is the distance from the wall's middle line: half its
    // thickness, 0.5, plus the radius of 0.4.
    EXPECT_NEAR(glm::length(glm::cross(along, Place(walker) - Vector3(0, 0, 5))), 0.9f, 0.01f);
}

TEST_F(CharacterTest, CornersHoldIt) {
    // Two walls that meet in front of the walker, in ever sharper corners.
    for (const float half : {80.0f, 45.0f, 30.0f, 15.0f}) {
        const Vector3 angles[] = {{0, half, 0}, {0, -half, 0}};
        Object* walls[2];
        for (int i = 0; i < 2; ++i) {
            // Each wall is 10 long and its centre is set back by 5, so both end at z = 8 and open
            // towards the walker. The angle between them is twice half: 160 degrees at first, 30
            // at last.
            const Vector3 along = FromEuler(angles[i]) * Forward;
            walls[i] = &MakeBox("wall", Vector3(0, 1, 8) - along * 5.0f, {0.2f, 3, 10}, angles[i]).GetObject();
        }
        CharacterController& walker = MakeWalker({0.1f, 0, 2});
        Vector3 before;
        for (int i = 0; i < 200; ++i) {
            // Ends up as the place before the last step. A walker at rest moves less than 0.02
            // there, though asked to go 0.13.
            before = Place(walker);
            Walk(walker, {0.02f, 0, 0.13f}, 1);
        }
        EXPECT_LT(Place(walker).z, 8 - 0.4f) << half;
        EXPECT_GT(Place(walker).z, 0) << half;
        EXPECT_LT(std::abs(Place(walker).x), 1) << half;
        EXPECT_LT(glm::distance(before, Place(walker)), 0.02f) << half; // and it does not tremble
        for (Object* const object : {walls[0], walls[1], &walker.GetObject()}) {
            object->DestroyNow();
        }
    }
}

TEST_F(CharacterTest, ABarrierThatClosesOnItPutsItBeside) {
    BoxCollider& barrier = MakeBox("barrier", {0, 2, 0}, {6, 4, 0});
    // Switched off while the two are placed, so that they can stand inside it when it comes back.
    barrier.SetEnabled(false);
    CharacterController& near = MakeWalker({0, 0, -0.02f});
    CharacterController& far = MakeWalker({1, 0, 0.3f});
    barrier.SetEnabled(true);
    near.Move(Down);
    far.Move(Down);
    // Each leaves on the side where its centre already is: -0.02 goes to -0.45 and 0.3 to 0.45.
    EXPECT_NEAR(Place(near).z, -0.45f, 0.01f);
    EXPECT_NEAR(Place(far).z, 0.45f, 0.01f);
}

TEST_F(CharacterTest, OthersStopItUnlessTheyIgnoreEachOther) {
    CharacterController& other = MakeWalker({0, 0, 3});
    CharacterController& walker = MakeWalker({0, 0, 0});
    Walk(walker, {0, 0, 0.1f}, 40);
    // Two radii of 0.4 keep the centres 0.8 apart.
    EXPECT_NEAR(Place(walker).z, 2.2f, 0.01f);
    EXPECT_EQ(Place(other), Vector3(0, 0, 3)); // nobody is pushed away
    Walk(walker, {0.02f, 0, 0.1f}, 60);
    EXPECT_GT(Place(walker).z, 4); // but one slides around them

    walker.GetTransform().SetPosition({0, 0, 0});
    walker.Ignore(other);
    // 30 steps of 0.1 end exactly on the other's spot, so the parting below has to start without
    // any direction between the two.
    Walk(walker, {0, 0, 0.1f}, 30);
    EXPECT_NEAR(Place(walker).z, 3, 0.01f);
    walker.Ignore(other, false);
    Walk(walker, Vector3(0), 1);
    EXPECT_NEAR(glm::distance(Place(walker), Place(other)), 0.05f, 0.01f); // they come apart softly
    // One step parts them by 0.05, so the remaining 0.75 take 15 of these 20.
    Walk(walker, Vector3(0), 20);
    EXPECT_NEAR(glm::distance(Place(walker), Place(other)), 0.8f, 0.01f);

    walker.GetTransform().SetPosition({0, 0, 0});
    walker.GetObject().SetLayer(11);
    other.GetObject().SetLayer(12);
    Layers::SetCollide(11, 12, false);
    Walk(walker, {0, 0, 0.1f}, 30);
    // The table belongs to no walker, so it is set back for whatever runs later.
    Layers::SetCollide(11, 12, true);
    EXPECT_NEAR(Place(walker).z, 3, 0.01f);
}

TEST_F(CharacterTest, TwoWhoWalkAgainstEachOtherSqueezePast) {
    // The inner faces are at -0.4 and 0.4, which is exactly as wide as one walker.
    MakeBox("wall", {0.9f, 1, 0}, {1, 3, 8}); // room for one
    MakeBox("wall", {-0.9f, 1, 0}, {1, 3, 8});
    CharacterController& one = MakeWalker({0, 0, -3});
    CharacterController& other = MakeWalker({0, 0, 3});
    for (int i = 0; i < 300; ++i) {
        // Waiting is measured in time, so each round counts as a thirtieth of a second.
        Clock::Advance(1 / 30.0f);
        one.Move(Vector3(0, 0, 0.1f) + Down);
        other.Move(Vector3(0, 0, -0.1f) + Down);
        // They start 6 metres apart and close in by 0.2 a round, so they meet after 26 rounds. In
        // the first 30, nobody may be past the other; 0.75 leaves some play below the 0.8 of two
        // radii.
        EXPECT_TRUE(i > 29 || Place(one).z < Place(other).z - 0.75f); // not before they have waited
    }
    EXPECT_GT(Place(one).z, 2);
    EXPECT_LT(Place(other).z, -2);
}

TEST_F(CharacterTest, WhatIsLowIsClimbed) {
    MakeBox("step", {0, 0.1f, 4}, {4, 0.25f, 4});         // 0.225 high
    MakeBox("ramp", {10, 0, 4}, {4, 1, 12}, {-30, 0, 0}); // rises to the front
    MakeBox("roof slope", {-10, 0, 4}, {4, 1, 12}, {-60, 0, 0});
    MeshCollider& hill = Object::Make("hill").Add<MeshCollider>();
    hill.SetSurface({{14, 0, 1}, {14, 2, 5}, {18, 2, 5}, {18, 0, 1}}, {0, 1, 2, 0, 2, 3});
    struct Case {
        const char* on;
        float x;
        float height; // at z = 4
    };
    // Above its centre the ramp is 0.5 / cos 30 = 0.58 high. The hill rises 2 metres over 4, which
    // gives 1.5 at z = 4. At 60 degrees the roof is too steep, so the walker stays at its foot.
    const Case cases[] = {{"step", 0, 0.225f}, {"ramp", 10, 0.58f}, {"slope", -10, 0}, {"hill", 16, 1.5f}};
    for (const Case& each : cases) {
        CharacterController& walker = MakeWalker({each.x, 1, -4});
        // A step without direction sets the walker down from a height of 1 before it starts to
        // walk.
        Walk(walker, Vector3(0), 1);
        ASSERT_NEAR(Place(walker).y, 0, 0.001f);
        Walk(walker, {0, 0, 0.1f}, 80);
        EXPECT_NEAR(Place(walker).y, each.height, 0.02f) << each.on;
        EXPECT_TRUE(walker.Grounded()) << each.on;
    }
}

TEST_F(CharacterTest, ItEndsOnTheGroundOrFalls) {
    CharacterController& walker = MakeWalker({0, 3, 0});
    walker.Move({0, -0.5f, 0});
    EXPECT_FALSE(walker.Grounded());
    EXPECT_NEAR(Place(walker).y, 2.5f, 1e-4f);
    walker.Move(Down);
    EXPECT_TRUE(walker.Grounded());
    EXPECT_NEAR(Place(walker).y, 0, 1e-4f);

    walker.GetTransform().SetPosition({3, -0.7f, 3}); // put too deep, it comes up instead of being pushed to the edge
    walker.Move(Down);
    EXPECT_NEAR(glm::distance(Place(walker), Vector3(3, 0, 3)), 0, 0.01f);

    walker.GetTransform().SetPosition({50, 0, 0}); // where the ground ends
    walker.Move(Down);
    EXPECT_NEAR(Place(walker).y, -5, 1e-4f);

    walker.GetTransform().SetPosition({0, 5, 0});
    float seconds = 0;
    // The step into the void has left Grounded false, without which this loop would not begin. The
    // 5 seconds end it if the walker never lands.
    for (; !walker.Grounded() && seconds < 5; seconds += 0.02f) {
        Clock::Advance(0.02f);
        // The 100 upwards must be ignored: the fall takes as long as one from rest, sqrt(2 * 5 /
        // 20) = 0.71 seconds, while x grows by a metre a second.
        walker.SimpleMove({1, 100, 0});
    }
    EXPECT_NEAR(seconds, std::sqrt(2 * 5 / 20.0f), 0.05f);
    EXPECT_NEAR(Place(walker).x, seconds, 0.02f);

    walker.SetEnabled(false);
    // Switched off, it does not move at all, so x is still what the fall left.
    walker.Move({1, 0, 0});
    EXPECT_NEAR(Place(walker).x, seconds, 0.02f);
}

TEST_F(CharacterTest, RaysHitIt) {
    CharacterController& walker = MakeWalker({0, 0, 5});
    const auto hit = Physics::Cast({{0, 1, 0}, Forward}, 10);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->object, &walker.GetObject());
    // 5 metres less the radius of 0.4. At twice the scale the radius is 0.8, which leaves 4.2.
    EXPECT_NEAR(hit->distance, 4.6f, 1e-3f);
    walker.GetTransform().SetLocalScale(Vector3(2));
    EXPECT_NEAR(Physics::Cast({{0, 1, 0}, Forward}, 10)->distance, 4.2f, 1e-3f);
}
