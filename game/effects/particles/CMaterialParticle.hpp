// What both effects have in common that work on a monster's skin instead of showing an object: a material whose
// "_Percent" they move.
#pragma once

#include "engine/render/Material.hpp"
#include "game/effects/EffectTarget.hpp"
#include "game/effects/particles/CParticle.hpp"

namespace game {

class CMaterialParticle : public CParticle {
public:
    void Release(eObjectDestroyType type) override; // the body gets its own materials back

protected:
    CMaterialParticle(uint32_t index, const ParticleContent& row, EffectTarget& npc)
        : CParticle(index, row), m_pNpc(&npc) {}

    void Take(engine::Ref<engine::Material> material, float percent); // ends the effect when it will not do
    void MovePercent(float change);                                   // within 0 and 1
    void Restore();

    engine::Ref<EffectTarget> m_pNpc;
    engine::Ref<engine::Material> m_material;

private:
    float m_curFloat = 0;
};

} // namespace game
