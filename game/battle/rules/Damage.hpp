// What one hit takes, and everything that follows from it.
#pragma once

#include "game/battle/skills/SkillRecords.hpp"

namespace game {

bool IsDodge(const CBaseNpc& attacker, const CBaseNpc& defender); // by luck

// A row of attributes strikes or heals somebody, as strong as the skill's level makes it. Passive skills of both
// answer, but not to a script.
void AttrDamage(CBaseNpc& attacker, CBaseNpc& target, const SkillupInfoPtr& skillupInfo, uint32_t attrID,
                bool bByScript);

} // namespace game
