/*
 * Looks up a script row by its ID, decides whether its condition holds, and carries out the row's
 * true or false action with the matching value. The entry for an actor leaves condition and action
 * to isCheckScriptValue and DoScriptResult; those for triggers and for the main story go through
 * Holds and handle a few actions of their own. An unknown ID does nothing. IsInVain makes the same
 * choice without carrying anything out, so that a caller can ask beforehand.
 */
#include "game/battle/scripts/ScriptManager.hpp"

#include "engine/base/Numbers.hpp"
#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/CBaseNpc.hpp"
#include "game/battle/buffs/CBuffManager.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/scripts/ScriptActions.hpp"
#include "game/battle/scripts/ScriptCall.hpp"
#include "game/battle/scripts/ScriptConditions.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/objects/Factories.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/StageTables.hpp"

namespace game::ScriptManager {

namespace {

const ScriptContent* Find(uint32_t scriptID) {
    return HolderManager::m_ScriptHolder.GetStaticInfo(static_cast<int32_t>(scriptID));
}

// Stages and stories know no conditions.
bool Holds(const ScriptContent& script) {
    if (script.ScriptType == eScriptCheckType::NOT_CHECKED) {
        return true;
    }
    // The answer is still a result: the caller goes on with FalseAction and FalseValue.
    MyLog::LogError(engine::Concat("isCheckScriptValue can't find scriptType: ", script.ScriptType));
    return false;
}

} // namespace

// With first false and second true, relations 0 and 1 give false and 2 gives true; a number
// outside 0 to 2 sets no rule and passes.
bool bCheckNexus(bool first, bool second, int32_t relation) {
    switch (relation) {
    case 0:
        return first;
    case 1:
        return first && second;
    case 2:
        return first || second;
    default:
        return true;
    }
}

void RequestScript(uint32_t uiScriptID, CBaseNpc& npc, const ScriptRequest& request) {
    if (const ScriptContent* const script = Find(uiScriptID)) {
        DoScriptResult(npc, *script, isCheckScriptValue(npc, *script), request);
    }
}

bool IsInVain(uint32_t uiScriptID, const CBaseNpc& npc) {
    const ScriptContent* const script = Find(uiScriptID);
    const bool holds = script && isCheckScriptValue(npc, *script);
    // A missing row counts as action 0, which is in vain; otherwise the branch is the one
    // RequestScript would take at this moment.
    switch (!script ? 0 : holds ? script->TrueAction : script->FalseAction) {
    case 0:
        return true;
    case eScriptAction::NPC_AddAlly:
        return !MayAddAlly(npc);
    case eScriptAction::NPC_AddHP_Percent:
    case eScriptAction::NPC_AddHP_Value:
        return npc.Health().GetHp() >= npc.Health().GetMaxHp() || npc.Buffs().IsForbidHeal();
    // Actions that are not weighed above count as useful.
    default:
        return false;
    }
}

void RequestScript(uint32_t uiScriptID, BaseTrigger& /*trigger*/) {
    const ScriptContent* const script = Find(uiScriptID);
    if (!script) {
        return;
    }
    const bool holds = Holds(*script);
    // Text that is no number becomes 0. The cast wraps a negative value, so -1 would name trigger
    // 4294967295.
    const auto value =
        static_cast<uint32_t>(engine::ParseInt32(holds ? script->TrueValue : script->FalseValue).value_or(0));
    switch (holds ? script->TrueAction : script->FalseAction) {
    case eScriptAction::BATTLE_WAVE_LEFT_TIME:
        NpcFactory::GetInst().ClearAllMemory(false);
        battlePort.BattleInfoMediator.SetLeftTimeText(10);
        break;
    case eScriptAction::Trigger_ActiveTrigger:
        TriggerManager::GetInst().ActiveTrigger(value);
        break;
    case eScriptAction::Trigger_CloseTrigger:
        TriggerManager::GetInst().CloseTrigger(value);
        break;
    case eScriptAction::Trigger_Success:
        BattleScene::GetInst().GameOver(true, true);
        break;
    case eScriptAction::Trigger_Failed:
        BattleScene::GetInst().GameOver(true, false);
        break;
    default:
        break;
    }
}

void RequestScript(uint32_t uiScriptID) {
    const ScriptContent* const script = Find(uiScriptID);
    if (!script) {
        return;
    }
    const bool holds = Holds(*script);
    const int32_t value = engine::ParseInt32(holds ? script->TrueValue : script->FalseValue).value_or(0);
    switch (holds ? script->TrueAction : script->FalseAction) {
    case eScriptAction::ForverDifficultyChange: {
        ForverData& account = Account();
        // The stored value stops at 0: 3 with a value of -5 gives 0, with a value of 2 it gives 5.
        account.ForverDifficulty = std::max(account.ForverDifficulty() + value, 0);
        break;
    }
    case eScriptAction::EnterChallengeID:
        if (const ChallengeContent* const challenge = HolderManager::m_ChallengeHolder.GetStaticInfo(value)) {
            EnterChallenge(*challenge);
        }
        break;
    default:
        break;
    }
}

} // namespace game::ScriptManager
