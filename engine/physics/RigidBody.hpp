// Makes the solid colliders of its object and of those below it one body, which flies, falls and is pushed. Colliders
// with a body also set off triggers that do not move themselves.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

namespace engine {

class RigidBody final : public Listed<RigidBody> {
public:
    bool gravity = true;
    bool kinematic = false;        // only its transform moves it
    bool detectsCollisions = true; // otherwise it passes through everything
    float mass = 1;                // kg
    float fastest = 100;           // metres a second, however hard it is pushed

    enum Axis : uint32_t { MoveX = 1, MoveY = 2, MoveZ = 4, TurnX = 8, TurnY = 16, TurnZ = 32, All = 63 };
    uint32_t frozen = 0; // axes of the world along or about which it does not move

    // A part of a ragdoll is an object below its bone and carries the bone with it.
    bool movesParent = false;

    void AddForce(Vector3 newtons);                            // for one step of 0.02 s
    void AddVelocity(Vector3 change) { m_velocity += change; } // metres a second, whatever its mass
    void SetVelocity(Vector3 velocity) { m_velocity = velocity; }
    const Vector3& Velocity() const { return m_velocity; }

    // Tells its triggers at once whom they have met: for what flies far within a frame, and looks on its way.
    void LookAround() const;

    bool Flies() const; // whether anything but its transform may move it now

    // The nearest object, from this one upwards, that has a running body.
    static Object* Above(const Object& object);

    static void Describe(Fields& fields);

private:
    friend class BodyWorld;
    Vector3 m_velocity{0};
    Vector3 m_spin{0}; // radians a second
};

} // namespace engine
