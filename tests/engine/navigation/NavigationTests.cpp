/*
 * Checks path finding on a small baked floor, and the agents that follow such paths. The fixture
 * builds floor, walls and mesh before a test body runs, so queries can be made at once. The first
 * two tests question NavigationMesh directly; the later ones move an agent or a walker in small
 * steps and measure where it stands in between. The expected numbers come from the geometry in the
 * fixture, so moving a box there shifts the bounds further down.
 */
#include "tests/engine/physics/PhysicsTest.hpp"

#include "engine/navigation/NavigationAgent.hpp"
#include "engine/physics/Physics.hpp"

using namespace engine;
using Status = NavigationPath::Status;

namespace {

constexpr int Ground = 10;

// 20 by 20 metres. A wall divides it but for a gap at its right end, and shuts a chamber in the back left corner.
class NavigationTest : public PhysicsTest {
protected:
    NavigationTest() {
        const auto add = [&](BoxCollider& box, int layer) {
            box.GetObject().SetParent(&place);
            box.GetObject().SetLayer(layer);
        };
        // The wall spans x from -10 to 6 and z from -0.5 to 0.5, which leaves a gap from 6 to 10.
        // The chamber's side runs from it to z = 10, at x from -5.5 to -4.5.
        add(MakeGround(20), Ground);
        add(MakeBox("wall", {-2, 1.5f, 0}, {16, 3, 1}), 15);
        add(MakeBox("chamber", {-5, 1.5f, 5}, {1, 3, 10}), 15);
        add(MakeBox("slab", {5, 0.05f, -5}, {2, 0.1f, 2}), 15); // low enough to walk over
        // Baking comes last, when the colliders already stand below place. The mask names the
        // ground's layer alone, yet the tests count on the walls of layer 15 to bar the way and on
        // the slab not to.
        place.Add<NavigationMesh>().Bake({&place, nullptr}, 1u << Ground);
    }

    Object& place = Object::Make("place");
};

} // namespace

TEST_F(NavigationTest, PathsLeadAroundWalls) {
    struct Case {
        Vector3 from, to;
        Status status;
        size_t corners; // at least; 2 is straight there
    };
    const Case cases[] = {
        {{0, 0, -5}, {3, 0, -5}, Status::Complete, 2},
        {{0, 0, -5}, {8, 0, -5}, Status::Complete, 2},    // over the slab
        {{0, 0, -5}, {0, 0, 5}, Status::Complete, 4},     // through the gap
        {{0, 0, -5}, {0, 0, -0.2f}, Status::Complete, 2}, // inside the wall: beside it
        {{0, 0, -5}, {-8, 0, 5}, Status::Partial, 4},     // into the chamber
        {{0, 0, -5}, {0, 0, 50}, Status::Invalid, 0},
        {{0, 0, -50}, {0, 0, 5}, Status::Invalid, 0},
    };
    for (const Case& each : cases) {
        const NavigationPath path = NavigationMesh::FindPath(each.from, each.to);
        EXPECT_EQ(path.status, each.status) << &each - cases;
        // A straight way has exactly 2 corners and a failed one none. A bent one may have more
        // than its minimum, so the number of corners around the wall's end is left open.
        EXPECT_TRUE(each.corners > 2 ? path.corners.size() >= each.corners : path.corners.size() == each.corners)
            << &each - cases;
        // Written as i + 1 < size() because size() - 1 would wrap around for the empty path of an
        // invalid case.
        for (size_t i = 0; i + 1 < path.corners.size(); ++i) {
            const Vector3 leg = path.corners[i + 1] - path.corners[i];
            // A ray one metre up clears the slab, whose top is at 0.1, but strikes a wall if the
            // leg cuts through it.
            EXPECT_FALSE(Physics::Cast({path.corners[i] + Up, Normalized(leg)}, glm::length(leg))) << &each - cases;
            EXPECT_NEAR(path.corners[i].y, 0, 0.01f);
        }
    }
    const NavigationPath around = NavigationMesh::FindPath({0, 0, -5}, {0, 0, 5});
    EXPECT_EQ(around.corners.front(), Vector3(0, around.corners.front().y, -5));
    // The wall ends at x = 6, so the first bend must keep 0.2 to 0.8 metres away from it.
    EXPECT_GT(around.corners[1].x, 6.2f); // with a margin to the wall
    EXPECT_LT(around.corners[1].x, 6.8f);
    EXPECT_EQ(NavigationMesh::FindPath({0, 0, -5}, {3, 0, -5}, 1u << 5).status, Status::Invalid); // no such area
}

TEST_F(NavigationTest, TheNearestPointIsOnOpenGround) {
    const uint32_t walkable = NavigationMesh::Areas("Walkable");
    EXPECT_EQ(NavigationMesh::Areas("water"), 0);
    // At z = 0.2 the wall's face at 0.5 is nearer than the one at -0.5, so the answer lies on the
    // far side, between 0.65 and 1.15.
    const auto nearest = NavigationMesh::Nearest({0, 0, 0.2f}, 100, walkable);
    ASSERT_TRUE(nearest);
    EXPECT_NEAR(nearest->z, 0.9f, 0.25f);
    // The ground ends at z = 10, 50 metres from this point: within a reach of 100, but not within
    // the 10 of the next check.
    EXPECT_NEAR(glm::distance(*NavigationMesh::Nearest({0, 0, 60}, 100), Vector3(0, 0, 9.5f)), 0, 0.3f);
    EXPECT_FALSE(NavigationMesh::Nearest({0, 0, 60}, 10));
    place.DestroyNow();
    EXPECT_FALSE(NavigationMesh::Nearest({0, 0, 0}, 100));
    EXPECT_EQ(NavigationMesh::FindPath({0, 0, -5}, {3, 0, -5}).status, Status::Invalid);
}

TEST_F(NavigationTest, AnAgentWalksToItsDestination) {
    Object& object = Object::Make("agent");
    object.GetTransform().SetPosition({0, 0, -5});
    NavigationAgent& agent = object.Add<NavigationAgent>();
    agent.speed = 5;
    agent.acceleration = 360;
    agent.angularSpeed = 3600;
    agent.SetDestination({0, 0, 5});
    RunSteps(50);
    // 50 steps make one second. The first leg to the gap is over 7 metres long, so after 5 the
    // agent is still on it and its distance from the start equals the way it walked.
    EXPECT_NEAR(glm::distance(Place(agent), Vector3(0, 0, -5)), 5, 0.2f);
    EXPECT_GT(object.GetTransform().Forward().x, 0.8f); // looks to the gap
    agent.Stop();
    const Vector3 halt = Place(agent);
    RunSteps(5);
    EXPECT_EQ(Place(agent), halt);
    agent.SetDestination({0, 0, 5});
    // Adding up the steps shows detours that the end position would hide. About 12 metres of the
    // way are left at this point.
    float length = 0;
    for (int i = 0; i < 300 && agent.Walking(); ++i) {
        const Vector3 before = Place(agent);
        RunSteps(1);
        length += glm::distance(before, Place(agent));
        EXPECT_FALSE(std::abs(Place(agent).z) < 0.6f && Place(agent).x < 6.2f);
    }
    EXPECT_FALSE(agent.Walking());
    EXPECT_NEAR(glm::distance(Place(agent), Vector3(0, 0, 5)), 0, 0.01f);
    EXPECT_LT(length, 14);
}

TEST_F(NavigationTest, PathsBendAroundThoseWhoStandInTheWay) {
    CharacterController& walker = MakeWalker({0, 0, -8});
    Object& follower = Object::Make("FollowObject", &walker.GetObject());
    follower.GetTransform().SetLocalPosition(Vector3(0));
    const NavigationAgent& agent = follower.Add<NavigationAgent>();
    // Standing 0.1 to the right of the straight line makes the left side the shorter way around,
    // hence the negative x expected of the bend.
    CharacterController& other = MakeWalker({0.1f, 0, -5});
    Clock::Advance(1);
    const NavigationPath path = agent.FindPath({0, 0, -2});
    ASSERT_EQ(path.corners.size(), 3);
    EXPECT_LT(path.corners[1].x, -0.5f);                     // on the nearer side
    EXPECT_EQ(agent.FindPath({0, 0, -5}).corners.size(), 2); // to that one itself
    Vector3 closest(100);
    for (int i = 0; i < 200 && glm::distance(Place(walker), Vector3(0, 0, -2)) > 0.2f; ++i) {
        // The path is asked for anew before each step and just its first leg is followed, so
        // corners[0] is where the walker stands now.
        const NavigationPath now = agent.FindPath({0, 0, -2});
        walker.Move(Normalized(now.corners[1] - now.corners[0]) * 0.1f + Vector3(0, -1, 0));
        const Vector3 between = Place(walker) - Place(other);
        closest = glm::length(between) < glm::length(closest) ? between : closest;
    }
    EXPECT_NEAR(Place(walker).z, -2, 0.2f);
    // Two radii of 0.4 make 0.8: the walker got past without touching, rather than by sliding
    // along the other.
    EXPECT_GT(glm::length(closest), 0.8f);
    // Ignoring is set on the walker, while the agent sits on a child object. The path must respect
    // it all the same and run straight again.
    walker.Ignore(other);
    walker.GetTransform().SetPosition({0, 0, -8});
    EXPECT_EQ(agent.FindPath({0, 0, -2}).corners.size(), 2);
}

// Led by a stick: the destination is always a metre ahead.
TEST_F(NavigationTest, AnAgentWalksThroughNobody) {
    const CharacterController& other = MakeWalker({0.05f, 0, -5});
    Object& object = Object::Make("agent");
    object.GetTransform().SetPosition({0, 0, -8});
    NavigationAgent& agent = object.Add<NavigationAgent>();
    for (int i = 0; i < 150; ++i) {
        // The destination moves along with the agent, so for a while it falls on the spot where
        // the other stands and cannot be reached.
        agent.SetDestination(Place(agent) + Forward);
        RunSteps(1);
        EXPECT_GT(glm::distance(Place(agent), Place(other)), 0.85f);
    }
    EXPECT_GT(Place(agent).z, -4); // but around
}
