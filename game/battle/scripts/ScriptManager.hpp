// Rules that the script table tells: a condition, and what happens when it holds or not.
#pragma once

#include "game/battle/skills/SkillRecords.hpp"

namespace game {

class BaseTrigger;

// What a script was started with, and hands on to those that it starts.
struct ScriptRequest {
    SkillupInfoPtr pSkillupInfo;   // its level scales some actions
    int32_t nDoScriptCount = 0;    // how often a counted script has run
    uint32_t uiSkillLoaderKey = 0; // the skill to whose hits it listens
    float extraTimeArg = 0;        // seconds that auras and buffs last longer
    CBaseNpc* srcNpc = nullptr;    // who caused it
};

namespace ScriptManager {

void RequestScript(uint32_t uiScriptID, CBaseNpc& npc, const ScriptRequest& request = {});
void RequestScript(uint32_t uiScriptID, BaseTrigger& trigger);
void RequestScript(uint32_t uiScriptID); // of the main story

// eScriptSign
template <class Number>
bool bCheckSign(Number value, int32_t sign, Number reference);

} // namespace ScriptManager

} // namespace game
