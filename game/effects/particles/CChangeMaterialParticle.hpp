// A monster that comes out of nothing: its body takes the row's material until that has faded.
#pragma once

#include "game/effects/particles/CMaterialParticle.hpp"

namespace game {

class CChangeMaterialParticle final : public CMaterialParticle {
public:
    CChangeMaterialParticle(uint32_t index, const ParticleContent& row, EffectTarget& npc);

    void StartPlay(); // until then it stays as it is

    void Update() override;
};

} // namespace game
