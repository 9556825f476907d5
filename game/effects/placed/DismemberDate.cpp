/*
 * Ties the lists of the component and of its small structs to the names they have in data. Each
 * Describe only hands pairs of name and member to engine::Fields; nothing is computed or checked.
 * The component's lists hold these structs, so the nesting in data follows the nesting of the
 * types.
 */
#include "game/effects/placed/DismemberDate.hpp"

namespace game {

REGISTER_COMPONENT(DismemberDate);

// An entry is a struct with a named list, not a bare list. The sixth number of the fourth entry of
// boneTriangles is therefore boneTriangles[3].indexes[5].
void OriginalIndexer::Describe(engine::Fields& fields) {
    fields.Add("indexes", &OriginalIndexer::indexes);
}

// Holds a flat list beside a nested one: verticesIndexes[i] is a number, while vertices[i] has its
// own indexes.
void OriginalVertexIndexer::Describe(engine::Fields& fields) {
    fields.Add("verticesIndexes", &OriginalVertexIndexer::verticesIndexes);
    fields.Add("vertices", &OriginalVertexIndexer::vertices);
}

// The capital in the middle of the name belongs to it; data has to spell it the same way.
void OriginalSeparationVerticesUV::Describe(engine::Fields& fields) {
    fields.Add("uvcoordInates", &OriginalSeparationVerticesUV::uvcoordInates);
}

void OriginalBoneRelationsIndexes::Describe(engine::Fields& fields) {
    fields.Add("parentSide", &OriginalBoneRelationsIndexes::parentSide);
    fields.Add("childrenSide", &OriginalBoneRelationsIndexes::childrenSide);
}

// Here childs refers to objects, unlike the other small structs, which hold plain numbers.
void OriginalBoneChilds::Describe(engine::Fields& fields) {
    fields.Add("index", &OriginalBoneChilds::index);
    fields.Add("childs", &OriginalBoneChilds::childs);
}

// Each name is that of the member without "m_", odd spellings such as "cutPartScache" included. A
// member can be renamed freely, but a changed string no longer matches data written with the old
// one.
void DismemberDate::Describe(engine::Fields& fields) {
    fields.Add("skinnedMeshRenderer", &DismemberDate::m_skinnedMeshRenderer);
    fields.Add("material", &DismemberDate::m_material);
    fields.Add("particleparent", &DismemberDate::m_particleparent);
    fields.Add("particlechild", &DismemberDate::m_particlechild);
    fields.Add("fixer", &DismemberDate::m_fixer);
    fields.Add("fixerEuler", &DismemberDate::m_fixerEuler);
    fields.Add("originalBonePositions", &DismemberDate::m_originalBonePositions);
    fields.Add("originalBoneAngles", &DismemberDate::m_originalBoneAngles);
    fields.Add("rigidbodyConnections", &DismemberDate::m_rigidbodyConnections);
    fields.Add("boneTriangles", &DismemberDate::m_boneTriangles);
    fields.Add("boneTrianglesIndexes", &DismemberDate::m_boneTrianglesIndexes);
    fields.Add("boneFullTrianglesIndexes", &DismemberDate::m_boneFullTrianglesIndexes);
    fields.Add("boneVertices", &DismemberDate::m_boneVertices);
    fields.Add("boneVerticesFullIndex", &DismemberDate::m_boneVerticesFullIndex);
    fields.Add("boneSeparationVertices", &DismemberDate::m_boneSeparationVertices);
    fields.Add("boneSeparationVerticesUV", &DismemberDate::m_boneSeparationVerticesUV);
    fields.Add("boneseparationPatchTriangleIndexes", &DismemberDate::m_boneseparationPatchTriangleIndexes);
    fields.Add("boneIndexes", &DismemberDate::m_boneIndexes);
    fields.Add("boneIndexesParents", &DismemberDate::m_boneIndexesParents);
    fields.Add("boneIndexesCharacterJointConnect", &DismemberDate::m_boneIndexesCharacterJointConnect);
    fields.Add("boneRelationsIndexes", &DismemberDate::m_boneRelationsIndexes);
    fields.Add("boneSeparationSubMeshHelper", &DismemberDate::m_boneSeparationSubMeshHelper);
    fields.Add("parallelCutCounter", &DismemberDate::m_parallelCutCounter);
    fields.Add("cutPartScache", &DismemberDate::m_cutPartScache);
    fields.Add("boneChilds", &DismemberDate::m_boneChilds);
}

} // namespace game
