/*
 * Lets rigid bodies fall, fly and collide for a number of fixed steps, then compares where they
 * are with simple mechanics. A step is 0.02 seconds and gravity 20, so 50 steps are one second and
 * a free fall of 10 metres. The first two tests use small balls from the fixture; the last joins a
 * few bones into a ragdoll and throws it. Tolerances are wide where contacts decide the result and
 * narrow where nothing may move.
 */
#include "tests/engine/physics/PhysicsTest.hpp"

#include "engine/physics/Ragdoll.hpp"
#include "engine/physics/RigidBody.hpp"

using namespace engine;

namespace {

struct Landing : Component {
    std::vector<std::string> touched;
    // Notes a name for each call, so a thing that is touched again appears again. The test
    // therefore asks for at least one.
    void OnCollision(Collider& other) override { touched.push_back(other.GetObject().Name()); }
};

class BodyTest : public PhysicsTest {
protected:
    static RigidBody& MakeThing(Vector3 position) {
        Object& object = Object::Make("thing");
        object.GetTransform().SetPosition(position);
        object.Add<SphereCollider>().SetRadius(0.2f);
        return object.Add<RigidBody>();
    }
};

} // namespace

TEST_F(BodyTest, ThrownThingsFallOnTheGroundAndTellIt) {
    MakeGround();
    // Tall, because the ball is about 3.4 metres up when it gets here: 2.3 metres at 4 a second
    // take 0.58 seconds.
    MakeBox("wall", {3, 0, 0}, {1, 20, 10});
    RigidBody& thing = MakeThing({0, 1, 0});
    Landing& landing = thing.GetObject().Add<Landing>();
    // The force acts for one step of 0.02 seconds: 200 and 500 times 0.02 give 4 and 10.
    thing.AddForce(Vector3(2, 5, 0) * 100.0f); // a kilogram: 4 and 10 metres a second
    RunSteps(1);
    EXPECT_NEAR(thing.Velocity().x, 4, 0.1f);
    // The same step already takes off gravity's share, 20 times 0.02.
    EXPECT_NEAR(thing.Velocity().y, 10 - 0.4f, 0.1f);
    RunSteps(150);
    EXPECT_NEAR(Place(thing).y, 0.2f, 0.05f);
    // The wall's face is at 2.5. The centre should stop 0.2 before it, and 0.1 of that is allowed
    // for pressing in.
    EXPECT_LT(Place(thing).x, 2.5f - 0.1f); // the wall
    EXPECT_GE(std::ranges::count(landing.touched, "wall"), 1);
    EXPECT_GE(std::ranges::count(landing.touched, "ground"), 1);
}

TEST_F(BodyTest, WhatItMayNotDo) {
    // The four stand 2 metres apart with a radius of 0.2, so none disturbs another.
    RigidBody& still = MakeThing({0, 5, 0});
    still.frozen = RigidBody::All;
    RigidBody& led = MakeThing({2, 5, 0});
    led.kinematic = true;
    RigidBody& level = MakeThing({4, 5, 0});
    level.frozen = RigidBody::MoveY;
    level.SetVelocity({0, 0, 1});
    RigidBody& ghost = MakeThing({6, 1, 0});
    ghost.detectsCollisions = false;
    MakeGround();
    RunSteps(50);
    EXPECT_EQ(Place(still), Vector3(0, 5, 0));
    EXPECT_EQ(Place(led), Vector3(2, 5, 0));
    EXPECT_NEAR(Place(level).y, 5, 1e-4f);
    EXPECT_NEAR(Place(level).z, 1, 0.1f);
    // Free fall for one second from a height of 1 ends near -9; with a collision it would rest at
    // 0.2.
    EXPECT_LT(Place(ghost).y, -5);
    // The height is frozen for forces, but a new position given to the transform must still reach
    // the body and stay.
    level.GetTransform().SetPosition({4, 8, 0}); // whoever places it, has it there
    RunSteps(1);
    EXPECT_NEAR(Place(level).y, 8, 1e-4f);
}

TEST_F(BodyTest, ASkeletonFallsAsOneBody) {
    MakeGround();
    Object& model = Object::Make("model");
    const auto bone = [](const char* name, Object& parent, Vector3 place, float roll = 0) -> Object& {
        Object& made = Object::Make(name, &parent);
        made.GetTransform().SetLocalPosition(place);
        made.GetTransform().SetLocalAngles({0, 0, roll});
        return made;
    };
    Object& hip = bone("hip", model, {0, 1, 0});
    Object& spine = bone("spine", hip, {0, 0.3f, 0});
    Object& head = bone("head", spine, {0, 0.3f, 0});
    Object& hat = bone("a hat", head, {0, 0.5f, 0});
    // Rolled by 180 degrees, so its own up points down: the shin lands at a height of 0.6 and the
    // foot at 0.2.
    Object& thigh = bone("thigh", hip, {0.12f, 0, 0}, 180);
    Object& shin = bone("shin", thigh, {0, 0.4f, 0});
    bone("foot", shin, {0, 0.4f, 0});
    for (int i = 0; i < 2; ++i) { // the second time changes nothing
        Ragdoll::Build(hip, [](const Object& object) { return object.Name() != "a hat"; });
    }
    const std::vector<RigidBody*> parts = model.GetAllBelow<RigidBody>();
    ASSERT_EQ(parts.size(), 4); // a head and a foot are as stiff as what they hang on
    RunSteps(10);
    // The parts hold their pose until they are set active below. In free fall 10 steps would have
    // cost 0.4 metres.
    EXPECT_NEAR(head.GetTransform().Position().y, 1.6f, 1e-4f);

    for (RigidBody* const part : parts) {
        part->GetObject().SetActive(true);
        // 600 metres a second for 3 seconds would carry the body 1800 metres. The bound of 12
        // shows that the speed is held down.
        part->AddVelocity({0, 300, 600}); // too much for anybody
    }
    RunSteps(150);
    EXPECT_GT(hip.GetTransform().Position().z, 1);
    EXPECT_LT(hip.GetTransform().Position().z, 12);
    for (const Object* const each : {&hip, &spine, &head, &shin}) {
        EXPECT_GT(each->GetTransform().Position().y, -0.05f) << each->Name();
        EXPECT_LT(each->GetTransform().Position().y, 0.8f) << each->Name();
    }
    // The joints must hold: the bones keep their distances of 0.3 and 0.4 although each part moves
    // as a body of its own.
    EXPECT_NEAR(glm::distance(hip.GetTransform().Position(), spine.GetTransform().Position()), 0.3f, 0.05f);
    EXPECT_NEAR(glm::distance(thigh.GetTransform().Position(), shin.GetTransform().Position()), 0.4f, 0.05f);
    // The hat was left out by the filter, so it just rides on the head. The model itself stays at
    // the origin while its bones fly off.
    EXPECT_EQ(hat.GetTransform().LocalPosition(), Vector3(0, 0.5f, 0));
    EXPECT_EQ(model.GetTransform().Position(), Vector3(0));
}
