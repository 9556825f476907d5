/*
 * Keeps position, rotation and scale relative to the parent and works out the world matrix when
 * somebody asks for it. A change marks the transform and all below it dirty; LocalToWorld rebuilds
 * a dirty matrix from the parent's and keeps it. Setters in world terms convert to the parent's
 * space and go through the local ones.
 */
#include "engine/scene/Transform.hpp"

#include "engine/scene/Object.hpp"

#include <glm/gtx/quaternion.hpp>

namespace engine {

const Transform* Transform::Parent() const {
    const Object* const parent = m_object.Parent();
    return parent ? &parent->GetTransform() : nullptr;
}

// Everything below a dirty transform is dirty already, so the walk can stop there.
void Transform::Changed() {
    if (m_dirty) {
        return;
    }
    m_dirty = true;
    // Further changes while dirty do not count, so the number moves again only after the matrix
    // has been read.
    ++m_revision;
    for (const auto& child : m_object.Children()) {
        child->GetTransform().Changed();
    }
}

void Transform::SetLocalPosition(Vector3 position) {
    if (position != m_position) {
        m_position = position;
        Changed();
    }
}

void Transform::SetLocalRotation(Quaternion rotation) {
    m_rotation = Normalized(rotation);
    Changed();
}

void Transform::SetLocalScale(Vector3 scale) {
    if (scale != m_scale) {
        m_scale = scale;
        Changed();
    }
}

const Matrix& Transform::LocalToWorld() const {
    if (m_dirty) {
        m_toWorld = Pose(m_position, m_rotation, m_scale);
        // This cleans the parents first, so no clean transform ends up below a dirty one, which
        // Changed relies on.
        if (const Transform* const parent = Parent()) {
            m_toWorld = parent->LocalToWorld() * m_toWorld;
        }
        m_dirty = false;
    }
    return m_toWorld;
}

// Undoes move, turn and scale in reverse order, afresh at each call. Without turn or parent, at x
// = 10 with scale 2, world x 14 gives 0.5 * 14 - 5 = 2.
Matrix Transform::WorldToLocal() const {
    const auto inverse = [](float scale) { return scale == 0 ? 0 : 1 / scale; };
    const glm::mat3 turnBack = glm::transpose(glm::mat3_cast(m_rotation));
    const Vector3 scale(inverse(m_scale.x), inverse(m_scale.y), inverse(m_scale.z));
    glm::mat3 axes;
    for (int i = 0; i < 3; ++i) {
        axes[i] = turnBack[i] * scale;
    }
    Matrix toLocal(axes);
    toLocal[3] = Vector4(-(axes * m_position), 1);
    const Transform* const parent = Parent();
    return parent ? toLocal * parent->WorldToLocal() : toLocal;
}

Quaternion Transform::Rotation() const {
    const Transform* const parent = Parent();
    return parent ? Normalized(parent->Rotation() * m_rotation) : m_rotation;
}

Vector3 Transform::Scale() const {
    // Measures the world axes along the turned ones, so a negative scale keeps its sign.
    const glm::mat3 axes(LocalToWorld());
    const glm::mat3 turned = glm::mat3_cast(Rotation());
    return {glm::dot(axes[0], turned[0]), glm::dot(axes[1], turned[1]), glm::dot(axes[2], turned[2])};
}

void Transform::SetPosition(Vector3 position) {
    const Transform* const parent = Parent();
    SetLocalPosition(parent ? parent->ToLocal(position) : position);
}

void Transform::SetRotation(Quaternion rotation) {
    const Transform* const parent = Parent();
    // Takes the parent's turn off: 90 degrees wanted below a parent at 30 about the same axis
    // leaves 60.
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * Normalized(rotation) : rotation);
}

void Transform::SetForward(Vector3 direction) {
    if (direction != Vector3(0)) {
        SetRotation(LookRotation(direction));
    }
}

void Transform::LookAt(Vector3 point, Vector3 up) {
    if (point != Position()) {
        SetRotation(LookRotation(point - Position(), up));
    }
}

void Transform::TurnTowards(Quaternion rotation, float degrees) {
    SetRotation(RotateTowards(Rotation(), rotation, degrees));
}

} // namespace engine
