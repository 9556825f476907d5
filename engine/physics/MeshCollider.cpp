/*
 * Turns numbered triangles into world corners and finds where a ray first meets their front.
 * MakeShape fills the corners on the side, so Hit reads them through Corners(), which asks for the
 * shape first.
 */
#include "engine/physics/MeshCollider.hpp"

#include "engine/scene/Object.hpp"

namespace engine {

REGISTER_COMPONENT(MeshCollider);

void MeshCollider::SetSurface(std::vector<Vector3> points, std::vector<uint32_t> triangles) {
    m_points = std::move(points);
    m_triangles = std::move(triangles);
    ShapeChanged();
}

const std::vector<Vector3>& MeshCollider::Corners() const {
    InWorld();
    return m_corners;
}

Shape MeshCollider::MakeShape() const {
    m_corners.clear();
    Vector3 lowest(0), highest(0);
    // An incomplete triple at the end is dropped: seven numbers give two triangles.
    for (size_t i = 0; i + 2 < m_triangles.size(); i += 3) {
        if (std::max({m_triangles[i], m_triangles[i + 1], m_triangles[i + 2]}) >= m_points.size()) {
            continue;
        }
        for (size_t k = i; k < i + 3; ++k) {
            const Vector3 corner = GetTransform().ToWorld(m_points[m_triangles[k]]);
            // The first corner replaces the zero start, or the bounds would always stretch to the
            // world's origin.
            lowest = m_corners.empty() ? corner : glm::min(lowest, corner);
            highest = m_corners.empty() ? corner : glm::max(highest, corner);
            m_corners.push_back(corner);
        }
    }
    return Shape::Surface(Bounds::Between(lowest, highest));
}

std::optional<RayHit> MeshCollider::Hit(const Ray& ray, float length) const {
    std::optional<RayHit> nearest;
    const std::vector<Vector3>& corners = Corners();
    for (size_t i = 0; i < corners.size(); i += 3) {
        const Vector3 one = corners[i + 1] - corners[i], other = corners[i + 2] - corners[i];
        const Vector3 normal = glm::cross(one, other);
        // The normal is not of unit length yet; its length cancels out in the divisions by speed
        // below.
        const float speed = -glm::dot(ray.direction, normal);
        if (speed <= 0) {
            continue; // from behind, or along it
        }
        const Vector3 away = ray.origin - corners[i];
        const float distance = glm::dot(away, normal) / speed;
        const Vector3 across = glm::cross(away, ray.direction);
        // How far the hit lies along each edge, as shares of it. Inside the triangle neither is
        // negative and their sum is at most 1.
        const float alongOne = glm::dot(other, across) / speed, alongOther = -glm::dot(one, across) / speed;
        // After a first hit its distance becomes the limit, so only nearer triangles, or equally
        // near ones, replace it.
        if (distance >= 0 && distance <= (nearest ? nearest->distance : length) && alongOne >= 0 && alongOther >= 0 &&
            alongOne + alongOther <= 1) {
            nearest = RayHit{&GetObject(), ray.At(distance), Normalized(normal), distance};
        }
    }
    return length > 0 ? nearest : std::nullopt;
}

void MeshCollider::Describe(Fields& fields) {
    DescribeCollider(fields);
    fields.Add("points", &MeshCollider::m_points);
    fields.Add("triangles", &MeshCollider::m_triangles);
}

} // namespace engine
