/*
 * Shows three wares from the shelf it was given and recolours their prices when the diamonds
 * change. A paid refresh calls Refresh before InitData, so that the new cards find the new offers.
 */
#include "game/screens/shops/RareShopMediator.hpp"

#include "game/features/player/Player.hpp"

namespace game {

RareShopMediator::RareShopMediator(std::string name, std::string restocked, DiamondShelf shelf)
    : ShopScreen(std::move(name), For::Diamonds, std::move(restocked)), m_shelf(std::move(shelf)) {}

void RareShopMediator::InitData() {
    constexpr int32_t Wares = 3;
    m_shopItemList.Clear();
    for (int32_t pos = 0; pos < Wares; ++pos) {
        // Each card keeps a reference to m_shelf, so the shelf has to outlive the cards.
        m_shopItemList.Add(m_shelf, pos);
    }
    m_shopItemList.Done();
    ShowRefresh();
}

void RareShopMediator::SetDiamond(int32_t diamondNum) {
    ShopScreen::SetDiamond(diamondNum);
    for (const auto& ware : m_shopItemList) {
        ware->CheckPrice(diamondNum);
    }
}

void RareShopMediator::OnClickRefresh() {
    if (PayDiamonds(RefreshPrice, this)) {
        Refresh();
        InitData();
        m_refresh.Rest(); // a second tap would pay again
    }
}

} // namespace game
