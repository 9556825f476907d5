// Questions to the solid things of the scene, as they stand at this moment.
#pragma once

#include "engine/physics/Collider.hpp"
#include "engine/physics/Layers.hpp"

namespace engine::Physics {

// The first thing that a ray enters within `length` metres; triggers do not stop it. `layers` has one bit a layer.
std::optional<RayHit> Cast(const Ray& ray, float length, uint32_t layers = Layers::All);

// Everything solid that reaches into a ball.
std::vector<Collider*> Overlap(Vector3 centre, float radius, uint32_t layers = Layers::All);

} // namespace engine::Physics
