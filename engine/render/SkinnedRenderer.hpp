// Shows a body that follows bones: objects that an animator, a ragdoll or anybody else moves. The processor moves its
// vertices, and only when a camera sees it.
#pragma once

#include "engine/render/Renderer.hpp"
#include "engine/render/SkinnedMesh.hpp"
#include "engine/scene/Object.hpp"

#include <vector>

namespace engine {

class SkinnedRenderer final : public Renderer {
public:
    const Ref<SkinnedMesh>& GetSkin() const { return m_skin; }
    const std::vector<Ref<Object>>& Bones() const { return m_bones; }
    // One bone for each of the skin, in its order. While one is missing nothing is drawn.
    void SetSkin(Ref<SkinnedMesh> skin, std::vector<Ref<Object>> bones);

    Bounds GetBounds() const override;
    Ref<Mesh> GetMesh() const override; // as the bones stand now, in this object's space
    static void Describe(Fields& fields);

private:
    bool IsWhole() const;
    bool NeedsOutwards() const;

    Ref<SkinnedMesh> m_skin;
    std::vector<Ref<Object>> m_bones;

    // What was drawn last, and for which places of the bones, sun and way of drawing.
    struct Drawn {
        Ref<Mesh> mesh;
        uint64_t revisions = 0;
        Vector3 toSun{0};
        bool withOutwards = false;
    };
    mutable Drawn m_drawn;
};

} // namespace engine
