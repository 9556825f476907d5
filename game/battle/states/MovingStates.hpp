// What an actor does when it does not act: standing, turning, walking and running. Here the AI is asked what to do
// next.
#pragma once

#include "engine/base/Math.hpp"
#include "game/battle/states/CBaseState.hpp"
#include "game/core/time/FightClock.hpp"

#include <optional>

namespace game {

class CNormalState final : public CBaseState { // Idle
public:
    explicit CNormalState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Idle,
                     {.lasts = true, .moves = true, .turns = true, .turnSpeed = 6, .ownClip = 0.2f, .frees = true}) {}
    void EnterState() override;
    void Update() override;

private:
    FightTimer m_pCheckTimer;
};

class CWaitState final : public CBaseState {
public:
    explicit CWaitState(CBaseNpc& npc) : CBaseState(npc, eActionState::Wait, {}) {}
    void EnterState() override;
    void Update() override;
};

class CTurningState final : public CBaseState {
public:
    explicit CTurningState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Turning, {.moves = true, .turns = true, .turnSpeed = 24, .ownClip = 0.05f}) {}
    void EnterState() override;
    void Update() override;
};

class CWalkState final : public CBaseState {
public:
    explicit CWalkState(CBaseNpc& npc)
        : CBaseState(
              npc, eActionState::Walk,
              {.moves = true, .turns = true, .turnSpeed = 6, .findsWay = true, .ownClip = 0.05f, .frees = true}) {}
    void EnterState() override;
    void Update() override;

private:
    FightTimer m_pWalkTimer; // of monsters: then they run again
};

class CRunState final : public CBaseState {
public:
    explicit CRunState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Run,
                     {.moves = true, .turns = true, .findsWay = AsBefore, .ownClip = 0.05f, .frees = true}) {}
    void EnterState() override;
    void Update() override;
    void Chase(bool chase); // at a dash

private:
    bool MonsterGoesOn(); // false when it does something else now
    void LookForAnotherWay();

    FightTimer m_pJudgeTimer; // how often a monster asks its AI
    // Where a monster was when it was last looked at: one that gets nowhere tries to go round.
    engine::Vector3 m_lastPosition{0};
    FightTimer m_chaseTimer;
    FightTimer m_pRunTimer;
    double m_fStartTime = 0;
    float m_fTurnTime = 0; // that hero-side actors first spend turning
    bool m_bChase = false;
    float m_fTurningAngel = 0;
};

class CAssaultState final : public CBaseState {
public:
    explicit CAssaultState(CBaseNpc& npc) : CBaseState(npc, eActionState::Assault, {.moves = true}) {}
};

class CScaredState final : public CBaseState {
public:
    explicit CScaredState(CBaseNpc& npc)
        : CBaseState(npc, eActionState::Scared, {.takesClipTime = true, .turns = true}) {}
    void EnterState() override;
};

} // namespace game
