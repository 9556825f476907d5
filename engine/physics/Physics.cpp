#include "engine/physics/Physics.hpp"

#include "engine/scene/Object.hpp"

namespace engine::Physics {

std::optional<RayHit> Cast(const Ray& ray, float length, uint32_t layers) {
    std::optional<RayHit> nearest;
    for (const Collider* const collider : Collider::AllRunning()) {
        if (collider->IsTrigger() || !(layers >> collider->GetObject().Layer() & 1)) {
            continue;
        }
        if (const std::optional<RayHit> hit = collider->Hit(ray, length);
            hit && (!nearest || hit->distance < nearest->distance)) {
            nearest = hit;
        }
    }
    return nearest;
}

} // namespace engine::Physics
