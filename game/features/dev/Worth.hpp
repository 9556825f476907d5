// How much stronger something makes the hero, as a player reads it off its numbers: 0.01 is a hundredth more of what he
// deals or of what he stands.
#pragma once

#include "game/features/skills/SkillManager.hpp"

namespace game::Worth {

double OfPiece(const ItemData& equip);
double OfDraught(const ItemData& item); // what it gives for good; 0 for all other items
double OfPassive(int32_t skillUpID);    // of one level: learned skills, and what jewels do together

} // namespace game::Worth
