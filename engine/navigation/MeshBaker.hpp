// Turns ground and walls into the library's navigation mesh: ground is what is flat enough, walls are cut out of it by
// their outline, and a margin stays free around both.
#pragma once

#include "engine/base/Math.hpp"

#include <utility>
#include <vector>

namespace engine {

class Collider;
class Object;

class MeshBaker {
public:
    explicit MeshBaker(uint32_t groundLayers) : m_groundLayers(groundLayers) {}

    void Add(const Object& place); // its solid colliders that run, and those below it

    // The library's bytes and their number; whoever takes them frees them. None without ground.
    std::pair<unsigned char*, int> Bake() const;

private:
    struct Wall {
        std::vector<Vector3> outline;
        float bottom = 0;
        float top = 0;
    };
    void AddGround(const Collider& collider);
    void AddWall(const Collider& collider);

    uint32_t m_groundLayers;
    std::vector<Vector3> m_ground; // three corners a triangle
    std::vector<Wall> m_walls;
};

} // namespace engine
