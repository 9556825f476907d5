// Rules that the script table tells: a condition, and what happens when it holds or not.
#pragma once

#include "game/battle/skills/SkillRecords.hpp"
#include "game/tables/SkillEnums.hpp"

namespace game {

class BaseTrigger;

// What a script was started with, and hands on to those that it starts.
struct ScriptRequest {
    SkillupInfoPtr pSkillupInfo;   // its level scales some actions
    int32_t nDoScriptCount = 0;    // how often a counted script has run
    uint32_t uiSkillLoaderKey = 0; // the skill to whose hits it listens
    CBaseNpc* srcNpc = nullptr;    // who caused it
};

namespace ScriptManager {

void RequestScript(uint32_t uiScriptID, CBaseNpc& npc, const ScriptRequest& request = {});
void RequestScript(uint32_t uiScriptID, BaseTrigger& trigger);
void RequestScript(uint32_t uiScriptID); // of the main story

// It would do nothing for him now: he needs no healing, or nobody may come to his side.
bool IsInVain(uint32_t uiScriptID, const CBaseNpc& npc);

// eScriptSign; one without a name always holds.
template <class Number>
bool bCheckSign(Number value, int32_t sign, Number reference) {
    switch (sign) {
    case eScriptSign::Equal:
        return value == reference;
    case eScriptSign::Less:
        return value < reference;
    case eScriptSign::More:
        return value > reference;
    case eScriptSign::LessAndEqual:
        return value <= reference;
    case eScriptSign::MoreAndEqual:
        return value >= reference;
    case eScriptSign::UnEqual:
        return value != reference;
    default:
        return true;
    }
}

// The first comparison alone, both, or one of them.
bool bCheckNexus(bool first, bool second, int32_t relation);

} // namespace ScriptManager

} // namespace game
