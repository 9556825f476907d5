/*
 * Decides whether a script's condition holds for an actor. The script type selects what is
 * measured, bCheckSign compares it with the script's values, and bCheckNexus joins two such
 * answers by the script's relation. Nothing on the actor is changed, but the random check draws
 * anew on each call, so asking twice may give different answers.
 */
#include "game/battle/scripts/ScriptConditions.hpp"

#include "engine/base/Random.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/ActorSight.hpp"
#include "game/battle/rules/ActorHealth.hpp"
#include "game/battle/scripts/ScriptManager.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/tables/ScriptTables.hpp"

namespace game {

using ScriptManager::bCheckSign;

bool isCheckScriptValue(const CBaseNpc& self, const ScriptContent& script) {
    // Generic because health is compared as 64-bit integers and shares as floats; each value must
    // have the type its comparison needs.
    const auto check = [&](auto first, auto second, auto firstValue, auto secondValue) {
        return ScriptManager::bCheckNexus(bCheckSign(first, script.Sign1, firstValue),
                                          bCheckSign(second, script.Sign2, secondValue), script.Relation);
    };
    switch (script.ScriptType) {
    case eScriptCheckType::NPC_HP_PERCENT: {
        // The share is a fraction while the table holds percentages, so a value of 30 is compared
        // as 0.3.
        const float share = static_cast<float>(self.Health().Share());
        return check(share, share, static_cast<float>(script.Value1) / 100, static_cast<float>(script.Value2) / 100);
    }
    case eScriptCheckType::NPC_HP:
        return check(self.Health().GetHp(), self.Health().GetHp(), int64_t{script.Value1}, int64_t{script.Value2});
    case eScriptCheckType::NPC_ENEMY_AREA: {
        // Two separate questions over the actors in sight: whether a living enemy meets the
        // distance test, and whether a dead one meets the angle test. Different enemies may answer
        // them.
        bool isNear = false;
        bool lies = false;
        for (const CBaseNpc* const npc : self.Sight().GetRangeNpcList()) {
            const engine::Vector3 way = npc->Body().GetPosition() - self.Body().GetPosition();
            if (npc->NpcGroup() == self.NpcGroup()) {
                continue;
            }
            isNear |= !npc->IsDead() && bCheckSign(glm::length(way), script.Sign1, static_cast<float>(script.Value1));
            lies |= npc->IsDead() && bCheckSign(engine::Angle(way, self.Body().Forward()), script.Sign2,
                                                static_cast<float>(script.Value2));
        }
        return ScriptManager::bCheckNexus(isNear, lies, script.Relation);
    }
    case eScriptCheckType::NPC_ENEMY_DIRECTION: {
        // Looks through the whole scene, not just the actors in sight. One living enemy at a
        // fitting angle from the actor's forward direction is enough.
        const bool any = std::ranges::any_of(self.CurrBattleScene()->GetNpcs(), [&](const CBaseNpc* npc) {
            const engine::Vector3 way = npc->Body().GetPosition() - self.Body().GetPosition();
            return npc->NpcGroup() != self.NpcGroup() && !npc->IsDead() &&
                   bCheckSign(engine::Angle(way, self.Body().Forward()), script.Sign1,
                              static_cast<float>(script.Value1));
        });
        // There is no second question, so Sign2 and Value2 play no part.
        return ScriptManager::bCheckNexus(any, false, script.Relation);
    }
    case eScriptCheckType::RANDOMRANGE_1_100:
        return bCheckSign(engine::Random::Below(100), script.Sign1, script.Value1);
    case eScriptCheckType::NOT_CHECKED:
        return true;
    default:
        // An unknown type is logged and counts as a condition that does not hold.
        MyLog::LogError(engine::Concat("isCheckScriptValue can't find scriptType: ", script.ScriptType));
        return false;
    }
}

} // namespace game
