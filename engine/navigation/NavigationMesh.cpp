/*
 * Holds a baked Detour mesh and answers where one can stand, how to get somewhere and whether the
 * way is straight. Bake fills one component, while the static questions go through Current to the
 * last one that runs, and find nothing if that has no mesh. Each question first looks for the
 * polygon near its point, under a filter made of the area bits, and gives up early when there is
 * none.
 */
#include "engine/navigation/NavigationMesh.hpp"

#include "engine/base/Log.hpp"
#include "engine/navigation/MeshBaker.hpp"
#include "engine/scene/Object.hpp"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshQuery.h>

#include <array>

namespace engine {

REGISTER_COMPONENT(NavigationMesh);

namespace {

constexpr int MostPolygons = 512; // along one path
constexpr int MostCorners = 128;
constexpr float Beside = 2; // how far beside the mesh a path may start and end
constexpr float Above = 10; // somebody in the air is over the mesh all the same

// Detour has 16 flags, so only the lower half of the bits counts; AllAreas becomes 0xFFFF.
dtQueryFilter FilterOf(uint32_t areas) {
    dtQueryFilter filter;
    filter.setIncludeFlags(static_cast<unsigned short>(areas));
    return filter;
}

struct Spot {
    dtPolyRef polygon = 0; // 0: there is none
    Vector3 point{0};
};

// Mostly the ground is near, and a small search is quick.
Spot FindSpot(const dtNavMeshQuery& query, const dtQueryFilter& filter, Vector3 point, float within) {
    // Searches in growing boxes: for a limit of 10 m they reach 0.5, 2.5 and 10 m, for one of 0.3
    // m there is a single try. The last reach is exactly the limit, which ends the loop even if
    // nothing was found.
    Spot spot;
    for (float reach = std::min(within, 0.5f); spot.polygon == 0; reach = std::min(reach * 5, within)) {
        const float box[] = {reach, std::max(reach, Above), reach};
        query.findNearestPoly(&point.x, box, &filter, &spot.polygon, &spot.point.x);
        if (reach == within) {
            break;
        }
    }
    return spot;
}

} // namespace

// The query points into the mesh, so it is declared after it and destroyed before it.
struct NavigationMesh::Baked {
    dtNavMesh mesh;
    dtNavMeshQuery query;
};

// Both are defined here because the pointer can only delete Baked where its members are known.
NavigationMesh::NavigationMesh() = default;
NavigationMesh::~NavigationMesh() = default;

void NavigationMesh::Bake(std::initializer_list<const Object*> places, uint32_t groundLayers) {
    MeshBaker baker(groundLayers);
    for (const Object* const place : places) {
        if (place) {
            baker.Add(*place);
        }
    }
    m_baked = std::make_unique<Baked>();
    const auto [bytes, count] = baker.Bake();
    // The flag hands the bytes to the mesh, which frees them with itself. The query may use 2048
    // nodes in a search.
    if (!bytes || dtStatusFailed(m_baked->mesh.init(bytes, count, DT_TILE_FREE_DATA)) ||
        dtStatusFailed(m_baked->query.init(&m_baked->mesh, 2048))) {
        Log::Warning("NavigationMesh: there is no ground to walk on in ", GetObject().Name());
        // Without a mesh, questions get the empty answer instead of reaching a half-made one.
        m_baked = nullptr;
    }
}

const NavigationMesh::Baked* NavigationMesh::Current() {
    return AllRunning().empty() ? nullptr : AllRunning().back()->m_baked.get();
}

uint32_t NavigationMesh::Areas(std::string_view name) {
    return name == "Walkable" ? 1 : 0;
}

std::optional<Vector3> NavigationMesh::Nearest(Vector3 point, float within, uint32_t areas) {
    const Baked* const baked = Current();
    const Spot spot = baked ? FindSpot(baked->query, FilterOf(areas), point, within) : Spot();
    // The search box is at least 10 m high, so a point found in it can still be too far away.
    return spot.polygon != 0 && glm::distance(spot.point, point) <= within ? std::optional(spot.point) : std::nullopt;
}

NavigationPath NavigationMesh::FindPath(Vector3 from, Vector3 to, uint32_t areas) {
    NavigationPath path;
    const Baked* const baked = Current();
    if (!baked) {
        return path;
    }
    const dtQueryFilter filter = FilterOf(areas);
    const Spot start = FindSpot(baked->query, filter, from, Beside);
    Spot end = FindSpot(baked->query, filter, to, Beside);
    if (start.polygon == 0 || end.polygon == 0) {
        return path;
    }
    std::array<dtPolyRef, MostPolygons> way;
    int length = 0;
    baked->query.findPath(start.polygon, end.polygon, &start.point.x, &end.point.x, &filter, way.data(), &length,
                          MostPolygons);
    if (length == 0) {
        return path;
    }
    path.status = NavigationPath::Status::Complete;
    // The last polygon differs if the target cannot be reached, or if the way needs more than
    // MostPolygons. The path then ends at the point of that polygon that is nearest to the target.
    if (const dtPolyRef last = way[static_cast<size_t>(length) - 1]; last != end.polygon) {
        path.status = NavigationPath::Status::Partial;
        // A copy, because the call writes its result into the end point.
        const Vector3 target = end.point;
        baked->query.closestPointOnPoly(last, &target.x, &end.point.x, nullptr);
    }
    int corners = 0;
    // Room for the most corners, which the library fills as plain floats; afterwards it is cut to
    // those that were written.
    path.corners.resize(MostCorners);
    baked->query.findStraightPath(&start.point.x, &end.point.x, way.data(), length, &path.corners.front().x, nullptr,
                                  nullptr, &corners, MostCorners);
    path.corners.resize(static_cast<size_t>(corners));
    return path;
}

bool NavigationMesh::Straight(Vector3 from, Vector3 to, uint32_t areas) {
    const Baked* const baked = Current();
    const dtQueryFilter filter = FilterOf(areas);
    const Spot start = baked ? FindSpot(baked->query, filter, from, Beside) : Spot();
    if (start.polygon == 0) {
        return false;
    }
    dtRaycastHit hit{}; // without a list of polygons it only tells how far it comes
    baked->query.raycast(start.polygon, &start.point.x, &to.x, &filter, 0, &hit);
    // A wall halfway gives about 0.5; only a ray that meets none gets a huge number.
    return hit.t > 1;
}

} // namespace engine
