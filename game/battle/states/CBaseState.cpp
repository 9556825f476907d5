/*
 * Carries out what a state's kind asks for, from entry to end. EnterState sets up clips, way
 * finding and turning; a state that lasts as long as its clip then asks in Update for the length
 * until it is known, and turns it into a timer. When that timer expires, Update has the actor
 * leave the state. LeaveState and BreakState both finish in Over, which calls the End of the
 * derived class.
 */
#include "game/battle/states/CBaseState.hpp"

#include "engine/base/Clock.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/body/ActorClips.hpp"
#include "game/battle/body/ActorMoving.hpp"
#include "game/core/time/FightClock.hpp"
#include "game/effects/particles/CParticle.hpp"
#include "game/effects/particles/CParticleManager.hpp"

#include <algorithm>

namespace game {

CBaseState::CBaseState(CBaseNpc& npc, eActionState state, Kind kind)
    : m_pNpc(npc), m_canMove(kind.moves), m_canTurn(kind.turns), m_state(state), m_kind(kind) {}

void CBaseState::AddParticle(uint32_t index) {
    // Each effect is kept once, so a break doesn't ask twice for its destruction.
    if (std::ranges::find(m_particleList, index) == m_particleList.end()) {
        m_particleList.push_back(index);
    }
}

// --- what it is told before or after its entry ---

void CBaseState::SetActionInfo(const std::string& actionName, float speed) {
    m_szActionName = actionName;
    SetActionSpeed(speed);
    m_pNpc.Clips().PlayAction(actionName, speed, true, {}, 0.05f);
}

void CBaseState::SetActionInfo(float speed) {
    m_szActionName = GetActionName(m_state);
    SetActionSpeed(speed);
}

void CBaseState::SetActionSpeed(float speed) {
    m_fActionSpeed = speed;
    m_pNpc.Clips().SetAnimationSpeed(speed);
}

void CBaseState::SetHorizontalInfo(float distance, float speed, float delay) {
    // A speed of 0 would mean a division by zero below, so the distance is dropped with it.
    m_fHorizontalDis = speed != 0 ? distance : 0;
    m_fHorizontalSpeed = speed;
    m_fHorDealyTime = delay;
    m_pHorDelayTimer.SetTimer(delay);
    // A distance of 3 at speed 2 after a delay of 0.5 ends at 0.5 + 1.5 = 2. The absolute value
    // keeps the time positive for a slide backwards.
    m_pHorzontalTimer.SetTimer(delay + (speed != 0 ? std::abs(distance / speed) : 0));
}

void CBaseState::SetTimer(float seconds) {
    m_fTime = seconds;
    if (seconds != -1) {
        m_pTimer.SetTimer(seconds);
    }
}

// --- its life ---

void CBaseState::EnterState() {
    if (m_kind.takesClipTime) {
        m_eCheckState = eCheckActState::StartCheck;
        // The wait for the clip's length is measured from here and taken off in Update.
        m_fCheckTime = FightClock::Now();
        m_pNpc.ReleaseActionTimer(); // that of the last action has expired, and would say that it is free
    }
    if (m_state != eActionState::Skill) { // the steps of a skill gather theirs
        m_particleList.clear();
    }
    // State objects are used again, so a slide must be set after the entry; one set before is lost
    // here.
    m_fHorizontalDis = 0;
    if (m_kind.frees) {
        m_pNpc.ReleaseActionTimer();
    }
    if (m_kind.ownClip) {
        m_pNpc.Clips().PlayAction(m_state, m_fActionSpeed, false, *m_kind.ownClip);
    }
    // The kind's default is false and not empty, so root motion is switched off unless a state
    // asks for it or chooses AsBefore.
    if (m_kind.rootMotion) {
        m_pNpc.Clips().SetApplyRootMotion(*m_kind.rootMotion);
    }
    if (m_kind.findsWay) {
        m_pNpc.Moving().EnablePathFinding(*m_kind.findsWay);
    }
    if (m_kind.turnSpeed) {
        m_pNpc.Moving().SetTurnSpeed(*m_kind.turnSpeed);
    }
}

void CBaseState::Update() {
    if (m_eCheckState != eCheckActState::StartCheck) {
        if (m_fTime != -1 && m_pTimer.IsExpired(false)) {
            m_pNpc.LeaveState(m_state);
        }
        return;
    }
    float length = GetActionTime();
    if (length == -1) {
        return; // its clip has not begun
    }
    // A clip of 1.2 seconds whose length is known 0.1 after the entry has 1.1 left; a delay of 0.5
    // makes it 1.6. A length of 0 stays 0.
    if (length != 0) {
        length -= static_cast<float>(FightClock::Now() - m_fCheckTime);
    }
    length += m_fHorDealyTime;
    // A special state gets no timer of its own here: the actor counts as busy for that time, but
    // the state must be ended by other means.
    if (!m_kind.special) {
        SetTimer(std::max(length, 0.0f));
    }
    m_pNpc.SetActionTimer(length);
    m_eCheckState = eCheckActState::CheckOver;
}

void CBaseState::BreakState() {
    // The list is emptied before the effects go, so none is destroyed again by a later break.
    for (const uint32_t index : std::exchange(m_particleList, {})) {
        CParticleManager::GetInst().AddDestroyParticle(index);
    }
    Over();
}

void CBaseState::LeaveState() {
    // Unlike a break, this leaves the effects alone.
    m_pTimer.Release();
    Over();
}

void CBaseState::Over() {
    // The cast gives null for anyone but the hero, who loses mouse control however the state ends.
    if (auto* const hero = dynamic_cast<Avatar*>(&m_pNpc)) {
        hero->InMouseControl = false;
    }
    End();
}

float CBaseState::GetActionTime() {
    return m_pNpc.Clips().PlayActionTime();
}

} // namespace game
