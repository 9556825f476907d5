// What an actor does now, and what may interrupt it. States that last (idle, stunned, frozen, changed, weak, dead) are
// asked for, not simply entered: when another state ends, the highest one still asked for comes back.
#pragma once

#include "game/battle/states/CBaseState.hpp"

#include <map>
#include <memory>
#include <vector>

namespace game {

class CStateManager {
public:
    explicit CStateManager(CBaseNpc& npc); // with the states of its kind
    ~CStateManager();
    void Reuse(); // as new; the states stay as they are

    // Refused while the current state cannot be broken, unless forced.
    void EnterState(eActionState state, bool force = false);
    void LeaveState(eActionState state); // one that lasts is asked for no more, also while another one is current
    void CheckLastState();

    CBaseState* GetState(eActionState state) const; // nullptr when the actor has none of this kind
    CBaseState* GetCurrState() const { return m_currState; }
    eActionState GetCurrActState() const;

    void Update(); // once a frame

private:
    enum class eStateType { None = 0, EnterState = 1, LeaveState = 2 };
    template <class State, class... Arguments>
    void RegisterState(Arguments&&... arguments);

    CBaseNpc& m_pNpc;
    CBaseState* m_currState = nullptr;
    eStateType m_stateType = eStateType::None;
    std::map<eActionState, std::unique_ptr<CBaseState>> m_stateDict;
    std::vector<eActionState> m_lastActList;
};

} // namespace game
