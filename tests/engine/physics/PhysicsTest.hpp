// A piece of ground, walls and people on it, in time that the test turns.
#pragma once

#include "engine/base/Clock.hpp"
#include "engine/physics/CharacterController.hpp"
#include "engine/physics/PhysicsWork.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/SceneWork.hpp"

#include <gtest/gtest.h>

namespace engine {

class PhysicsTest : public testing::Test {
protected:
    PhysicsTest() { Clock::Reset(); }
    // The scene goes before the clock is set back. Both are reached through static calls, so what
    // one test left in them would carry over into the next.
    ~PhysicsTest() override {
        SceneWork::Clear();
        Clock::Reset();
    }

    static BoxCollider& MakeBox(const char* name, Vector3 position, Vector3 size, Vector3 angles = Vector3(0)) {
        Object& object = Object::Make(name);
        object.GetTransform().SetPosition(position);
        object.GetTransform().SetAngles(angles);
        BoxCollider& box = object.Add<BoxCollider>();
        box.SetSize(size);
        return box;
    }
    // Its top lies at a height of 0.
    static BoxCollider& MakeGround(float size = 40) { return MakeBox("ground", {0, -10, 0}, {size, 20, size}); }

    // The lower end lies at 0.93 - 1.8 / 2 = 0.03 above the object's position, so a walker placed
    // at a height of 0 starts just clear of the ground.
    static CharacterController& MakeWalker(Vector3 position) {
        Object& object = Object::Make("walker");
        object.GetTransform().SetPosition(position);
        CharacterController& walker = object.Add<CharacterController>();
        walker.SetRadius(0.4f);
        walker.SetHeight(1.8f);
        walker.SetCentre({0, 0.93f, 0});
        return walker;
    }
    static Vector3 Place(const Component& component) { return component.GetTransform().Position(); }

    // Each round moves the clock on by one step's length before physics looks at it, so counts of
    // steps in the tests can be exact. The scene's own update and sweep follow, as in a frame.
    static void RunSteps(int steps) {
        for (int i = 0; i < steps; ++i) {
            Clock::Advance(PhysicsWork::StepLength);
            PhysicsWork::Update();
            SceneWork::Update();
            SceneWork::Sweep();
        }
    }
};

} // namespace engine
