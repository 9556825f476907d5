#include "game/effects/ConnectEffects.hpp"

#include "engine/render/ParticleSystem.hpp"
#include "game/core/CorePort.hpp"

namespace game {

namespace {

constexpr const char* Tint = "_Color";

void ResetColors(engine::Object& object) {
    for (engine::ParticleSystem* const layer : object.GetAllBelow<engine::ParticleSystem>()) {
        const engine::Ref<engine::Material> material = layer->SharedMaterial();
        if (material && material->GetColor(Tint) != engine::Color()) { // else it goes on sharing
            layer->GetMaterial()->SetColor(Tint, {});
        }
    }
}

void Clear(engine::Object& object) {
    for (engine::ParticleSystem* const layer : object.GetAllBelow<engine::ParticleSystem>()) {
        layer->Clear();
    }
}

} // namespace

void ConnectEffects() {
    corePort.ResetParticleColors = ResetColors;
    corePort.CleanTrails = Clear;
}

} // namespace game
