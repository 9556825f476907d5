// A shape that can be touched. On UI layers it only takes touches; elsewhere it is part of the simulation: solid things
// stop rays, characters and thrown bodies; triggers let everything through and tell who is inside (Component's
// OnTrigger… hooks, heard on the collider's object and on that of its rigid body).
#pragma once

#include "engine/base/Math.hpp"
#include "engine/physics/Shape.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/ComponentKind.hpp"

#include <optional>
#include <vector>

namespace engine {

struct RayHit {
    Object* object = nullptr;
    Vector3 point{0};
    Vector3 normal{0};
    float distance = 0;
};

class Collider : public Component {
public:
    bool IsTrigger() const { return m_trigger; }
    void SetTrigger(bool trigger) { m_trigger = trigger; }

    // 0 to 1, for thrown bodies: how much it holds what slides along it, how much of a fall springs back.
    float friction = 0.6f;
    float bounce = 0;

    // Where a ray enters the shape, at most `length` away; a ray that starts inside does not enter.
    virtual std::optional<RayHit> Hit(const Ray& ray, float length) const;

    const Shape& InWorld() const; // as it stands now

    // Lets two colliders pass through each other, triggers unnoticed, until one of them is switched off.
    void Ignore(Collider& other, bool ignore = true);
    // By their layers, and unless they ignore each other.
    bool Meets(const Collider& other) const;

    static const std::vector<Collider*>& AllRunning();   // in no order
    static const std::vector<Collider*>& AllSimulated(); // without those that only take touches

protected:
    void OnEnable() override;
    void OnDisable() override;
    static void DescribeCollider(Fields& fields);

    virtual Shape MakeShape() const = 0;
    void ShapeChanged() { m_shapeKnown = false; } // another size, not another place

private:
    friend class Triggers;

    bool m_trigger = false;
    mutable bool m_shapeKnown = false;
    mutable uint32_t m_shapeRevision = 0; // of the transform that the shape was made for
    mutable Shape m_shape;
    size_t m_place = 0;               // among the running ones
    std::vector<Collider*> m_ignored; // both sides know each other
    size_t m_visitor = 0;             // its number among those who can be inside triggers
    std::vector<uint64_t> m_inside;   // one bit a visitor, while somebody wants to know
};

// Sizes and places are local. A box without depth can be hit as well; characters meet it 0.1 m thick.
class BoxCollider final : public Collider {
public:
    const Vector3& Centre() const { return m_centre; }
    const Vector3& Size() const { return m_size; }
    void SetCentre(Vector3 centre);
    void SetSize(Vector3 size);

    std::optional<RayHit> Hit(const Ray& ray, float length) const override;
    static void Describe(Fields& fields);

private:
    Shape MakeShape() const override;
    Vector3 m_centre{0};
    Vector3 m_size{1};
};

// Uneven scales leave it a ball: the largest one counts.
class SphereCollider final : public Collider {
public:
    const Vector3& Centre() const { return m_centre; }
    float Radius() const { return m_radius; }
    void SetCentre(Vector3 centre);
    void SetRadius(float radius);
    static void Describe(Fields& fields);

private:
    Shape MakeShape() const override;
    Vector3 m_centre{0};
    float m_radius = 0.5f;
};

// Everything shaped like a capsule. The height includes both round ends.
class Capsule : public Collider {
public:
    const Vector3& Centre() const { return m_centre; }
    float Radius() const { return m_radius; }
    float Height() const { return m_height; }
    void SetCentre(Vector3 centre);
    void SetRadius(float radius);
    void SetHeight(float height);

protected:
    static void DescribeCapsule(Fields& fields);
    Shape MakeCapsule(Vector3 up) const;

private:
    Vector3 m_centre{0};
    float m_radius = 0.5f;
    float m_height = 2;
};

// Stands along its object's up direction.
class CapsuleCollider final : public Capsule {
public:
    static void Describe(Fields& fields);

private:
    Shape MakeShape() const override;
};

} // namespace engine
