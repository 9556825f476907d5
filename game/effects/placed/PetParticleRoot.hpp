// What gathers around a pet while its hero grows. Its model holds all of it (content/effects/pet_levels.json).
#pragma once

#include "engine/render/Material.hpp"
#include "engine/scene/Object.hpp"

#include <cstdint>

namespace game {

class PetParticleRoot final : public engine::Component {
public:
    std::vector<engine::Ref<engine::Object>> particleList; // "1_1" is there from level 10 on, "9_1" from 90
    std::vector<engine::Ref<engine::Object>> materialTr;
    std::vector<engine::Ref<engine::Material>> materiallist;
    static void Describe(engine::Fields& fields);

    static void SetPetParticals(const engine::Object& pet, int32_t level); // nothing for pets without any
};

} // namespace game
