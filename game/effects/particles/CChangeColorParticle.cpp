/*
 * Gives a monster a tinting shader and moves its percentage up over the row's OriginTime. While he
 * lives, ending the effect takes the tint back. If he dies first, the effect lets go of him with
 * the tint in place and ends a few seconds later through the particle manager.
 */
#include "game/effects/particles/CChangeColorParticle.hpp"

#include "engine/base/Clock.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/shaders/DynamicShader.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/effects/particles/CParticleManager.hpp"

namespace game {

namespace {

const engine::Color Red = engine::Color::FromBytes(208, 43, 43);
constexpr float StaysAfterDeath = 3; // seconds

} // namespace

CChangeColorParticle::CChangeColorParticle(uint32_t index, const ParticleContent& row, EffectTarget& npc)
    : CMaterialParticle(index, row, npc) {
    const engine::Ref<engine::Shader> shader = DynamicShader::GetShader(DEFINE::SHADER_MONSTER_ADDCOLOR);
    if (!shader) {
        return; // it only waits for the end
    }
    Take(npc.ChangeToShader(shader), 0);
    // The tint starts only if Take has left the effect waiting; the colour is set before the first
    // update moves the percentage.
    if (m_state == eParticleState::Wait) {
        m_material->SetColor(DEFINE::SHADER_PROPERTY_COLOR, Red);
        m_state = eParticleState::Update;
    }
}

void CChangeColorParticle::Update() {
    // Has to come first: after a death m_pNpc is empty, and the next check would remove the effect
    // without the delay.
    if (m_state == eParticleState::WaitToDelete) {
        return;
    }
    if (!m_pNpc) {
        Remove();
    } else if (m_pNpc->IsDead()) { // whose body keeps its colour
        // With both let go, Release finds nothing to turn back.
        m_pNpc = nullptr;
        m_material = nullptr;
        m_state = eParticleState::WaitToDelete;
        // Carries the index rather than this object, which may be gone when the time is up.
        BrioCallBackManager::GetInst().AddCallBack(
            StaysAfterDeath, [index = GetParticleIndex()] { CParticleManager::GetInst().AddDestroyParticle(index); });
    } else if (m_material) {
        // With an OriginTime of 2, a frame of 0.02 seconds adds 0.01. The lower bound keeps a row
        // with 0 from dividing by it.
        MovePercent(engine::Clock::Delta() / std::max(GetParticleInfo().OriginTime, 0.001f));
    }
}

void CChangeColorParticle::Release(eObjectDestroyType type) {
    // A whole step down undoes whatever part of the tint has been reached.
    if (std::exchange(m_pNpc, nullptr) && m_material) {
        MovePercent(-1);
    }
    CMaterialParticle::Release(type);
}

} // namespace game
