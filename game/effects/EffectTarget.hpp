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

    // Both answer with the material that the body shows from now on, and nobody else; absent when there is none.
    // Another shader stays with the body, another material until it is taken back.
    virtual engine::Ref<engine::Material> ChangeToMaterial(const engine::Ref<engine::Material>& material);
    virtual engine::Ref<engine::Material> ChangeToShader(const engine::Ref<engine::Shader>& shader);
    virtual void RestoreChangeMaterialParticleMaterial() {}
};

} // namespace game
