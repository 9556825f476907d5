/*
 * Notes how its object stands towards the connected body when the joint is switched on.
 */
#include "engine/physics/Joint.hpp"

#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(Joint);

void Joint::OnEnable() {
    if (connected) {
        const Transform& other = connected->GetTransform();
        m_place = other.DirectionToLocal(GetTransform().Position() - other.Position());
        // Seen in the other's axes: two objects turned alike give no turn.
        m_turn = glm::inverse(other.Rotation()) * GetTransform().Rotation();
    }
}

void Joint::Describe(Fields& fields) {
    fields.Add("connected", &Joint::connected);
    fields.Add("swing", &Joint::swing);
    fields.Add("twist", &Joint::twist);
}

} // namespace engine
