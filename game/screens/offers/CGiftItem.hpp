// A good in a pack, and what it does.
#pragma once

#include "game/screens/shared/BattleResultComponent.hpp"
#include "game/ui/lists/Rows.hpp"

namespace game {

class CGiftItem : public WidgetHolder {
public:
    static constexpr const char* Component = "component_giftitem";
    CGiftItem(CPanel& panel, int32_t itemID); // ItemContent

private:
    Bound<CLabel> lab_drscribe{this, "(Label)describe"};
    Rows<BattleResultComponent> m_component{this, "(DynamicComponent)battleresultitem",
                                            BattleResultComponent::Component};
};

} // namespace game
