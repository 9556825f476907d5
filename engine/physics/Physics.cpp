/*
 * Answers ray and ball questions by going through all simulated colliders, with the cheap tests
 * before the exact ones.
 */
#include "engine/physics/Physics.hpp"

#include "engine/scene/Object.hpp"

namespace engine::Physics {

namespace {

// Trigger state and layer cost least, so both questions ask them before they need the shape.
bool IsSolidOn(const Collider& collider, uint32_t layers) {
    return !collider.IsTrigger() && (layers >> collider.GetObject().Layer() & 1) != 0;
}

// Spares most colliders the exact answer.
bool ComesNear(const Ray& ray, float length, const Shape& shape) {
    // A ray that stays farther from the centre than the shape's reach cannot touch it; one that
    // comes nearer may still miss.
    const Vector3 nearest = NearestOnLine(ray.origin, ray.At(length), shape.bounds.centre);
    return glm::distance(nearest, shape.bounds.centre) <= shape.reach;
}

} // namespace

std::optional<RayHit> Cast(const Ray& ray, float length, uint32_t layers) {
    std::optional<RayHit> nearest;
    for (const Collider* const collider : Collider::AllSimulated()) {
        if (!IsSolidOn(*collider, layers) || !ComesNear(ray, length, collider->InWorld())) {
            continue;
        }
        if (const std::optional<RayHit> hit = collider->Hit(ray, length);
            hit && (!nearest || hit->distance < nearest->distance)) {
            nearest = hit;
        }
    }
    return nearest;
}

std::vector<Collider*> Overlap(Vector3 centre, float radius, uint32_t layers) {
    std::vector<Collider*> found;
    // Equal ends make a ball. Mesh surfaces are not found, since Meet answers false for them.
    const Shape ball = Shape::Round(centre, centre, radius);
    std::ranges::copy_if(Collider::AllSimulated(), std::back_inserter(found), [&](const Collider* collider) {
        return IsSolidOn(*collider, layers) && Meet(ball, collider->InWorld());
    });
    return found;
}

} // namespace engine::Physics
