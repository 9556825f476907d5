// All attributes of the hero, as a page of its screen.
#pragma once

#include "game/screens/shared/DetailComponent.hpp"
#include "game/ui/lists/Rows.hpp"

namespace game {

class PlayerDetailPanel {
public:
    explicit PlayerDetailPanel(WidgetHolder* screen)
        : lab_describe(screen, "(Label)describe"),
          m_detailList(screen, "(DynamicComponent)detailgrid", DetailComponent::Component) {}

    void UpdatePanel(); // the page is shown, or something was put on or taken off

private:
    Bound<CLabel> lab_describe;
    Rows<DetailComponent> m_detailList;
};

} // namespace game
