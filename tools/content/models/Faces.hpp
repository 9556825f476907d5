// Faceted shapes: a face has one colour and one normal, those of its last vertex, so that it can share the others with
// its neighbours. That leaves a third of the vertices.
#pragma once

#include "engine/render/SkinnedMesh.hpp"

#include <array>
#include <vector>

namespace content {

struct Face {
    struct Corner {
        engine::Vector3 position{0};
        engine::Vector2 light{0}; // its place in a light map
        engine::SkinnedMesh::Follows follows{};
    };
    std::array<Corner, 3> corners; // clockwise, seen from outside
    engine::Vector3 normal{0};
    uint32_t color = 0;
};

struct FacetedShape {
    std::vector<Face::Corner> vertices; // those that follow the same bone stand together, those of several bones last
    std::vector<engine::Vector3> normals;
    std::vector<uint32_t> colors;
    std::vector<uint32_t> triangles;

    explicit FacetedShape(const std::vector<Face>& faces);
    // For each vertex the way out of the whole body, whichever face it belongs to.
    std::vector<engine::Vector3> Outwards() const;
};

} // namespace content
