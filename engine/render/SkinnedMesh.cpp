/*
 * Moves the vertices of a body on the processor. Make lets only lists that fit together through;
 * the constructor then sorts the vertices into runs that follow one bone and a list of blended
 * ones, and gathers bounds for each bone. Shape gives a mesh at rest, and Pose overwrites its
 * positions and colours for the bones of the moment, with the sunlight in the alpha.
 */
#include "engine/render/SkinnedMesh.hpp"

#include <algorithm>

namespace engine {

namespace {

const AssetKind skins("skinnedmesh", &SkinnedMesh::Read);

constexpr uint32_t ColorBits = 0xFFFFFF;

// What a vertex looks like once its bones have moved it.
struct Place {
    // Only a reference: the matrix must outlive the Place.
    const Matrix& matrix;
    Vector3 toSun; // as the vertex's own space sees it

    // Dot products with the columns apply the transposed matrix, so a normal at rest against this
    // sun gives the same as the turned normal against the real one. That turns the sun once
    // instead of every normal.
    Place(const Matrix& toBody, Vector3 sun)
        : matrix(toBody), toSun(glm::dot(Vector3(toBody[0]), sun), glm::dot(Vector3(toBody[1]), sun),
                                glm::dot(Vector3(toBody[2]), sun)) {}

    Vector3 Turn(Vector3 way) const {
        return Vector3(matrix[0]) * way.x + Vector3(matrix[1]) * way.y + Vector3(matrix[2]) * way.z;
    }
    Vector3 Move(Vector3 point) const { return Turn(point) + Vector3(matrix[3]); }
    // How far it looks towards the sun, as shaders want it in the alpha. What shines by itself has 255 already.
    uint32_t Light(uint32_t color, Vector3 normal) const {
        // Facing the sun gives 254.5, cut to 254; sideways 127; turned away 0.5, cut to 0 and
        // raised to 1. The clamp keeps 255 free as the mark of what shines by itself.
        const int sunny = std::clamp(static_cast<int>(127.5f + 127 * glm::dot(normal, toSun)), 1, 254);
        return (color & ColorBits) | std::max(color >> 24, static_cast<uint32_t>(sunny)) << 24;
    }
};

} // namespace

Ref<SkinnedMesh> SkinnedMesh::Make(Content content) {
    const size_t count = content.positions.size();
    const bool whole =
        content.normals.size() == count && content.outwards.size() == count && content.colors.size() == count &&
        content.follows.size() == count && content.triangles.size() % 3 == 0 &&
        std::ranges::all_of(content.triangles, [&](uint32_t vertex) { return vertex < count; }) &&
        std::ranges::all_of(content.follows, [&](const Follows& follows) {
            // All four places are checked, even those without a share, so unused ones need a valid
            // number too.
            return std::ranges::all_of(follows.bones, [&](uint8_t bone) { return bone < content.toBones.size(); });
        });
    return whole ? MakeShared<SkinnedMesh>(std::move(content)) : nullptr;
}

// The size of m_bounds comes from m_content, which must stay declared before it.
SkinnedMesh::SkinnedMesh(Content content) : m_content(std::move(content)), m_bounds(m_content.toBones.size()) {
    for (size_t i = 0; i < m_content.positions.size(); ++i) {
        const Follows& follows = m_content.follows[i];
        for (size_t k = 0; k < follows.bones.size() && follows.shares[k] > 0; ++k) {
            const size_t bone = follows.bones[k];
            const Vector3 point(m_content.toBones[bone] * Vector4(m_content.positions[i], 1));
            Include(m_bounds[bone], {point, Vector3(0)});
        }
        // Shares fall, so a second one above 0 means several bones. With vertices 0, 1, 2 and 4 on
        // one bone alone and 3 blended, the runs are {0, 3} and {4, 5}: last is one past the end.
        if (follows.shares[1] > 0) {
            m_blended.push_back(i);
        } else if (!m_runs.empty() && m_runs.back().last == i && m_runs.back().bone == follows.bones[0]) {
            ++m_runs.back().last;
        } else {
            m_runs.push_back({i, i + 1, follows.bones[0]});
        }
    }
}

Mesh::Content SkinnedMesh::Shape() const {
    return {.positions = m_content.positions, .colors = m_content.colors, .parts = {m_content.triangles}};
}

void SkinnedMesh::Pose(std::span<const Matrix> bones, Vector3 toSun, bool withOutwards, Mesh::Content& shape) const {
    // Positions and colours are not resized: the shape must bring them at full length, as Shape
    // makes it.
    shape.normals.resize(withOutwards ? m_content.positions.size() : 0);
    const auto put = [&](size_t vertex, const Place& place) {
        shape.positions[vertex] = place.Move(m_content.positions[vertex]);
        shape.colors[vertex] = place.Light(m_content.colors[vertex], m_content.normals[vertex]);
        if (withOutwards) {
            shape.normals[vertex] = place.Turn(m_content.outwards[vertex]);
        }
    };
    for (const Run& run : m_runs) {
        const Place place(bones[run.bone], toSun);
        for (size_t vertex = run.first; vertex < run.last; ++vertex) {
            put(vertex, place);
        }
    }
    for (const size_t vertex : m_blended) {
        const Follows& follows = m_content.follows[vertex];
        Matrix mixed(0);
        for (size_t k = 0; k < follows.bones.size() && follows.shares[k] > 0; ++k) {
            // Shares of 204 and 51 weigh 0.8 and 0.2; a sum of 255 makes the weights add up to 1.
            mixed += bones[follows.bones[k]] * (static_cast<float>(follows.shares[k]) / 255);
        }
        put(vertex, Place(mixed, toSun));
    }
}

Ref<Asset> SkinnedMesh::Read(ByteReader& bytes, AssetLinks&) {
    // The order of the lists must match Write.
    Content content;
    content.positions = bytes.GetList<Vector3>();
    content.normals = bytes.GetList<Vector3>();
    content.outwards = bytes.GetList<Vector3>();
    content.colors = bytes.GetList<uint32_t>();
    content.follows = bytes.GetList<Follows>();
    content.triangles = bytes.GetList<uint32_t>();
    content.toBones = bytes.GetList<Matrix>();
    return bytes.Failed() ? nullptr : Make(std::move(content));
}

Bytes SkinnedMesh::Write(const Content& content) {
    ByteWriter writer;
    writer.PutList(content.positions);
    writer.PutList(content.normals);
    writer.PutList(content.outwards);
    writer.PutList(content.colors);
    writer.PutList(content.follows);
    writer.PutList(content.triangles);
    writer.PutList(content.toBones);
    return writer.Take();
}

} // namespace engine
