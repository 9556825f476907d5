/*
 * Gathers ground triangles and wall outlines from colliders, then lets Recast turn them into
 * walkable polygons and Detour pack these into one block of bytes. Add sorts each collider by its
 * layer into one of two lists, and Bake reads both without changing them, so everything has to be
 * added before. In Bake each step builds on the one before: walls are struck out before the edges
 * are eroded, so that the margin also stays free around them. Whatever fails on the way ends in a
 * null pointer and 0.
 */
#include "engine/navigation/MeshBaker.hpp"

#include "engine/physics/CharacterController.hpp"
#include "engine/physics/MeshCollider.hpp"
#include "engine/scene/Object.hpp"

#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <numeric>

namespace engine {

namespace {

// Of the people who walk on it, in metres.
constexpr float Tall = 1.8f;
constexpr float Climb = 0.3f;
constexpr float Margin = 0.6f;

constexpr float Cell = 0.2f;
constexpr float Layer = 0.1f; // heights are counted in these

// Takes the library's own free function as part of the type, so every early return in Bake
// releases what was allocated until then.
template <class T, void (*Free)(T*)>
struct Freed {
    void operator()(T* thing) const { Free(thing); }
};
template <class T, void (*Free)(T*)>
using Owned = std::unique_ptr<T, Freed<T, Free>>;

} // namespace

void MeshBaker::Add(const Object& place) {
    for (const Collider* const collider : place.GetAllBelow<Collider>(Object::Find::Active)) {
        if (!collider->Running() || collider->IsTrigger() || dynamic_cast<const CharacterController*>(collider)) {
            continue;
        }
        // Bit n of the mask is layer n: a mask of 5 makes ground of layers 0 and 2, and all other
        // layers are walls.
        if ((m_groundLayers >> collider->GetObject().Layer() & 1) != 0) {
            AddGround(*collider);
        } else {
            AddWall(*collider);
        }
    }
}

// Only meshes and boxes become ground; any other shape on a ground layer adds nothing, not even a
// wall. Slopes are not judged here but in Bake.
void MeshBaker::AddGround(const Collider& collider) {
    const Shape& shape = collider.InWorld();
    if (const auto* const mesh = dynamic_cast<const MeshCollider*>(&collider)) {
        m_ground.insert(m_ground.end(), mesh->Corners().begin(), mesh->Corners().end());
    } else if (shape.kind == Shape::Kind::Box) { // the side that looks up
        // A box may lie on any side, so the axis with the steepest y counts, whichever way it
        // points. With y values of 0.1, -0.9 and 0.3 it is the second: i = 1, k = 2, l = 0.
        const auto up = std::ranges::max_element(shape.axes, {}, [](Vector3 axis) { return std::abs(axis.y); });
        const int i = static_cast<int>(up - shape.axes.begin()), k = (i + 1) % 3, l = (i + 2) % 3;
        const Vector3 one = shape.axes[static_cast<size_t>(k)] * shape.half[k];
        Vector3 other = shape.axes[static_cast<size_t>(l)] * shape.half[l];
        // Recast takes a triangle's upper side from the order of its corners. Turned the other
        // way, the face would look down and never be walkable.
        other *= std::copysign(1.0f, glm::cross(other, one).y); // clockwise from above
        // An axis that points down gets a negative half, so this is the middle of the upper side
        // either way.
        const Vector3 top = shape.bounds.centre + *up * std::copysign(shape.half[i], up->y);
        m_ground.insert(m_ground.end(), {top - one - other, top - one + other, top + one + other});
        m_ground.insert(m_ground.end(), {top - one - other, top + one + other, top + one - other});
    }
}

// A wall is a four-cornered outline with a bottom and a top. A shape that leans is replaced by its
// bounding box, which blocks more than the shape itself.
void MeshBaker::AddWall(const Collider& collider) {
    const Shape& shape = collider.InWorld();
    const Vector3 right = shape.upright ? shape.axes[0] * shape.half.x : Right * shape.bounds.extents.x;
    const Vector3 forward = shape.upright ? shape.axes[2] * shape.half.z : Forward * shape.bounds.extents.z;
    const Vector3& centre = shape.bounds.centre;
    m_walls.push_back(
        {{centre - right - forward, centre - right + forward, centre + right + forward, centre + right - forward},
         shape.bounds.Min().y,
         shape.bounds.Max().y});
}

std::pair<unsigned char*, int> MeshBaker::Bake() const {
    if (m_ground.empty()) {
        return {};
    }
    const int corners = static_cast<int>(m_ground.size()), triangles = corners / 3;
    std::vector<int> order(m_ground.size());
    std::iota(order.begin(), order.end(), 0);
    const float* const points = &m_ground.front().x;
    // All triangles start as not walkable; the marking below only lifts those that are less steep
    // than 45 degrees.
    std::vector<unsigned char> areas(static_cast<size_t>(triangles), RC_NULL_AREA);

    rcContext context(false);
    Vector3 lowest, highest;
    int width = 0, depth = 0;
    rcCalcBounds(points, corners, &lowest.x, &highest.x);
    rcCalcGridSize(&lowest.x, &highest.x, Cell, &width, &depth);
    lowest.y -= Layer * 0.99f; // heights are rounded up: so the lowest ground stays where it is
    rcMarkWalkableTriangles(&context, 45, points, corners, order.data(), triangles, areas.data());

    // Both in layers: 1.8 m are 18 and 0.3 m are 3. Height is rounded up, so that nobody is sent
    // where the head does not fit.
    const int tall = static_cast<int>(std::ceil(Tall / Layer)), climb = static_cast<int>(std::round(Climb / Layer));
    const Owned<rcHeightfield, rcFreeHeightField> field(rcAllocHeightfield());
    const Owned<rcCompactHeightfield, rcFreeCompactHeightfield> open(rcAllocCompactHeightfield());
    const Owned<rcContourSet, rcFreeContourSet> contours(rcAllocContourSet());
    const Owned<rcPolyMesh, rcFreePolyMesh> mesh(rcAllocPolyMesh());
    if (!rcCreateHeightfield(&context, *field, width, depth, &lowest.x, &highest.x, Cell, Layer) ||
        !rcRasterizeTriangles(&context, points, corners, order.data(), areas.data(), triangles, *field, climb)) {
        return {};
    }
    rcFilterWalkableLowHeightSpans(&context, tall, *field);
    if (!rcBuildCompactHeightfield(&context, tall, climb, *field, *open)) {
        return {};
    }
    // Ground counts as blocked from a body's height below the wall up to a step below its top. A
    // beam that begins at 1.5 m blocks from -0.3 m, so the floor at 0 goes; one that begins at 2 m
    // leaves it. A kerb with its top at 0.2 m blocks only up to -0.1 m and can be stepped over.
    for (const Wall& wall : m_walls) {
        rcMarkConvexPolyArea(&context, &wall.outline.front().x, static_cast<int>(wall.outline.size()),
                             wall.bottom - Tall, wall.top - Climb, RC_NULL_AREA, *open);
    }
    // A cell is 0.04 square metres: islands under about 2.6 square metres vanish, and regions
    // under 16 are joined to a neighbour where possible. An edge is at most 12 m long.
    constexpr int SmallestIsland = 64, MergedUpTo = 400; // cells
    constexpr int LongestEdge = 60, MostCorners = 6;
    if (!rcErodeWalkableArea(&context, static_cast<int>(std::round(Margin / Cell)), *open) ||
        !rcBuildDistanceField(&context, *open) || !rcBuildRegions(&context, *open, 0, SmallestIsland, MergedUpTo) ||
        !rcBuildContours(&context, *open, 1.3f, LongestEdge, *contours) ||
        !rcBuildPolyMesh(&context, *contours, MostCorners, *mesh)) {
        return {};
    }
    // A query's filter passes a polygon only if they share a flag, and Recast leaves the flags at
    // 0: without this no path would be found.
    std::fill_n(mesh->flags, mesh->npolys, static_cast<unsigned short>(1)); // all of it "Walkable"

    dtNavMeshCreateParams params{};
    params.verts = mesh->verts;
    params.vertCount = mesh->nverts;
    params.polys = mesh->polys;
    params.polyAreas = mesh->areas;
    params.polyFlags = mesh->flags;
    params.polyCount = mesh->npolys;
    params.nvp = mesh->nvp;
    params.walkableHeight = Tall;
    params.walkableRadius = Margin;
    params.walkableClimb = Climb;
    std::copy_n(mesh->bmin, 3, params.bmin);
    std::copy_n(mesh->bmax, 3, params.bmax);
    params.cs = Cell;
    params.ch = Layer;
    params.buildBvTree = true;
    std::pair<unsigned char*, int> baked;
    // If the walls left no polygon, this fails and the pair keeps its null pointer and 0.
    dtCreateNavMeshData(&params, &baked.first, &baked.second);
    return baked;
}

} // namespace engine
