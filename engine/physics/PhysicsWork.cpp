#include "engine/physics/PhysicsWork.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/BodyWorld.hpp"
#include "engine/physics/Triggers.hpp"

namespace engine {

void PhysicsWork::Update() {
    static double waiting = 0; // game time that no step has covered yet
    for (waiting += static_cast<double>(Clock::Delta()); waiting >= StepLength; waiting -= StepLength) {
        BodyWorld::Step(StepLength);
        Triggers::Tell();
    }
}

} // namespace engine
