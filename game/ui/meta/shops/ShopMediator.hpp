// The general store: three wares for gold, and new ones for gold or every ten minutes.
#pragma once

#include "game/ui/framework/lists/Rows.hpp"
#include "game/ui/framework/screens/ResourceMediator.hpp"
#include "game/ui/meta/shops/BaseShopComponent.hpp"
#include "game/ui/meta/shops/RefreshButton.hpp"

namespace game {

class ShopComponent : public BaseShopComponent {
public:
    ShopComponent(CPanel& panel, int32_t pos); // of the offer
    void CheckPrice(int32_t currGold);

private:
    void OnClickBuy() override;
};

class ShopMediator : public ResourceMediator, public SingletonObject<ShopMediator> {
public:
    ShopMediator() : ResourceMediator("panel_ui_shop", true, false) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void SetGold(int32_t goldNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void InitData();
    void OnClickRefresh();
    void Refresh();

    Bound<CButton> btn_back{this, "(Button)back"};
    Rows<ShopComponent> m_shopItemList{this, "(DynamicComponent)shop", "component_shopitem"};
    RefreshButton m_refresh{this};
};

} // namespace game
