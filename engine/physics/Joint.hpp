// Holds the rigid body of its object to another one, at the object's own place. It gives way like a shoulder: the
// object's up direction swings, and turns about itself, so many degrees to each side of how both stood when it was
// switched on.
#pragma once

#include "engine/physics/RigidBody.hpp"

namespace engine {

class Joint final : public Component {
public:
    Ref<RigidBody> connected;
    float swing = 40;
    float twist = 15;

    void OnEnable() override;
    static void Describe(Fields& fields);

private:
    friend class BodyWorld;
    Vector3 m_place{0}; // seen from the connected body's object
    Quaternion m_turn = NoRotation;
};

} // namespace engine
