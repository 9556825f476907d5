// What effects know of somebody who fights: his body can look different for a while. Everything else they do with his
// model in the scene, which is named after his index.
#pragma once

#include "engine/base/Ref.hpp"

namespace engine {
class Material;
class Shader;
} // namespace engine

namespace game {

class EffectTarget : public engine::Referable {
public:
    virtual bool IsDead() const = 0;

    // Only monsters can be changed. Both answer with the material that the body shows from now on, its own copy; absent
    // when there is none.
    virtual engine::Ref<engine::Material> ChangeToMaterial(const engine::Ref<engine::Material>& material);
    virtual engine::Ref<engine::Material> ChangeToShader(const engine::Ref<engine::Shader>& shader);
    virtual void RestoreChangeMaterialParticleMaterial() {}
};

} // namespace game
