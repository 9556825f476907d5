// The rules by which a hero's numbers come from its row, its level and all that it owns.
#pragma once

#include <cstdint>
#include <map>

namespace game {

class AvatarData;
class ForverData;
class stCharacterCard;
struct PlayerContent;

// Fills a card that holds nothing yet but ATTR_TOTAL_SKILL_LEVEL. The equipment is the sum of its attributes
// (eEquipAttr).
void FillHeroCard(stCharacterCard& card, const std::map<int32_t, double>& equipment, const PlayerContent& row,
                  const AvatarData& hero, const ForverData& account);

// When all that a tech adds to (SkillManager::TechAttrs) is at its limit: the last of these attributes of the card.
// Otherwise -1.
int32_t AttributeAtLimit(const stCharacterCard& card, const std::map<int32_t, int32_t>& tech);

} // namespace game
