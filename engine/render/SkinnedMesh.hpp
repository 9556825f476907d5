// The shape of a body that follows bones. Each face has one colour and one normal: those of its last vertex.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"

#include <array>
#include <vector>

namespace engine {

class SkinnedMesh final : public Asset {
public:
    struct Vertex { // as the body stands when all bones are in their bind pose
        Vector3 position{0};
        Vector3 face{0};    // normal of the face that it ends
        Vector3 outward{0}; // away from the body, for outlines
        uint32_t color = 0; // red in the lowest byte; alpha 255: it shines by itself
        std::array<uint8_t, 4> bones{};
        std::array<float, 4> weights{}; // together 1
    };
    struct Content {
        std::vector<Vertex> vertices;
        std::vector<uint32_t> triangles;
        std::vector<Matrix> toBones; // from the body into each bone, in the bind pose
    };

    explicit SkinnedMesh(Content content); // sorts its vertices by bone
    const Content& GetContent() const { return m_content; }

    // Absent when a vertex follows a bone that is not there, or a triangle a missing vertex.
    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Content& content);

private:
    Content m_content;
};

} // namespace engine
