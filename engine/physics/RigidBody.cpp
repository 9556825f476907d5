/*
 * Turns forces into velocity, tells whether a body can move by itself, and finds the body an
 * object belongs to.
 */
#include "engine/physics/RigidBody.hpp"

#include "engine/physics/PhysicsWork.hpp"
#include "engine/physics/Triggers.hpp"
#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(RigidBody);

void RigidBody::AddForce(Vector3 newtons) {
    // 100 N on 2 kg add 1 m/s in a step of 0.02 s. The lower limit keeps a mass of 0 from dividing
    // by zero.
    AddVelocity(newtons / std::max(mass, 0.001f) * PhysicsWork::StepLength);
}

void RigidBody::LookAround() const {
    Triggers::Tell(&GetObject());
}

bool RigidBody::Flies() const {
    // Without gravity a resting body does not fly until something gives it velocity or spin.
    return Running() && !kinematic && (frozen & All) != All &&
           (gravity || m_velocity != Vector3(0) || m_spin != Vector3(0));
}

Object* RigidBody::Above(const Object& object) {
    static const ComponentKind& body = KindOf<RigidBody>();
    // Starts with the object itself, and stops at once when no body is running anywhere.
    for (const Object* each = &object; each && !AllRunning().empty(); each = each->Parent()) {
        for (const auto& component : each->Components()) {
            if (&component->Kind() == &body && component->Running()) {
                return &component->GetObject();
            }
        }
    }
    return nullptr;
}

void RigidBody::Describe(Fields& fields) {
    fields.Add("gravity", &RigidBody::gravity);
    fields.Add("kinematic", &RigidBody::kinematic);
    fields.Add("detects collisions", &RigidBody::detectsCollisions);
    fields.Add("mass", &RigidBody::mass);
    fields.Add("fastest", &RigidBody::fastest);
    fields.Add("frozen", &RigidBody::frozen);
    fields.Add("moves parent", &RigidBody::movesParent);
}

} // namespace engine
