// The ends of a life: how an actor comes, falls, lies and rises again.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/time/FightClock.hpp"

#include <optional>

namespace game {

// The entrance of a monster that nobody has summoned.
class CBirthState final : public CBaseState {
public:
    explicit CBirthState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Birth, {.takesClipTime = true, .moves = true, .turns = true}) {}
    void EnterState() override;
    void BreakState() override;
    void Update() override;

private:
    void End() override { Appear(); }
    void Appear();

    FightTimer m_pBirthTimer;
    uint32_t m_uiParticleIndex = 0;
};

class CDeadState final : public CBaseState {
public:
    explicit CDeadState(CBaseNpc& npc) : CBaseState(npc, eActionState::Dead, {.lasts = true}) {}
    void SetAttacker(CBaseNpc* attacker) { m_pAttacker = attacker; } // before its entry
    void EnterState() override;
    void Update() override;

private:
    void PlayDeadAction();

    FightTimer m_pColorTimer; // then nothing bumps into the body any more
    FightTimer m_pDeadTimer;  // then it is gone
    engine::Ref<CBaseNpc> m_pAttacker;
};

// Thrown about without a will of its own. Only the hero gets up again.
class CRagdollState final : public CBaseState {
public:
    explicit CRagdollState(CBaseNpc& npc) : CBaseState(npc, eActionState::Ragdoll, {}) {}
    void SetRagdollInfo(CBaseNpc& attacker, float pitch, float force); // before its entry
    void EnterState() override;
    void BreakState() override;
    void Update() override;

private:
    void LetGoOfBody(); // it is moved by its clips again
    void GetUp();
    void Follow(const char* bone); // with the camera

    FightTimer m_pResetTimer;
};

class CResurrectState final : public CBaseState { // of the hero
public:
    explicit CResurrectState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Resurrect, {.takesClipTime = true, .turnSpeed = 12}) {}

private:
    void End() override;
};

} // namespace game
