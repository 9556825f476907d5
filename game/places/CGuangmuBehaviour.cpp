/*
 * Switches a barrier between closed and broken, keeping its two effects, its collider and its
 * sound in step.
 */
#include "game/places/CGuangmuBehaviour.hpp"

#include "game/core/sound/CMusicManager.hpp"

#include "engine/scene/Object.hpp"

namespace game {

void CGuangmuBehaviour::OnWake() {
    m_guangmu = GetObject().Child("effect_pinzhang");
    m_guangmu_po = GetObject().Child("effect_pingzhangposui");
    m_boxCollider = GetObject().Get<engine::BoxCollider>();
    if (m_guangmu_po) {
        m_guangmu_po->SetActive(false);
    }
    if (m_boxCollider) { // it is a wall, not a block
        // Centre and size lose their depth: a box of 4 by 3 by 2 becomes 4 by 3 by 0.
        m_boxCollider->SetCentre({engine::Vector2(m_boxCollider->Centre()), 0});
        m_boxCollider->SetSize({engine::Vector2(m_boxCollider->Size()), 0});
    }
}

void CGuangmuBehaviour::Active(bool bActive) {
    constexpr int32_t Closes = 3047;
    constexpr int32_t Breaks = 3048;
    // Sound comes only with a change. As m_closed starts true, closing a new barrier is silent.
    if (std::exchange(m_closed, bActive) != bActive) {
        CMusicManager::GetInst().CreateSound(&GetObject(), bActive ? Closes : Breaks);
    }
    if (m_guangmu) {
        m_guangmu->SetActive(bActive);
    }
    if (m_guangmu_po) {
        m_guangmu_po->SetActive(!bActive);
    }
    if (m_boxCollider) {
        m_boxCollider->SetEnabled(bActive);
    }
}

} // namespace game
