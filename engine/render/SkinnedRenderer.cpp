/*
 * Poses a skin by the objects that serve as its bones. GetMesh brings each bone into this object's
 * space, has the skin move the vertices of one kept mesh, and returns that mesh unchanged while
 * bones, sun and the need for normals stay the same. GetBounds joins the boxes of the bones
 * without posing anything.
 */
#include "engine/render/SkinnedRenderer.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(SkinnedRenderer);

void SkinnedRenderer::Describe(Fields& fields) {
    DescribeRenderer(fields);
    fields.Add("skin", &SkinnedRenderer::m_skin);
    fields.Add("bones", &SkinnedRenderer::m_bones);
}

void SkinnedRenderer::SetSkin(Ref<SkinnedMesh> skin, std::vector<Ref<Object>> bones) {
    m_skin = std::move(skin);
    m_bones = std::move(bones);
    // The kept mesh has the old skin's vertices, and Pose would write the new ones into it.
    m_drawn = {};
}

bool SkinnedRenderer::IsWhole() const {
    return m_skin && m_skin->GetContent().toBones.size() == m_bones.size() &&
           std::ranges::all_of(m_bones, [](const Ref<Object>& bone) { return bool(bone); });
}

// Only outlines look at normals.
bool SkinnedRenderer::NeedsOutwards() const {
    return std::ranges::any_of(SharedMaterials(),
                               [](const Ref<Material>& material) { return material && material->Has("_Expand"); });
}

Bounds SkinnedRenderer::GetBounds() const {
    std::optional<Bounds> all;
    // A skin that is not whole skips the loop and ends as a point at this object's position.
    for (size_t i = 0; IsWhole() && i < m_bones.size(); ++i) {
        if (const std::optional<Bounds>& bounds = m_skin->BoundsOfBones()[i]) {
            Include(all, ToWorld(*bounds, m_bones[i]->GetTransform().LocalToWorld()));
        }
    }
    return all.value_or(Bounds{GetTransform().Position(), Vector3(0)});
}

Ref<Mesh> SkinnedRenderer::GetMesh() const {
    if (!IsWhole()) {
        return nullptr;
    }
    const Matrix toBody = GetTransform().WorldToLocal();
    const SkinnedMesh::Content& content = m_skin->GetContent();
    // Shared by all renderers to save allocations, so its contents count only within one call, and
    // calls must not overlap.
    static std::vector<Matrix> matrices;
    matrices.resize(m_bones.size());
    // One sum stands for all places: revisions 5, 3 and 3 give 11, and a bone that goes on to 4
    // makes it 12. This relies on revisions that only grow.
    uint64_t revisions = GetTransform().Revision();
    for (size_t i = 0; i < m_bones.size(); ++i) {
        const Transform& bone = m_bones[i]->GetTransform();
        // Read from the right: from the bind pose into the bone, out into the world, then into
        // this object's space.
        matrices[i] = toBody * bone.LocalToWorld() * content.toBones[i];
        revisions += bone.Revision();
    }
    const Vector3 toSun = GetTransform().DirectionToLocal(GetDrawValues().toSun);
    const bool withOutwards = NeedsOutwards();
    if (!m_drawn.mesh) {
        m_drawn.mesh = MakeShared<Mesh>(m_skin->Shape());
    } else if (m_drawn.revisions == revisions && m_drawn.toSun == toSun && m_drawn.withOutwards == withOutwards) {
        return m_drawn.mesh;
    }
    m_drawn = {m_drawn.mesh, revisions, toSun, withOutwards};
    m_skin->Pose(matrices, toSun, withOutwards, m_drawn.mesh->ChangeVertices());
    return m_drawn.mesh;
}

} // namespace engine
