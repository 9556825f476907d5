// A pack of heroes.
#pragma once

#include "game/screens/offers/BaseGiftMediator.hpp"
#include "game/screens/offers/HeroGiftComponent.hpp"
#include "game/ui/lists/Rows.hpp"

namespace game {

class HeroGiftMediator : public BaseGiftMediator, public SingletonObject<HeroGiftMediator> {
public:
    HeroGiftMediator() : BaseGiftMediator("panel_ui_herogift") {}

    void UpdatePanel() override;

private:
    void OnClickPay() override;

    // Cleared and filled again at each UpdatePanel, so a screen that is opened twice does not show
    // its heroes twice.
    Rows<HeroGiftComponent> m_heroList{this, "(DynamicComponent)mercenary", HeroGiftComponent::Component};
};

} // namespace game
