// Diamonds for money, and goods for diamonds. Whoever is short of them comes here from any screen, and goes back there.
#pragma once

#include "game/screens/offers/RechargeCards.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CTabButton.hpp"

namespace game {

class RechargeMediator : public ResourceMediator, public SingletonObject<RechargeMediator> {
public:
    RechargeMediator() : ResourceMediator("panel_ui_recharge", true, true) {}

    // From a screen, if any. One that is closed for it comes back at the end.
    void OpenFromMediator(BaseMediator* from, bool close);

    void AddEvent() override;
    void UpdatePanel() override;
    void Close(CButton* source = nullptr) override;
    void GoBack() override;
    void SetDiamond(int32_t diamondNum) override;

private:
    static bool SellsGoods();
    void Arrange(); // the cards: many run across the whole screen, few stand in its middle
    void ShowPacks();
    void ShowGoods();

    Bound<CTabButton> tab_recharge{this, "(TabButton)recharge"};
    Bound<CTabButton> tab_shop{this, "(TabButton)shop"};
    Bound<CSprite> spr_allbg{this, "(Sprite)allbg"};
    // Both fill the same list.
    Rows<RechargeComponent> m_packs{this, "(DynamicComponent)diamond", "(component)diamondbuy"};
    Rows<DiamondShopComponent> m_goods{this, "(DynamicComponent)diamond", "(component)diamondshop"};

    engine::Ref<BaseMediator> m_fromMediator; // to be opened again
};

} // namespace game
