// A stranger in the town sells three rare wares for diamonds, and leaves after an hour.
#pragma once

#include "game/ui/framework/lists/Rows.hpp"
#include "game/ui/framework/screens/ResourceMediator.hpp"
#include "game/ui/meta/shops/DiamondWare.hpp"
#include "game/ui/meta/shops/RefreshButton.hpp"

namespace game {

class SecretShopMediator : public ResourceMediator, public SingletonObject<SecretShopMediator> {
public:
    SecretShopMediator();

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void SetDiamond(int32_t diamondNum) override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void InitData();
    void OnClickRefresh();

    const DiamondShelf m_shelf;
    Bound<CButton> btn_back{this, "(Button)back"};
    Rows<DiamondWare> m_shopItemList{this, "(DynamicComponent)shop", "component_secretshop"};
    RefreshButton m_refresh{this};
};

} // namespace game
