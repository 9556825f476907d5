// Shows a body that follows bones: objects that an animator, a ragdoll or anybody else moves. The processor moves its
// vertices, and only when a camera sees it.
#pragma once

#include "engine/render/Renderer.hpp"
#include "engine/render/SkinnedMesh.hpp"

#include <vector>

namespace engine {

class SkinnedRenderer final : public Renderer {
public:
    const Ref<SkinnedMesh>& GetSkin() const { return m_skin; }
    void SetSkin(Ref<SkinnedMesh> skin, std::vector<Ref<Object>> bones); // one for each bone of the skin, in its order
    const std::vector<Ref<Object>>& Bones() const { return m_bones; }

    Bounds GetBounds() const override;
    Ref<Mesh> GetMesh() const override; // as the bones stand now, in this object's space
    static void Describe(Fields& fields);

private:
    Ref<SkinnedMesh> m_skin;
    std::vector<Ref<Object>> m_bones;
    mutable Ref<Mesh> m_shown;
};

} // namespace engine
