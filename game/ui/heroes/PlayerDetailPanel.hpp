// All attributes of the hero, as a page of its screen. The screen names DetailComponent::Component among its
// components.
#pragma once

#include "game/ui/framework/lists/Rows.hpp"
#include "game/ui/heroes/DetailComponent.hpp"

namespace game {

class PlayerDetailPanel : public WidgetHolder {
public:
    explicit PlayerDetailPanel(CPanel& panel) : WidgetHolder(panel) {}

    void UpdatePanel(); // the page is shown, or something was put on or taken off
    void Close() { m_detailList.Clear(); }

private:
    Bound<CLabel> lab_describe{this, "(Label)describe"};
    Rows<DetailComponent> m_detailList{this, "(DynamicComponent)detailgrid", DetailComponent::Component};
};

} // namespace game
