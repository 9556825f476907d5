// Where an object is, how it is turned and how large. Part of every object.
#pragma once

#include "engine/base/Math.hpp"

namespace engine {

class Object;

class Transform {
public:
    Object& GetObject() const { return m_object; }

    // Relative to the parent.
    const Vector3& LocalPosition() const { return m_position; }
    const Quaternion& LocalRotation() const { return m_rotation; }
    const Vector3& LocalScale() const { return m_scale; }
    Vector3 LocalAngles() const { return ToEuler(m_rotation); }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation); // all zero counts as none
    void SetLocalScale(Vector3 scale);
    void SetLocalAngles(Vector3 degrees) { SetLocalRotation(FromEuler(degrees)); }

    // In the world.
    Vector3 Position() const { return Vector3(LocalToWorld()[3]); }
    Quaternion Rotation() const;
    Vector3 Scale() const; // read only: a turned parent with uneven scale has no exact answer
    Vector3 Angles() const { return ToEuler(Rotation()); }
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    void SetAngles(Vector3 degrees) { SetRotation(FromEuler(degrees)); }

    Vector3 Forward() const { return Rotation() * engine::Forward; }
    Vector3 Right() const { return Rotation() * engine::Right; }
    Vector3 Up() const { return Rotation() * engine::Up; }
    void SetForward(Vector3 direction); // a zero direction changes nothing

    void LookAt(Vector3 point, Vector3 up = engine::Up);
    void TurnTowards(Quaternion rotation, float degrees);       // at most so far
    void Move(Vector3 worldStep) { SetPosition(Position() + worldStep); }

    const Matrix& LocalToWorld() const;
    Matrix WorldToLocal() const; // an axis of scale 0 gives 0
    Vector3 ToWorld(Vector3 point) const { return Vector3(LocalToWorld() * Vector4(point, 1)); }
    Vector3 ToLocal(Vector3 point) const { return Vector3(WorldToLocal() * Vector4(point, 1)); }
    Vector3 DirectionToWorld(Vector3 direction) const { return Rotation() * direction; }
    Vector3 DirectionToLocal(Vector3 direction) const { return glm::inverse(Rotation()) * direction; }

    // Grows whenever the place in the world may have changed. Read the matrix first, then remember the number.
    uint32_t Revision() const { return m_revision; }

private:
    friend class Object;
    explicit Transform(Object& object) : m_object(object) {}
    Transform(const Transform&) = delete;
    const Transform* Parent() const;
    void Changed();

    Object& m_object;
    Vector3 m_position{0};
    Quaternion m_rotation = NoRotation;
    Vector3 m_scale{1};
    mutable Matrix m_toWorld{1};
    mutable bool m_dirty = true;
    uint32_t m_revision = 0;
};

} // namespace engine
