/*
 * Builds a mesh of flat faces with few vertices. A triangle has its normal and colour from its
 * last vertex alone, so one vertex can be a corner of many faces, as long as those that end at it
 * look alike. Sharing numbers the places and looks, chooses which vertex ends which face and turns
 * the triangles accordingly. FacetedShape then sorts the vertices by bone and renumbers the
 * triangles; Outwards works on that result.
 */
#include "tools/content/models/Faces.hpp"

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

namespace content {

using engine::Vector3;

namespace {

using Triple = std::array<int, 3>;
// Rounds to whole steps, so that nearly equal vectors become equal and can be keys of a map. At
// 1e5 steps a unit, 0.123456 and 0.123459 both give 12346. An int holds places up to about 21474
// units from the middle at that scale.
Triple Steps(Vector3 vector, float stepsAUnit) {
    const auto step = [&](float value) { return static_cast<int>(std::lround(value * stepsAUnit)); };
    return {step(vector.x), step(vector.y), step(vector.z)};
}
Triple PlaceOf(Vector3 position) {
    return Steps(position, 1e5f);
}

// What is the same has the same number, from 0 on.
template <class T>
class Numbers {
public:
    // Count is taken before the insertion, so a new thing gets the next free number; a known one
    // keeps its own.
    uint32_t Of(const T& thing) { return m_numbers.try_emplace(thing, Count()).first->second; }
    uint32_t Count() const { return static_cast<uint32_t>(m_numbers.size()); }

private:
    std::map<T, uint32_t> m_numbers;
};

// Places are corners that one vertex can serve; looks are colours and normals.
class Sharing {
public:
    // Keeps a reference to the faces and pointers to their corners, so the faces must outlive this
    // object.
    explicit Sharing(const std::vector<Face>& faces) : m_faces(faces) {
        Numbers<std::tuple<Triple, Triple, std::array<uint8_t, 4>, std::array<uint8_t, 4>>> places;
        Numbers<std::pair<Triple, uint32_t>> looks;
        std::map<std::pair<uint32_t, uint32_t>, size_t> ends;
        for (uint32_t i = 0; i < faces.size(); ++i) {
            const uint32_t look = looks.Of({Steps(faces[i].normal, 500), faces[i].color});
            for (const Face::Corner& corner : faces[i].corners) {
                const uint32_t place = places.Of({PlaceOf(corner.position), Steps(Vector3(corner.light, 0), 16384),
                                                  corner.follows.bones, corner.follows.shares});
                // Numbers are given in order, so one equal to the size is new and belongs at the
                // back. The same holds for the ends below.
                if (place == m_places.size()) {
                    m_places.push_back({&corner, {}});
                }
                const auto [found, isNew] = ends.try_emplace({place, look}, m_ends.size());
                if (isNew) {
                    m_ends.push_back({place, {}});
                }
                // Each face is entered at its three corners: any of them could end it.
                m_ends[found->second].faces.push_back(i);
                m_corners.push_back(place);
            }
        }
        m_endOf.resize(faces.size(), -1);
        ChooseEnds();
    }

    struct Vertex {
        const Face::Corner* corner;
        const Face* face; // that ends here; nullptr when none does
    };
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;

private:
    struct Place {
        const Face::Corner* corner;
        std::vector<uint32_t> vertices;
    };
    // One vertex there could end all these faces, which look alike.
    struct End {
        uint32_t place;
        std::vector<uint32_t> faces;
    };

    // First those that end most faces, at places without an end; what is left over needs vertices of its own.
    void ChooseEnds() {
        // How many faces of this end still wait for a vertex. It can only shrink while vertices
        // are made.
        const auto left = [&](const End& end) {
            return std::ranges::count_if(end.faces, [&](uint32_t face) { return m_endOf[face] < 0; });
        };
        ptrdiff_t most = 0;
        for (const End& end : m_ends) {
            most = std::max(most, std::ssize(end.faces));
        }
        // First only places without a vertex are used, then others get a further one. Counting
        // down takes the largest gain first: an end of five faces, two of them ended elsewhere,
        // has its turn at 3. After the second pass no face is left without an end, which
        // AddTriangle relies on.
        for (const bool shared : {false, true}) {
            for (ptrdiff_t count = most; count > 0; --count) {
                for (const End& end : m_ends) {
                    if ((shared || m_places[end.place].vertices.empty()) && left(end) == count) {
                        MakeVertex(end.place, &end);
                    }
                }
            }
        }
        // A place that ends no face is still a corner of some, and they need a vertex to point at.
        for (uint32_t place = 0; place < m_places.size(); ++place) {
            if (m_places[place].vertices.empty()) {
                MakeVertex(place, nullptr);
            }
        }
        for (uint32_t face = 0; face < m_faces.size(); ++face) {
            AddTriangle(face);
        }
    }

    void MakeVertex(uint32_t place, const End* end) {
        const uint32_t vertex = static_cast<uint32_t>(vertices.size());
        m_places[place].vertices.push_back(vertex);
        vertices.push_back({m_places[place].corner, end ? &m_faces[end->faces[0]] : nullptr});
        for (const uint32_t face : end ? end->faces : std::vector<uint32_t>()) {
            // A face that has an end already keeps it.
            m_endOf[face] = m_endOf[face] < 0 ? static_cast<int>(vertex) : m_endOf[face];
        }
    }

    // The turn stays when its end comes last.
    void AddTriangle(uint32_t face) {
        const uint32_t end = static_cast<uint32_t>(m_endOf[face]);
        const uint32_t* const corners = &m_corners[size_t{face} * 3];
        size_t last = 0;
        // Stops within the three corners, as the end was made at one of this face's places.
        while (std::ranges::find(m_places[corners[last]].vertices, end) == m_places[corners[last]].vertices.end()) {
            ++last;
        }
        // With corners a, b, c and the end at b this gives c, a, b: the same way round. For the
        // first two the place's first vertex will do, whatever look it carries, because only the
        // last one's look counts.
        triangles.push_back(m_places[corners[(last + 1) % 3]].vertices[0]);
        triangles.push_back(m_places[corners[(last + 2) % 3]].vertices[0]);
        triangles.push_back(end);
    }

    const std::vector<Face>& m_faces;
    std::vector<Place> m_places;
    std::vector<uint32_t> m_corners; // places, three a face
    std::vector<End> m_ends;
    std::vector<int> m_endOf; // the vertex that ends a face; -1 until it is chosen
};

// Vertices that follow one bone come first, ordered by its number. Those with a second share come
// last: a bone is a byte, so 256 is behind them all.
int OrderOf(const Face::Corner& corner) {
    return corner.follows.shares[1] > 0 ? 256 : corner.follows.bones[0];
}

} // namespace

FacetedShape::FacetedShape(const std::vector<Face>& faces) {
    const Sharing sharing(faces);
    const std::vector<Sharing::Vertex>& shared = sharing.vertices;
    // `order` lists the old numbers in their new order, `places` is the way back: order 2, 0, 1
    // gives places 1, 2, 0.
    std::vector<uint32_t> order(shared.size()), places(shared.size());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, {}, [&](uint32_t vertex) { return OrderOf(*shared[vertex].corner); });
    for (const uint32_t vertex : order) {
        places[vertex] = static_cast<uint32_t>(vertices.size());
        const Face* const face = shared[vertex].face;
        vertices.push_back(*shared[vertex].corner);
        // A vertex without a face is never the last of a triangle, so no face takes its look from
        // these values.
        normals.push_back(face ? face->normal : engine::Up);
        colors.push_back(face ? face->color : 0);
    }
    for (const uint32_t vertex : sharing.triangles) {
        // Only the numbers change, not their order, so the end of each triangle stays last.
        triangles.push_back(places[vertex]);
    }
}

// Gives each vertex the mean direction of all faces around its position. The sums go by position
// alone, so vertices that were kept apart for their look, light or bones still get the same
// direction.
std::vector<Vector3> FacetedShape::Outwards() const {
    std::map<Triple, Vector3> sums;
    for (size_t i = 0; i < triangles.size(); i += 3) {
        const Vector3 corners[] = {vertices[triangles[i]].position, vertices[triangles[i + 1]].position,
                                   vertices[triangles[i + 2]].position};
        for (size_t k = 0; k < 3; ++k) { // a wide corner counts more
            const Vector3 one = corners[(k + 1) % 3] - corners[k], other = corners[(k + 2) % 3] - corners[k];
            // The face's normal is that of its last vertex, hence i + 2. Weighing by angle makes
            // the cut of a flat side unimportant: two triangles with 45 degrees each count as much
            // as one with 90.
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
