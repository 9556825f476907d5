// A surface of triangles: rays, characters and thrown bodies meet it from outside. It has no inside, so it is no
// trigger, and triggers do not notice it.
#pragma once

#include "engine/physics/Collider.hpp"

#include <vector>

namespace engine {

class MeshCollider final : public Collider {
public:
    // Local points, and the numbers of three of them a triangle, clockwise seen from outside. What names missing points
    // is left out.
    void SetSurface(std::vector<Vector3> points, std::vector<uint32_t> triangles);

    const std::vector<Vector3>& Corners() const; // in the world, three a triangle

    std::optional<RayHit> Hit(const Ray& ray, float length) const override;
    static void Describe(Fields& fields);

private:
    Shape MakeShape() const override;
    std::vector<Vector3> m_points;
    std::vector<uint32_t> m_triangles;
    mutable std::vector<Vector3> m_corners; // as old as the shape
};

} // namespace engine
