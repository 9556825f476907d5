// Carries a clip and a material for whoever finds them on a template.
#pragma once

#include "engine/animation/Motion.hpp"
#include "engine/render/Material.hpp"
#include "engine/scene/ComponentKind.hpp"

namespace game {

class AnimationClipContain final : public engine::Component {
public:
    const engine::Ref<engine::Motion>& Clip() const { return m_clip; }
    const engine::Ref<engine::Material>& GetMaterial() const { return m_material; }

    static void Describe(engine::Fields& fields) {
        fields.Add("clip", &AnimationClipContain::m_clip);
        fields.Add("material", &AnimationClipContain::m_material);
    }

private:
    engine::Ref<engine::Motion> m_clip;
    engine::Ref<engine::Material> m_material;
};

} // namespace game
