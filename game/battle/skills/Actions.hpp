// What an action of the table does to whoever carries it out: clip, sounds, effects, shakes, pushes, and the state in
// which he answers a blow.
#pragma once

#include "game/battle/BattleEnums.hpp"
#include "game/tables/Columns.hpp"

#include <functional>

namespace game {

class CBaseNpc;
struct ActionContent;
struct SkillContent;
struct UseSkillInfo;

void DoAction(CBaseNpc& npc, const ActionContent& action, CBaseNpc& attacker, const SkillContent* skill,
              eDoActionType type, const UseSkillInfo* info = nullptr, bool bByScript = false);

// For show alone.
void DoActionOnly(CBaseNpc& npc, const ActionContent& action, bool repeat, std::function<void()> finished);
void UseSkillNotHit(CBaseNpc& npc, uint32_t skillID); // with all steps that follow; for stories

} // namespace game
