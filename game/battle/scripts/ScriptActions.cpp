/*
 * Turns the outcome of a script's check into an effect on an actor. DoScriptResult picks the true
 * or false action with its argument text, finds the handler in one table and calls it with the
 * split fields. The handlers written here start further scripts at once, by chance or after a
 * wait, going back through RequestScript, while the other topics supply their own handlers for the
 * same table.
 */
#include "game/battle/scripts/ScriptActions.hpp"

#include "engine/base/Random.hpp"
#include "game/battle/scripts/ScriptCall.hpp"
#include "game/tables/ScriptTables.hpp"

namespace game {

namespace {

using ScriptManager::RequestScript;

// Carries over the skill data and loader key but leaves srcNpc at its default. The count starts at
// 0, so a counting script started by another begins afresh.
ScriptRequest Chained(const ScriptRequest& request, int32_t count = 0) {
    return {
        .pSkillupInfo = request.pSkillupInfo, .nDoScriptCount = count, .uiSkillLoaderKey = request.uiSkillLoaderKey};
}

void DelayScript(const ScriptCall& call) {
    if (call.fields.Size() == 2) {
        // The ID and request are copied into the callback because the call holds references that
        // may be gone when the wait ends.
        Later(call.npc, call.fields.Float(0), [id = call.fields.ID(1), request = Chained(call.request)](CBaseNpc& npc) {
            RequestScript(id, npc, request);
        });
    }
}

void ProbabilityScript(const ScriptCall& call) {
    if (call.fields.Size() == 2 && engine::Random::Between(1, 101) <= call.fields.Int(0)) {
        RequestScript(call.fields.ID(1), call.npc, Chained(call.request));
    }
}

void CountScript(const ScriptCall& call) {
    const int32_t done = call.request.nDoScriptCount;
    const int32_t count = call.fields.Int(0);
    if (call.fields.Size() != 3 || done >= count) {
        return;
    }
    // With "3$0.5$77", script 77 runs after each of three waits of 0.5 seconds. The done count
    // goes 0, 1, 2, and at 2 the test 2 + 1 < 3 fails, so the script does not request itself
    // again.
    Later(call.npc, call.fields.Float(1),
          [=, id = call.fields.ID(2), self = static_cast<uint32_t>(call.script.Key),
           request = call.request](CBaseNpc& npc) {
              // Death ends the whole chain, since the next round is requested only below.
              if (npc.IsDead()) {
                  return;
              }
              RequestScript(id, npc, Chained(request));
              if (done + 1 < count) {
                  RequestScript(self, npc, Chained(request, done + 1));
              }
          });
}

// Scripts that start others.
ScriptActions ChainActions() {
    using enum eScriptAction::Value;
    return {
        {Other_DelayDoScript, DelayScript},
        {Other_ProbabilityDoScript, ProbabilityScript},
        {Other_CountDoScript, CountScript},
    };
}

} // namespace

void DoScriptResult(CBaseNpc& npc, const ScriptContent& script, bool holds, const ScriptRequest& request) {
    static const ScriptActions actions = [] {
        ScriptActions all = ChainActions();
        for (ScriptActions topic : {GoodsActions(), AllyActions(), SkillActions(), ChangeActions()}) {
            // merge keeps the entry already present, so if two topics used one action number the
            // earlier one would win.
            all.merge(topic);
        }
        return all;
    }();
    const auto found = actions.find(holds ? script.TrueAction : script.FalseAction);
    if (found != actions.end()) {
        found->second({npc, script, request, ScriptFields(holds ? script.TrueValue : script.FalseValue)});
    }
}

} // namespace game
