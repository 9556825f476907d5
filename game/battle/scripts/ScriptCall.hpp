// One action of a script on one actor, and where the actions stand: each topic has a file of its own.
#pragma once

#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/scripts/ScriptFields.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/ScriptTables.hpp"

#include <map>

namespace game {

struct ScriptCall {
    CBaseNpc& npc;
    const ScriptContent& script;
    const ScriptRequest& request;
    ScriptFields fields;
};
using ScriptActions = std::map<int32_t, void (*)(const ScriptCall& call)>; // by eScriptAction

ScriptActions GoodsActions();  // ScriptGoods.cpp
ScriptActions AllyActions();   // ScriptAllies.cpp
ScriptActions SkillActions();  // ScriptSkills.cpp
ScriptActions ChangeActions(); // ScriptChanges.cpp

bool MayAddAlly(const CBaseNpc& npc); // ScriptAllies.cpp

// Runs it after so many seconds of the fight, if the actor is still there. What the hero takes out of his bag begins
// while the fight is paused.
template <class Function>
void Later(CBaseNpc& npc, float seconds, Function function) {
    constexpr float Frame = 0.05f;
    const auto run = [self = engine::Ref<CBaseNpc>(&npc), due = FightClock::Now() + static_cast<double>(seconds),
                      function] {
        const auto left = static_cast<float>(due - FightClock::Now());
        if (self && left > Frame) {
            Later(*self, left, function);
        } else if (self) {
            function(*self);
        }
    };
    BrioCallBackManager::GetInst().AddCallBack(seconds, run);
}

} // namespace game
