#include "tools/content/models/Faces.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>
#include <optional>

namespace content {

using engine::Vector3;

namespace {

using Place = std::array<int, 3>;
Place PlaceOf(Vector3 position) {
    constexpr float Steps = 1e5f; // a metre
    const auto step = [](float value) { return static_cast<int>(std::lround(value * Steps)); };
    return {step(position.x), step(position.y), step(position.z)};
}

// Corners that one vertex can serve.
using Key = std::tuple<Place, int, int, std::array<uint8_t, 4>, std::array<uint8_t, 4>>;
Key KeyOf(const Face::Corner& corner) {
    constexpr float Steps = 16384; // of a light map, which is smaller
    const auto step = [](float value) { return static_cast<int>(std::lround(value * Steps)); };
    return {PlaceOf(corner.position), step(corner.light.x), step(corner.light.y), corner.follows.bones,
            corner.follows.shares};
}

struct Vertex {
    Face::Corner corner;
    const Face* face = nullptr; // that ends here
};

bool LookAlike(const Face& left, const Face& right) {
    return left.color == right.color && glm::distance(left.normal, right.normal) < 0.001f;
}

class Sharing {
public:
    // Its last corner is one that already ends such a face, or none yet, or a new one.
    void Add(const Face& face) {
        size_t last = 0;
        std::optional<uint32_t> end;
        for (const bool isFree : {false, true}) {
            for (size_t i = 0; i < 3 && !end; ++i) {
                last = i;
                end = FindEnd(face, i, isFree);
            }
        }
        if (!end) {
            end = Make(face.corners[last]);
        }
        m_vertices[*end].face = &face;
        for (const size_t step : {1, 2}) { // the turn stays
            const Face::Corner& corner = face.corners[(last + step) % 3];
            const std::vector<uint32_t>& same = m_places[KeyOf(corner)];
            triangles.push_back(same.empty() ? Make(corner) : same[0]);
        }
        triangles.push_back(*end);
    }

    const std::vector<Vertex>& Vertices() const { return m_vertices; }
    std::vector<uint32_t> triangles;

private:
    std::optional<uint32_t> FindEnd(const Face& face, size_t corner, bool isFree) {
        for (const uint32_t vertex : m_places[KeyOf(face.corners[corner])]) {
            const Face* const other = m_vertices[vertex].face;
            if (isFree ? !other : other && LookAlike(*other, face)) {
                return vertex;
            }
        }
        return std::nullopt;
    }
    uint32_t Make(const Face::Corner& corner) {
        m_places[KeyOf(corner)].push_back(static_cast<uint32_t>(m_vertices.size()));
        m_vertices.push_back({corner});
        return static_cast<uint32_t>(m_vertices.size() - 1);
    }
    std::vector<Vertex> m_vertices;
    std::map<Key, std::vector<uint32_t>> m_places;
};

int OrderOf(const Vertex& vertex) {
    const engine::SkinnedMesh::Follows& follows = vertex.corner.follows;
    return follows.shares[1] > 0 ? 256 : follows.bones[0];
}

} // namespace

FacetedShape::FacetedShape(const std::vector<Face>& faces) {
    Sharing sharing;
    for (const Face& face : faces) {
        sharing.Add(face);
    }
    const std::vector<Vertex>& shared = sharing.Vertices();
    std::vector<uint32_t> order(shared.size()), places(shared.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, {}, [&](uint32_t vertex) { return OrderOf(shared[vertex]); });
    for (const uint32_t vertex : order) {
        places[vertex] = static_cast<uint32_t>(vertices.size());
        const Face* const face = shared[vertex].face;
        vertices.push_back(shared[vertex].corner);
        normals.push_back(face ? face->normal : engine::Up);
        colors.push_back(face ? face->color : 0);
    }
    for (const uint32_t vertex : sharing.triangles) {
        triangles.push_back(places[vertex]);
    }
}

std::vector<Vector3> FacetedShape::Outwards() const {
    std::map<Place, Vector3> sums;
    for (size_t i = 0; i < triangles.size(); i += 3) {
        const Vector3 corners[] = {vertices[triangles[i]].position, vertices[triangles[i + 1]].position,
                                   vertices[triangles[i + 2]].position};
        for (size_t k = 0; k < 3; ++k) { // a wide corner counts more
            const Vector3 one = corners[(k + 1) % 3] - corners[k], other = corners[(k + 2) % 3] - corners[k];
            sums[PlaceOf(corners[k])] += normals[triangles[i + 2]] * engine::Angle(one, other);
        }
    }
    std::vector<Vector3> outwards;
    for (const Face::Corner& vertex : vertices) {
        outwards.push_back(engine::Normalized(sums[PlaceOf(vertex.position)]));
    }
    return outwards;
}

} // namespace content
