// What the rows of skills say.
#pragma once

#include "game/tables/Columns.hpp"

namespace game {

struct SkillContent;

const SkillContent* FindSkill(uint32_t skillID);                      // nullptr without such a row
bool IsProjectile(const SkillContent& skill);                         // it strikes with what flies
bool IsAimed(const SkillContent& skill);                              // thrown at somebody, or called down on him
float ReachOf(const SkillContent& skill);                             // how far away a target is sought
float ArgOf(const StringList& args, size_t place, float missing = 0); // a number among texts

} // namespace game
