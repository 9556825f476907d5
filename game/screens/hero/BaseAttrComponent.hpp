// One line of text in a list.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

class BaseAttrComponent : public WidgetHolder {
public:
    static constexpr const char* Component = "component_weapon_attr";
    BaseAttrComponent(CPanel& panel, const std::string& text) : WidgetHolder(panel) { lab_attr->SetText(text); }

private:
    Bound<CLabel> lab_attr{this, "(Label)weaponattr"};
};

} // namespace game
