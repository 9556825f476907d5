/*
 * Takes the current touch's ray into the object's own space and cuts it with the plane z = 0.
 */
#include "engine/ui/FingerPoint.hpp"

#include "engine/render/Camera.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Touch.hpp"

namespace engine {

std::optional<Vector2> FingerOn(const Transform& face) {
    const Touch* const touch = Touch::Current();
    const Camera* const camera = touch && touch->camera ? touch->camera->GetCamera() : nullptr;
    if (!camera) {
        return std::nullopt;
    }
    const Ray ray = camera->RayThrough(touch->position);
    const Vector3 start = face.ToLocal(ray.origin);
    const Vector3 way = face.ToLocal(ray.At(1)) - start;
    // The ray runs along the face and has no single crossing.
    if (way.z == 0) {
        return std::nullopt;
    }
    // From z = 6 with a way of -2 the factor is -3, so three ways are added and z becomes 0.
    return start - way * (start.z / way.z);
}

} // namespace engine
