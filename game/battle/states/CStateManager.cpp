/*
 * Holds an actor's states and decides which one is current. Passing states take over at once;
 * lasting ones are also kept in m_lastActList, and the highest of them returns when a current
 * state is left. EnterState breaks what was going on, LeaveState ends it and then falls back on
 * the list. m_stateType tells whether the current state is still running or already being left, so
 * that it isn't ended twice.
 */
#include "game/battle/states/CStateManager.hpp"

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/body/ActorWeapons.hpp"
#include "game/battle/states/BossStates.hpp"
#include "game/battle/states/GrabStates.hpp"
#include "game/battle/states/HitStates.hpp"
#include "game/battle/states/LifeStates.hpp"
#include "game/battle/states/MovingStates.hpp"
#include "game/battle/states/SkillStates.hpp"

#include <algorithm>

namespace game {

template <class State, class... Arguments>
void CStateManager::RegisterState(Arguments&&... arguments) {
    auto state = std::make_unique<State>(m_pNpc, std::forward<Arguments>(arguments)...);
    // The state itself supplies its key, so the list of registrations needs no values.
    const eActionState value = state->GetState();
    m_stateDict.emplace(value, std::move(state));
}

CStateManager::CStateManager(CBaseNpc& npc) : m_pNpc(npc) {
    Reuse();
    RegisterState<CAssaultState>();
    RegisterState<CAttackState>();
    RegisterState<CBeatDownState>();
    RegisterState<CBeatFlyState>();
    RegisterState<CBeHitState>();
    RegisterState<CAttractState>();
    RegisterState<CWalkState>();
    RegisterState<CRunState>();
    RegisterState<CRanMoveState>();
    RegisterState<CSkillState>();
    RegisterState<CRagdollState>();
    RegisterState<CNormalState>();
    RegisterState<CStunState>();
    RegisterState<CFrostState>();
    RegisterState<CVariationState>();
    RegisterState<CDeadState>();
    RegisterState<CScaredState>();
    RegisterState<CTurningState>();
    RegisterState<CWaitState>();
    RegisterState<CBeTauntState>();
    RegisterState<CGrabHitState>();
    RegisterState<CGrabState>();
    RegisterState<CHookState>();
    // Other actors don't get these states, and GetState answers nullptr for them.
    if (npc.IsBoss()) {
        RegisterState<CBossRambleState>();
        RegisterState<CBossSneerState>();
        RegisterState<CBossWeaknessState>();
    }
    if (npc.NpcSort() == eNpcSort::Avatar) {
        RegisterState<CResurrectState>();
    } else if (npc.NpcSort() == eNpcSort::Monster) {
        RegisterState<CShapeshiftState>();
        RegisterState<CBirthState>();
    }
}

CStateManager::~CStateManager() = default;

// Forgets the current state without leaving or breaking it, so its End isn't called. Idle stays in
// the list as something to fall back on.
void CStateManager::Reuse() {
    m_stateType = eStateType::None;
    m_currState = nullptr;
    m_lastActList = {eActionState::Idle};
}

void CStateManager::EnterState(eActionState value, bool force) {
    if (m_currState) {
        if (!m_currState->CanBeBreak() && !force) {
            return;
        }
        // A state that is being left has its own ending and isn't broken as well, and entering the
        // same state again only restarts it.
        if (m_stateType == eStateType::EnterState && value != m_currState->GetState()) {
            m_currState->BreakState();
        }
    }
    CBaseState* const state = GetState(value);
    if (!state) {
        return;
    }
    m_stateType = eStateType::EnterState;
    if (!state->LastState()) {
        m_currState = state;
        state->EnterState();
        return;
    }
    // Listed once however often it is entered. It needn't become current: if a higher one is
    // listed, CheckLastState enters that one.
    if (std::ranges::find(m_lastActList, value) == m_lastActList.end()) {
        m_lastActList.push_back(value);
    }
    CheckLastState();
}

void CStateManager::CheckLastState() {
    if (m_lastActList.empty()) {
        return;
    }
    // The order of the enum's values is the priority; after sorting, the highest stands last.
    std::ranges::sort(m_lastActList);
    if (CBaseState* const highest = GetState(m_lastActList.back())) {
        m_currState = highest;
        highest->EnterState();
        m_pNpc.Weapons().ResetWeaponAnimtor();
        m_stateType = eStateType::EnterState;
    }
}

void CStateManager::LeaveState(eActionState value) {
    CBaseState* const state = GetState(value);
    if (state && state->LastState()) {
        // Done even when another state is current, or this one would come back after that has
        // ended.
        std::erase(m_lastActList, value);
    }
    if (!state || m_currState != state) {
        return;
    }
    // Set before the call, because the state may enter a successor from within it, and EnterState
    // would otherwise break the state while it is leaving.
    m_stateType = eStateType::LeaveState;
    state->LeaveState();
    if (m_currState != state) {
        return; // it has entered its successor itself
    }
    // With nothing listed no state is entered, and m_currState still points to the one just left.
    CheckLastState();
}

CBaseState* CStateManager::GetState(eActionState state) const {
    const auto found = m_stateDict.find(state);
    return found == m_stateDict.end() ? nullptr : found->second.get();
}

eActionState CStateManager::GetCurrActState() const {
    return m_currState ? m_currState->GetState() : eActionState::None;
}

void CStateManager::Update() {
    if (m_currState) {
        // The state may replace itself during this call, so an override that goes on after its
        // base has to check that it is still current.
        m_currState->Update();
    }
}

} // namespace game
