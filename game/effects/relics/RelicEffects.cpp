/*
 * Starts the particle effects of a relic and keeps their numbers, so that Release gives back
 * exactly those that were started here.
 */
#include "game/effects/relics/RelicEffects.hpp"

#include "game/core/Common.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"

namespace game {

void RelicEffects::Play(engine::Object& relic, const std::vector<int32_t>& effects) {
    if (!relic.Child("BP_Step")) { // where they are bound
        engine::Object::Make("BP_Step", &relic);
    }
    // Takes the layer by value, so that the callback needn't reach for the relic when it runs.
    const auto onItsLayer = [layer = relic.Layer()](engine::Object& effect) {
        Common::SetObjectAlllayer(effect, layer);
    };
    for (const int32_t effect : effects) {
        m_playing.push_back(CParticleManager::GetInst().CreateBindEffect(static_cast<uint32_t>(effect), relic,
                                                                         {.ignoreActive = true, .loaded = onItsLayer}));
    }
}

void RelicEffects::Release() {
    // The list is emptied first, so a second Release, such as the destructor's, finds nothing to
    // give back.
    for (const uint32_t effect : std::exchange(m_playing, {})) {
        CParticleManager::GetInst().AddDestroyParticle(effect);
    }
}

} // namespace game
