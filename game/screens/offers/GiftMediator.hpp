// The starter's pack, and once it is bought, the traveller's: a fan of goods.
#pragma once

#include "game/screens/offers/BaseGiftMediator.hpp"
#include "game/screens/shared/RewardStrip.hpp"

namespace game {

class GiftMediator : public BaseGiftMediator, public SingletonObject<GiftMediator> {
public:
    GiftMediator() : BaseGiftMediator("panel_ui_gift") {}

    Handler<int32_t> BuyGiftCallback; // a pack was bought: its shop id

    void UpdatePanel() override;
    void Close(CButton* source = nullptr) override;

private:
    void InitData();
    void OnClickPay() override;
    void OnBought(int32_t giftID);

    RewardStrip m_goods{this, "(DynamicComponent)victoryitemgrid"};
    int32_t m_nGiftID = 0; // ShopContent; 0 once both are bought
};

} // namespace game
