// The physics' part of a frame, called by the frame loop before the updates, and by tests.
#pragma once

namespace engine {

class PhysicsWork {
public:
    static constexpr float StepLength = 0.02f; // seconds of game time

    // As many steps as the clock has moved on: bodies fly and fall, then triggers tell who has come and gone.
    static void Update();
};

} // namespace engine
