// A small machine of states that events lead from one to the next. States and events are enumerations. Pets live by it;
// it offers what other machines may want, too.
#pragma once

#include "engine/ui/Listeners.hpp"

#include <any>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>

namespace game {

template <class State, class Event>
class CSimpleFSM {
public:
    using StateAction = std::function<void(State)>;
    using EventAction = std::function<void(State from, Event, State to)>;

    // Who watches it from outside.
    engine::Listeners<State, Event, State> TransitionEvent; // of transitions that have an action
    engine::Listeners<State> EnterStateEvent;               // of states that have an entry…
    engine::Listeners<State> LeaveStateEvent;               // …or an exit
    engine::Listeners<Event> FSMEvent;                      // also of events that lead nowhere

    // What the machine does. Each takes the place of the last one.
    void AddInit(StateAction action) { m_initAction = std::move(action); }
    void AddPreUpdate(StateAction action) { m_preUpdate = std::move(action); }    // before that of any state…
    void AddLateUpdate(StateAction action) { m_lateUpadate = std::move(action); } // …and after it
    void AddEntry(State state, StateAction action) { m_entrys[state] = std::move(action); }
    void AddExit(State state, StateAction action) { m_exits[state] = std::move(action); }
    void AddUpdate(State state, StateAction action) { m_stateUpdates[state] = std::move(action); }
    void AddTransistion(State from, Event event, State to, EventAction action = {}) {
        m_transitions[{from, event}] = {std::move(action), to};
    }

    void Init(State state);
    void TriggerEvent(Event event); // at once. One that leads to the same state does its action and nothing else
    void TriggerEventQueued(Event event) { m_eventQueue.push_back(event); } // at the end of the next update
    void Update();                                                          // once a frame
    std::optional<State> CurrentState() const { return m_currentState; }
    void Clear(); // all but those before and after updates, and those who watch

    // What its states tell each other.
    void StoreParam(const std::string& key, std::any value) { (*m_paramTable)[key] = std::move(value); }
    template <class T>
    std::optional<T> GetParam(const std::string& key) const; // throws when it is something else
    bool ExistParam(const std::string& key) const { return m_paramTable->contains(key); }
    void RemoveParam(const std::string& key) { m_paramTable->erase(key); }
    void TakeParamSnapshot(const std::string& name) { m_snapshots[name] = std::make_shared<Params>(*m_paramTable); }
    bool ApplyParamSnapshot(const std::string& name); // from then on changes go into the snapshot as well
    void DropParamSnapshot(const std::string& name) { m_snapshots.erase(name); }

private:
    struct Transition {
        EventAction action;
        State to;
    };
    using Actions = std::map<State, StateAction>;
    using Params = std::map<std::string, std::any>;

    void Run(const Actions& actions, State state, engine::Listeners<State>& watchers);
    void Run(const StateAction& action) const {
        if (action && m_currentState) {
            action(*m_currentState);
        }
    }

    std::optional<State> m_currentState;
    StateAction m_initAction;
    StateAction m_preUpdate;
    StateAction m_lateUpadate;
    std::map<std::pair<State, Event>, Transition> m_transitions;
    Actions m_entrys;
    Actions m_exits;
    Actions m_stateUpdates;
    std::deque<Event> m_eventQueue;
    std::shared_ptr<Params> m_paramTable = std::make_shared<Params>();
    std::map<std::string, std::shared_ptr<Params>> m_snapshots;
};

template <class State, class Event>
void CSimpleFSM<State, Event>::Run(const Actions& actions, State state, engine::Listeners<State>& watchers) {
    const auto found = actions.find(state);
    if (found == actions.end()) {
        return;
    }
    if (found->second) {
        found->second(state);
    }
    watchers.Tell(state);
}

template <class State, class Event>
void CSimpleFSM<State, Event>::Init(State state) {
    if (m_initAction) {
        m_initAction(state);
    }
    Run(m_entrys, state, EnterStateEvent);
    m_currentState = state;
}

template <class State, class Event>
void CSimpleFSM<State, Event>::TriggerEvent(Event event) {
    FSMEvent.Tell(event);
    const auto found = m_currentState ? m_transitions.find({*m_currentState, event}) : m_transitions.end();
    if (found == m_transitions.end()) {
        return;
    }
    const State from = *m_currentState;
    const Transition transition = found->second;
    if (transition.to != from) {
        Run(m_exits, from, LeaveStateEvent);
    }
    if (transition.action) {
        transition.action(from, event, transition.to);
        TransitionEvent.Tell(from, event, transition.to);
    }
    if (transition.to != from) {
        Run(m_entrys, transition.to, EnterStateEvent);
        m_currentState = transition.to;
    }
}

template <class State, class Event>
void CSimpleFSM<State, Event>::Update() {
    Run(m_preUpdate);
    if (m_currentState) {
        if (const auto found = m_stateUpdates.find(*m_currentState); found != m_stateUpdates.end()) {
            Run(found->second);
        }
    }
    Run(m_lateUpadate);
    while (!m_eventQueue.empty()) { // also those that come meanwhile
        const Event event = m_eventQueue.front();
        m_eventQueue.pop_front();
        TriggerEvent(event);
    }
}

template <class State, class Event>
void CSimpleFSM<State, Event>::Clear() {
    m_currentState = std::nullopt;
    m_initAction = {};
    m_transitions.clear();
    m_entrys.clear();
    m_exits.clear();
    m_stateUpdates.clear();
    m_eventQueue.clear();
    m_paramTable = std::make_shared<Params>();
    m_snapshots.clear();
}

template <class State, class Event>
template <class T>
std::optional<T> CSimpleFSM<State, Event>::GetParam(const std::string& key) const {
    const auto found = m_paramTable->find(key);
    return found != m_paramTable->end() && found->second.has_value() ? std::optional(std::any_cast<T>(found->second))
                                                                     : std::nullopt;
}

template <class State, class Event>
bool CSimpleFSM<State, Event>::ApplyParamSnapshot(const std::string& name) {
    const auto found = m_snapshots.find(name);
    if (found != m_snapshots.end()) {
        m_paramTable = found->second;
    }
    return found != m_snapshots.end();
}

} // namespace game
