// Triangles. Front faces are clockwise seen from outside.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"
#include "engine/render/DeviceObject.hpp"

#include <vector>

namespace engine {

class Mesh final : public Asset {
public:
    // Lists are empty or as long as the positions.
    struct Content {
        std::vector<Vector3> positions;
        std::vector<Vector3> normals;
        std::vector<Vector2> uvs;
        std::vector<Vector2> uvs2;                // for light maps
        std::vector<uint32_t> colors;             // red in the lowest byte; white when there are none
        std::vector<std::vector<uint32_t>> parts; // triangles; one material each
    };

    Mesh() = default;
    explicit Mesh(Content content) { Replace(std::move(content)); }

    // Cheap enough for every frame: answers with the old lists, to be filled again without new memory. Lists of a wrong
    // length and triangles that name missing vertices are left out.
    Content Replace(Content content);
    // Cheaper still, for bodies: the vertices may change, not their number. Triangles and bounds stay as they are.
    Content& ChangeVertices();
    const Content& GetContent() const { return m_content; }
    const Bounds& GetBounds() const { return m_bounds; }

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Content& content);

    static const Ref<Mesh>& Quad(); // one unit wide, seen from -z
    static const Ref<Mesh>& Cube();

private:
    friend class Device;
    Content m_content;
    Bounds m_bounds;
    bool m_verticesChanged = true; // since they were uploaded
    bool m_trianglesChanged = true;
    DeviceObject m_array;
    DeviceObject m_vertices;
    DeviceObject m_triangles;
};

} // namespace engine
