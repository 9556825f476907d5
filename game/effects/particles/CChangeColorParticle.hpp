// Tints a monster red, until it is dead.
#pragma once

#include "game/effects/particles/CMaterialParticle.hpp"

namespace game {

class CChangeColorParticle final : public CMaterialParticle {
public:
    CChangeColorParticle(uint32_t index, const ParticleContent& row, EffectTarget& npc);

    void Update() override;
    void Release(eObjectDestroyType type) override; // the colour goes
};

} // namespace game
