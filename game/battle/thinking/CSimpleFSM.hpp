// A small machine of states that events lead from one to the next. States and events are enumerations.
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <utility>

namespace game {

template <class State, class Event>
class CSimpleFSM {
public:
    using Action = std::function<void()>;

    void AddEntry(State state, Action action) { m_entrys[state] = std::move(action); }
    void AddUpdate(State state, Action action) { m_stateUpdates[state] = std::move(action); }
    void AddLateUpdate(Action action) { m_lateUpadate = std::move(action); } // after that of any state
    void AddTransistion(State from, Event event, State to) { m_transitions[{from, event}] = to; }

    void Init(State state) { Enter(state); }
    void TriggerEvent(Event event); // at once; one that the state does not know is ignored
    void TriggerEventQueued(Event event) { m_eventQueue.push_back(event); } // at the end of the next update
    void Update();                                                          // once a frame
    std::optional<State> CurrentState() const { return m_currentState; }

private:
    void Enter(State state);
    static void Run(const std::map<State, Action>& actions, State state);

    std::optional<State> m_currentState;
    std::map<std::pair<State, Event>, State> m_transitions;
    std::map<State, Action> m_entrys;
    std::map<State, Action> m_stateUpdates;
    Action m_lateUpadate = [] {};
    std::deque<Event> m_eventQueue;
};

template <class State, class Event>
void CSimpleFSM<State, Event>::Run(const std::map<State, Action>& actions, State state) {
    if (const auto found = actions.find(state); found != actions.end()) {
        found->second();
    }
}

template <class State, class Event>
void CSimpleFSM<State, Event>::Enter(State state) {
    Run(m_entrys, state);
    m_currentState = state;
}

template <class State, class Event>
void CSimpleFSM<State, Event>::TriggerEvent(Event event) {
    const auto found = m_currentState ? m_transitions.find({*m_currentState, event}) : m_transitions.end();
    if (found != m_transitions.end() && found->second != *m_currentState) {
        Enter(found->second);
    }
}

template <class State, class Event>
void CSimpleFSM<State, Event>::Update() {
    if (m_currentState) {
        Run(m_stateUpdates, *m_currentState);
    }
    m_lateUpadate();
    while (!m_eventQueue.empty()) { // also those that come meanwhile
        const Event event = m_eventQueue.front();
        m_eventQueue.pop_front();
        TriggerEvent(event);
    }
}

} // namespace game
