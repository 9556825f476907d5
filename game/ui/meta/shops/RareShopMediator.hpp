// What the stranger's and the supporters' shop have in common: three rare wares for diamonds, and others at once for a
// few more.
#pragma once

#include "game/ui/framework/lists/Rows.hpp"
#include "game/ui/framework/screens/ResourceMediator.hpp"
#include "game/ui/meta/shops/DiamondWare.hpp"
#include "game/ui/meta/shops/RefreshButton.hpp"

namespace game {

class RareShopMediator : public ResourceMediator {
public:
    void AddEvent() override;
    void UpdatePanel() override;
    void SetDiamond(int32_t diamondNum) override;

protected:
    RareShopMediator(std::string name, DiamondShelf shelf);
    virtual void OnClickBack() = 0;
    virtual void Refresh() = 0;     // paid for: new wares
    virtual void ShowRefresh() = 0; // what it costs now
    void InitData();

    static constexpr int32_t RefreshPrice = 100; // diamonds
    RefreshButton m_refresh{this};

private:
    void OnClickRefresh();

    const DiamondShelf m_shelf;
    Bound<CButton> btn_back{this, "(Button)back"};
    Rows<DiamondWare> m_shopItemList{this, "(DynamicComponent)shop", "component_secretshop"};
};

} // namespace game
