// Attributes as players read them: a name, and the number in its usual form.
#pragma once

#include <cstdint>
#include <string>

namespace game {

struct MapBuffContent;

namespace AttrTexts {

std::string Decimal(double number); // one decimal at most: "12.5", "10"
std::string Percent(double share);  // 0.125: "12.5%"

struct Line {
    std::string name;
    std::string value;
};

Line OfEquip(int32_t attribute, double value); // eEquipAttr; empty for others

// Of whoever fights (EnumAttr); empty for what players never hear of.
Line OfFighter(int32_t attribute, double value);
std::string Explanation(int32_t attribute);
// For whoever would pay for more of it: "Dodge is at its cap of 30%..." Empty when the passive skill (SkillUpContent)
// does something for the hero.
std::string WhyInVain(int32_t skillUpID);

// What a map changes, in its colours. Some changes are words alone.
Line OfMap(const MapBuffContent& change, double value);

} // namespace AttrTexts
} // namespace game
