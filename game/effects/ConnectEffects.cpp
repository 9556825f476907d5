/*
 * Connects effects to the ports through which the core and the user interface call them. Two slots
 * get functions that work on the particle systems below an object, the others pass their calls on
 * to single instances. Until ConnectEffects has run, the slots hold whatever they held before.
 */
#include "game/effects/ConnectEffects.hpp"

#include "engine/render/ParticleSystem.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/picture/ImageEffectManager.hpp"
#include "game/effects/picture/TouchEffect2.hpp"
#include "game/effects/weather/RainOrSnow.hpp"
#include "game/ui/UIPort.hpp"

namespace game {

namespace {

constexpr const char* Tint = DEFINE::SHADER_PROPERTY_COLOR;

void ResetColors(engine::Object& object) {
    for (engine::ParticleSystem* const layer : object.GetAllBelow<engine::ParticleSystem>()) {
        const engine::Ref<engine::Material> material = layer->SharedMaterial();
        // The shared material is looked at first, because asking for the layer's own one would end
        // the sharing even where the colour is already the default.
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
    // The instance is fetched inside the function, at the time of the call, so connecting does not
    // need it to exist yet. The slots below do the same.
    corePort.RainOrSnow.OpenOrCloseAll = [](bool enabled) { RainOrSnow::GetInst().OpenOrCloseAll(enabled); };
    corePort.TouchEffect2.Init = [] { TouchEffect2::GetInst().Init(); };
    auto& picture = uiPort.ImageEffectManager;
    picture.CreateFastBlur = [](engine::Camera& camera, int layer) {
        ImageEffectManager::GetInst().CreateFastBlur(camera, layer);
    };
    picture.CloseFastBlur = [] { ImageEffectManager::GetInst().CloseFastBlur(); };
    picture.GetCamera = [] { return ImageEffectManager::GetInst().GetCamera(); };
}

} // namespace game
