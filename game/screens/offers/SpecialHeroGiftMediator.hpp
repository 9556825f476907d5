// Heroes, and goods that help for good.
#pragma once

#include "game/screens/offers/BaseGiftMediator.hpp"
#include "game/screens/offers/CGiftItem.hpp"
#include "game/screens/offers/HeroGiftComponent.hpp"

namespace game {

// Offers a single article in two rows, one for heroes and one for items. UpdatePanel fills the
// rows and OnClickPay buys, and both must name the same shop ID, or the player pays for something
// else.
class SpecialHeroGiftMediator : public BaseGiftMediator, public SingletonObject<SpecialHeroGiftMediator> {
public:
    SpecialHeroGiftMediator() : BaseGiftMediator("panel_ui_specialherogift", {BattleResultComponent::Component}) {}

    void UpdatePanel() override;

private:
    void OnClickPay() override;

    Rows<HeroGiftComponent> m_heroList{this, "(DynamicComponent)mercenary", HeroGiftComponent::Component};
    Rows<CGiftItem> m_itemList{this, "(DynamicComponent)item", CGiftItem::Component};
};

} // namespace game
