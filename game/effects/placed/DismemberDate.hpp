// How a body can be cut into pieces: which triangles and vertices belong to which bone, and what closes a cut. Models
// may bring it along for tools that cut them; the game itself leaves bodies whole.
#pragma once

#include "engine/render/Material.hpp"
#include "engine/render/SkinnedRenderer.hpp"
#include "engine/scene/Object.hpp"

#include <cstdint>
#include <vector>

namespace game {

// Wraps one list, so that a vector of these is a list of lists whose inner ones may differ in
// length or be empty.
struct OriginalIndexer {
    std::vector<int32_t> indexes;
    static void Describe(engine::Fields& fields);
};
// Nothing here ties the lengths of the two lists together; whoever walks them side by side has to
// compare them first.
struct OriginalVertexIndexer {
    std::vector<int32_t> verticesIndexes;
    std::vector<OriginalIndexer> vertices;
    static void Describe(engine::Fields& fields);
};
struct OriginalSeparationVerticesUV {
    std::vector<engine::Vector2> uvcoordInates;
    static void Describe(engine::Fields& fields);
};
// The two sides are separate lists and need not be equally long.
struct OriginalBoneRelationsIndexes {
    OriginalIndexer parentSide;
    OriginalIndexer childrenSide;
    static void Describe(engine::Fields& fields);
};
struct OriginalBoneChilds {
    // No place in a list has this number, so an entry never filled in differs from one for place
    // 0.
    int32_t index = -1;
    std::vector<engine::Ref<engine::Object>> childs;
    static void Describe(engine::Fields& fields);
};

// Only holds data: it overrides no hook of a component, so it does no work in a frame. The numbers
// are signed and unchecked, so a reader has to test their range before using them as places in a
// list.
struct DismemberDate final : engine::Component {
    using Indexers = std::vector<OriginalIndexer>;
    using Objects = std::vector<engine::Ref<engine::Object>>;

    engine::Ref<engine::SkinnedRenderer> m_skinnedMeshRenderer;
    engine::Ref<engine::Material> m_material;
    engine::Ref<engine::Object> m_particleparent;
    engine::Ref<engine::Object> m_particlechild;
    engine::Ref<engine::Object> m_fixer;
    engine::Vector3 m_fixerEuler{0};
    std::vector<engine::Vector3> m_originalBonePositions;
    std::vector<engine::Vector3> m_originalBoneAngles;
    Indexers m_rigidbodyConnections;
    Indexers m_boneTriangles;
    Indexers m_boneTrianglesIndexes;
    Indexers m_boneFullTrianglesIndexes;
    Indexers m_boneVertices;
    // One level deeper than its neighbours: a number is reached by
    // m_boneVerticesFullIndex[b].vertices[i].indexes[k].
    std::vector<OriginalVertexIndexer> m_boneVerticesFullIndex;
    Indexers m_boneSeparationVertices;
    std::vector<OriginalSeparationVerticesUV> m_boneSeparationVerticesUV;
    Indexers m_boneseparationPatchTriangleIndexes;
    // References to objects in spite of the name; the two lists after it do hold numbers.
    Objects m_boneIndexes;
    std::vector<int32_t> m_boneIndexesParents;
    std::vector<int32_t> m_boneIndexesCharacterJointConnect;
    std::vector<OriginalBoneRelationsIndexes> m_boneRelationsIndexes;
    std::vector<engine::Vector2> m_boneSeparationSubMeshHelper;
    int32_t m_parallelCutCounter = 0;
    Objects m_cutPartScache;
    std::vector<OriginalBoneChilds> m_boneChilds;

    static void Describe(engine::Fields& fields);
};

} // namespace game
