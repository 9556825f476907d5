// What the stranger's and the supporters' shop have in common: three rare wares for diamonds, and others at once for a
// few more.
#pragma once

#include "game/core/DEFINE.hpp"
#include "game/screens/shops/DiamondWare.hpp"
#include "game/screens/shops/ShopScreen.hpp"
#include "game/ui/lists/Rows.hpp"

namespace game {

class RareShopMediator : public ShopScreen {
public:
    void SetDiamond(int32_t diamondNum) override;

protected:
    RareShopMediator(std::string name, std::string restocked, DiamondShelf shelf);
    virtual void Refresh() = 0;     // paid for: new wares
    virtual void ShowRefresh() = 0; // what it costs now

    static constexpr int32_t RefreshPrice = DEFINE::SECRET_SHOP_REFRESH_PRICE; // diamonds

private:
    void InitData() override;
    void OnClickRefresh() override;

    const DiamondShelf m_shelf;
    Rows<DiamondWare> m_shopItemList{this, "(DynamicComponent)shop", "component_secretshop"};
};

} // namespace game
