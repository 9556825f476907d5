/*
 * Answers both requests for another look with null, for fighters whose class does not override
 * them.
 */
#include "game/effects/EffectTarget.hpp"

#include "engine/render/Material.hpp"

namespace game {

using engine::Material;
using engine::Ref;

Ref<Material> EffectTarget::ChangeToMaterial(const Ref<Material>&) {
    return nullptr;
}

Ref<Material> EffectTarget::ChangeToShader(const Ref<engine::Shader>&) {
    return nullptr;
}

} // namespace game
