// What all that the hero has grown in adds to its numbers.
#include "game/features/skills/SkillManager.hpp"

namespace game {

SkillManager::TechAttrs SkillManager::GetTechAttrDict() {
    return {};
}
void SkillManager::InsertTechAttr(TechAttrs& /*result*/, int32_t /*techID*/, int32_t /*level*/) {}
void SkillManager::InsertSkillTechAttr(TechAttrs& /*result*/, int32_t /*skillUpID*/, int32_t /*level*/) {}
void SkillManager::CountTechByAttrPerSkillUp(TechAttrs& /*result*/, const SkillUpContent& /*content*/,
                                             double /*strength*/, double /*agility*/, double /*intelligence*/) {}
void SkillManager::CountTechByAttr(TechAttrs& /*result*/, double /*strength*/, double /*agility*/,
                                   double /*intelligence*/) const {}
double SkillManager::AddtechAttr(double /*input*/, const TechAttrs& /*sums*/, int32_t /*attribute*/, bool /*percent*/,
                                 bool /*bPercentAdd*/) {
    return {};
}

} // namespace game
