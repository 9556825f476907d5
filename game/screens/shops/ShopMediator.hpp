// The general store: three wares for gold, and new ones for gold or every ten minutes.
#pragma once

#include "game/screens/shops/BaseShopComponent.hpp"
#include "game/screens/shops/GoldShop.hpp"

namespace game {

class ShopComponent : public BaseShopComponent {
public:
    ShopComponent(CPanel& panel, int32_t pos); // of the offer
    void CheckPrice(int32_t currGold);

private:
    bool HasRoom() const override;
    void OnClickBuy() override;
};

class ShopMediator : public GoldShop<ShopComponent>, public SingletonObject<ShopMediator> {
public:
    ShopMediator();

private:
    int32_t RefreshPrice() const override;
    void BuyRefresh(int32_t price) override;
    int32_t Warning() const override;
    std::string TimeText() const override;
};

} // namespace game
