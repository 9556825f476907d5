// The shape of a body that follows bones. Like all models it is faceted: a face has the colour and the normal of its
// last vertex.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"
#include "engine/render/Mesh.hpp"

#include <array>
#include <span>
#include <vector>

namespace engine {

class SkinnedMesh final : public Asset {
public:
    struct Follows { // what a vertex follows
        std::array<uint8_t, 4> bones;
        std::array<uint8_t, 4> shares; // of 255, the largest first
    };
    // As the body stands in its bind pose. Lists of vertices are as long as the positions.
    struct Content {
        std::vector<Vector3> positions;
        std::vector<Vector3> normals;  // of the face that the vertex ends
        std::vector<Vector3> outwards; // away from the body, for outlines
        std::vector<uint32_t> colors;  // red in the lowest byte; alpha 255: it shines by itself
        std::vector<Follows> follows;
        std::vector<uint32_t> triangles;
        std::vector<Matrix> toBones; // from the body into each bone
    };

    // Absent when lists do not fit together, or a vertex follows a bone that is not there.
    static Ref<SkinnedMesh> Make(Content content);
    const Content& GetContent() const { return m_content; }

    Mesh::Content Shape() const; // at rest
    // Moves the vertices of such a shape. Each bone: out of its bind pose, into where it is in the body now. Normals
    // are only worth their time for outlines.
    void Pose(std::span<const Matrix> bones, Vector3 toSun, bool withOutwards, Mesh::Content& shape) const;
    // What follows one bone, in the bone's own space. Empty when nothing does.
    const std::vector<std::optional<Bounds>>& BoundsOfBones() const { return m_bounds; }

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Content& content);

private:
    template <class T, class... Arguments>
    friend auto MakeShared(Arguments&&... arguments);
    explicit SkinnedMesh(Content content);

    struct Run { // vertices one after the other that follow one bone alone
        size_t first, last;
        size_t bone;
    };
    Content m_content;
    std::vector<Run> m_runs;
    std::vector<size_t> m_blended; // vertices that follow several bones
    std::vector<std::optional<Bounds>> m_bounds;
};

} // namespace engine
