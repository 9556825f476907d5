/*
 * Puts the row's material on a monster and lets its percentage fall from 1. The constructor only
 * takes the material; StartPlay then plans two callbacks, one that lets Update begin to fade and
 * one that restores the body and removes the effect.
 */
#include "game/effects/particles/CChangeMaterialParticle.hpp"

#include "engine/base/Clock.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/time/BrioCallBackManager.hpp"

namespace game {

CChangeMaterialParticle::CChangeMaterialParticle(uint32_t index, const ParticleContent& row, EffectTarget& npc)
    : CMaterialParticle(index, row, npc) {
    const engine::Ref<engine::Material> wanted = DynamicShader::GetMaterials(row.Path);
    Take(wanted ? npc.ChangeToMaterial(wanted) : nullptr, 1);
}

void CChangeMaterialParticle::StartPlay() {
    // A second call after the fade has begun plans nothing more, and neither does one when no
    // material was taken on.
    if (m_state != eParticleState::Wait) {
        return;
    }
    BrioCallBackManager& callbacks = BrioCallBackManager::GetInst();
    const engine::Ref<CChangeMaterialParticle> self = this;
    // With a DelayTime of 1 and an OriginTime of 2, the fade begins after 1 second and the body is
    // restored after 3, both counted from this call.
    callbacks.AddCallBack(GetParticleInfo().DelayTime, [self] {
        if (self && self->m_state == eParticleState::Wait) {
            self->m_state = eParticleState::Update;
        }
    });
    callbacks.AddCallBack(GetParticleInfo().DelayTime + GetParticleInfo().OriginTime, [self] {
        // The effect may have ended before its time, so each callback asks first.
        if (self) {
            self->Restore();
            self->Remove();
        }
    });
}

void CChangeMaterialParticle::Update() {
    if (!m_pNpc) {
        Remove();
    } else if (m_state == eParticleState::Update && m_material) {
        // Negative, since the percentage falls here: a whole OriginTime takes away 1.
        MovePercent(-engine::Clock::Delta() / std::max(GetParticleInfo().OriginTime, 0.001f));
    }
}

} // namespace game
