#include "engine/physics/PhysicsWork.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/BodyWorld.hpp"
#include "engine/physics/Triggers.hpp"

namespace engine {

void PhysicsWork::Update() {
    static double waiting = 0; // game time that no step has covered yet
    for (waiting += static_cast<double>(Clock::Delta()); waiting >= StepLength; waiting -= StepLength) {
        // Nothing else moves between two steps of a frame: the last one shows all that has come and gone.
        if (const bool last = waiting < 2 * StepLength; BodyWorld::Step(StepLength) || last) {
            Triggers::Tell();
        }
    }
}

} // namespace engine
