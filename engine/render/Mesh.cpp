/*
 * Holds triangle lists and keeps them fit to be drawn. Meshes that are read and the built-in
 * shapes pass through Replace, which drops what does not fit, works out the bounds and marks both
 * vertices and triangles as changed. ChangeVertices goes round these checks for speed and marks
 * the vertices alone.
 */
#include "engine/render/Mesh.hpp"

namespace engine {

namespace {

const AssetKind meshes("mesh", &Mesh::Read);

// An emptied list counts as absent, and clear keeps its memory.
template <class T>
void KeepWhole(std::vector<T>& list, size_t length) {
    if (list.size() != length) {
        list.clear();
    }
}

// Moves the good triangles together in place; kept never overtakes i, so nothing unread is
// overwritten. With 4 vertices, 0 1 2, 0 2 9, 0 2 3 becomes 0 1 2, 0 2 3. One or two numbers left
// over at the end fall away.
void KeepPossible(std::vector<uint32_t>& triangles, size_t vertices) {
    size_t kept = 0;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        if (std::max({triangles[i], triangles[i + 1], triangles[i + 2]}) < vertices) {
            std::copy_n(triangles.begin() + static_cast<ptrdiff_t>(i), 3,
                        triangles.begin() + static_cast<ptrdiff_t>(kept));
            kept += 3;
        }
    }
    triangles.resize(kept);
}

Ref<Mesh> MakeCube() {
    Mesh::Content content;
    content.parts.resize(1);
    for (int axis = 0; axis < 3; ++axis) {
        for (const float side : {-0.5f, 0.5f}) {
            // Each side gets four vertices of its own, 24 in all, because its normal differs from
            // its neighbours'.
            Vector3 out(0), right(0), up(0);
            out[axis] = side;
            // Mirrored with the side, so that opposite faces both turn clockwise seen from
            // outside.
            right[(axis + 1) % 3] = -side;
            up[(axis + 2) % 3] = 0.5f;
            const uint32_t first = static_cast<uint32_t>(content.positions.size());
            for (const Vector2 corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)}) {
                content.positions.push_back(out + right * corner.x + up * corner.y);
                // out is half a unit long, and a normal has to be 1.
                content.normals.push_back(out * 2.0f);
                content.uvs.push_back(corner * 0.5f + 0.5f);
            }
            for (const uint32_t i : {0, 1, 2, 0, 2, 3}) {
                content.parts[0].push_back(first + i);
            }
        }
    }
    return MakeShared<Mesh>(std::move(content));
}

} // namespace

Mesh::Content Mesh::Replace(Content content) {
    const size_t length = content.positions.size();
    KeepWhole(content.normals, length);
    KeepWhole(content.uvs, length);
    KeepWhole(content.uvs2, length);
    KeepWhole(content.colors, length);
    for (std::vector<uint32_t>& part : content.parts) {
        KeepPossible(part, length);
    }
    // An empty mesh keeps these default bounds, as it has no first position to start from.
    m_bounds = Bounds();
    if (length > 0) {
        Vector3 lowest = content.positions[0], highest = lowest;
        for (const Vector3& position : content.positions) {
            lowest = glm::min(lowest, position);
            highest = glm::max(highest, position);
        }
        m_bounds = Bounds::Between(lowest, highest);
    }
    m_verticesChanged = m_trianglesChanged = true;
    return std::exchange(m_content, std::move(content));
}

Mesh::Content& Mesh::ChangeVertices() {
    // The caller must leave the lengths as they are, since triangles are not checked against them
    // again.
    m_verticesChanged = true;
    return m_content;
}

Ref<Asset> Mesh::Read(ByteReader& bytes, AssetLinks&) {
    Content content;
    content.positions = bytes.GetList<Vector3>();
    content.normals = bytes.GetList<Vector3>();
    content.uvs = bytes.GetList<Vector2>();
    content.uvs2 = bytes.GetList<Vector2>();
    content.colors = bytes.GetList<uint32_t>();
    content.parts.resize(bytes.GetCount(sizeof(uint32_t)));
    for (std::vector<uint32_t>& part : content.parts) {
        part = bytes.GetList<uint32_t>();
    }
    // The constructor calls Replace, so wrong numbers from a bundle are dropped here too.
    return bytes.Failed() ? Ref<Mesh>() : MakeShared<Mesh>(std::move(content));
}

Bytes Mesh::Write(const Content& content) {
    ByteWriter writer;
    writer.PutList(content.positions);
    writer.PutList(content.normals);
    writer.PutList(content.uvs);
    writer.PutList(content.uvs2);
    writer.PutList(content.colors);
    writer.Put(static_cast<uint32_t>(content.parts.size()));
    for (const std::vector<uint32_t>& part : content.parts) {
        writer.PutList(part);
    }
    return writer.Take();
}

const Ref<Mesh>& Mesh::Quad() {
    // Shared by everybody who asks: whoever wants other lists makes a mesh of his own from a copy.
    static const Ref<Mesh> quad = MakeShared<Mesh>(Content{
        .positions = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}},
        .normals = std::vector<Vector3>(4, -Forward),
        .uvs = {{0, 0}, {0, 1}, {1, 1}, {1, 0}},
        .parts = {{0, 1, 2, 0, 2, 3}},
    });
    return quad;
}

const Ref<Mesh>& Mesh::Cube() {
    static const Ref<Mesh> cube = MakeCube();
    return cube;
}

} // namespace engine
