/*
 * Moves a material's percentage and gives the body its own materials back once for each one taken,
 * since Restore empties m_material and Release calls it before the base class lets go.
 */
#include "game/effects/particles/CMaterialParticle.hpp"

namespace game {

namespace {

constexpr const char* Percent = "_Percent";

} // namespace

void CMaterialParticle::Take(engine::Ref<engine::Material> material, float percent) {
    m_material = std::move(material);
    if (m_material && m_material->Has(Percent)) {
        m_curFloat = percent;
        MovePercent(0);
    } else {
        Remove();
    }
}

// Needs the material that Take has accepted. 0.9 moved by 0.3 stops at 1.
void CMaterialParticle::MovePercent(float change) {
    m_curFloat = std::clamp(m_curFloat + change, 0.0f, 1.0f);
    m_material->SetFloat(Percent, m_curFloat);
}

void CMaterialParticle::Restore() {
    if (std::exchange(m_material, nullptr) && m_pNpc) {
        m_pNpc->RestoreChangeMaterialParticleMaterial();
    }
}

void CMaterialParticle::Release(eObjectDestroyType type) {
    Restore();
    CParticle::Release(type);
}

} // namespace game
