/*
 * Switches the effects around a pet on or off by its level: the number that leads an effect's
 * name, times ten, is the level from which it is active.
 */
#include "game/effects/placed/PetParticleRoot.hpp"

#include "engine/base/Numbers.hpp"

namespace game {

REGISTER_COMPONENT(PetParticleRoot);

void PetParticleRoot::SetPetParticals(const engine::Object& pet, int32_t level) {
    constexpr int32_t LevelsAStep = 10;
    const auto* const root = pet.Get<PetParticleRoot>();
    if (!root) {
        return;
    }
    for (const engine::Ref<engine::Object>& effect : root->particleList) {
        if (effect) {
            const std::string& name = effect->Name();
            // Without '_' the whole name is parsed, and what doesn't parse counts as 0 and stays
            // off. "3_1" gives step 3: off at level 29, on at 30.
            const int32_t step = engine::ParseInt32(name.substr(0, name.find('_'))).value_or(0);
            effect->SetActive(step > 0 && level >= step * LevelsAStep);
        }
    }
}

void PetParticleRoot::Describe(engine::Fields& fields) {
    fields.Add("particles", &PetParticleRoot::particleList);
    fields.Add("places", &PetParticleRoot::materialTr);
    fields.Add("materials", &PetParticleRoot::materiallist);
}

} // namespace game
