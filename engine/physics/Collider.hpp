// A shape that can be touched. On UI layers it only takes touches; elsewhere it is part of the simulation.
#pragma once

#include "engine/base/Math.hpp"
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

    // Where a ray enters the shape, at most `length` away; a ray that starts inside does not enter.
    virtual std::optional<RayHit> Hit(const Ray& ray, float length) const = 0;

    static const std::vector<Collider*>& AllRunning(); // in no order

protected:
    void OnEnable() override;
    void OnDisable() override;
    static void DescribeCollider(Fields& fields);

private:
    bool m_trigger = false;
    size_t m_place = 0; // among the running ones
};

// A box without depth can be hit as well.
class BoxCollider final : public Collider {
public:
    const Vector3& Centre() const { return m_centre; } // local, like the size
    const Vector3& Size() const { return m_size; }
    void SetCentre(Vector3 centre) { m_centre = centre; }
    void SetSize(Vector3 size) { m_size = size; }

    std::optional<RayHit> Hit(const Ray& ray, float length) const override;
    static void Describe(Fields& fields);

private:
    Vector3 m_centre{0};
    Vector3 m_size{1};
};

} // namespace engine
