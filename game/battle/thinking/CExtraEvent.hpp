// What an actor does once something has happened to it: at half its health it calls for help, as it dies it bursts…
#pragma once

#include <string>

namespace game {

class CBaseNpc;
struct ExtraAIContent;

enum class eExtraEventState { NotTriggered = 0, WaitForTriggered = 1, Triggered = 2 };

class CExtraEvent {
public:
    CExtraEvent(CBaseNpc& npc, uint32_t uiExtraAIID); // without such a row it never happens

    eExtraEventState TriggeredState() const { return m_state; }
    int32_t ExtraAICondition() const; // eExtraAICondition
    std::string GetConditionArg() const;
    bool IsShapeshiftToCome() const; // wounds will make another creature of the actor

    void UpdateCondition(); // its condition is met
    void Spend() { m_state = eExtraEventState::Triggered; }
    void Reset() { m_state = eExtraEventState::NotTriggered; }
    void Update(); // tries until it was carried out

private:
    bool ExecEvent();

    CBaseNpc* m_pNpc;
    const ExtraAIContent* m_pExtraAIInfo;
    eExtraEventState m_state = eExtraEventState::NotTriggered;
};

} // namespace game
