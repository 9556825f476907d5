// The lines and blocks inside an item's tip. Each fills its component once.
#pragma once

#include "game/screens/tips/AttrTexts.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"

#include <vector>

namespace game {

struct SuitContent;

// Puts a label below what stands there already, so far from the top; that grows by the label and the gap.
void Stack(CLabel& label, float& height, float gap);

// An attribute of a piece of equipment.
class EquipTipComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_equip_tip";
    EquipTipComponent(CPanel& panel, int32_t attribute, double value); // eEquipAttr

private:
    Bound<CLabel> m_attr_key{this, "(Label)attr_key"};
    Bound<CLabel> m_attr_value{this, "(Label)attr_value"};
};

// Words and a number, or words alone that take the whole line.
class ItemTipComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_item_tip";
    ItemTipComponent(CPanel& panel, const AttrTexts::Line& line);

    // What using an item does (eItemUseType) with its argument; empty for uses that need no line.
    static AttrTexts::Line UseLine(int32_t use, const std::string& argument);

private:
    Bound<CLabel> m_attr_key{this, "(Label)attr_key"};
    Bound<CLabel> m_attr_value{this, "(Label)attr_value"};
    Bound<CLabel> m_attr_alone{this, "(Label)attr_alone"};
};

// A set of equipment: its parts, those that are owned in green, and what so many of them give.
class SuitTipComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_suit_tips";
    explicit SuitTipComponent(CPanel& panel) : WidgetHolder(panel) {}

    float SetSuitInfo(const SuitContent& suit, const std::vector<int32_t>& ownList); // answers how high it is

private:
    Bound<CLabel> lab_suitName{this, "(Label)suitname"};
    Bound<CLabel> lab_suitParts[6]{{this, "(Label)suitpart1"}, {this, "(Label)suitpart2"}, {this, "(Label)suitpart3"},
                                   {this, "(Label)suitpart4"}, {this, "(Label)suitpart5"}, {this, "(Label)suitpart6"}};
    Bound<CLabel> lab_suitAttrs[3]{{this, "(Label)suitattr1"}, {this, "(Label)suitattr2"}, {this, "(Label)suitattr3"}};
};

} // namespace game
