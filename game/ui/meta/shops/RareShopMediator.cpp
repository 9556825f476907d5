/*
 * Runs a shop of three wares for diamonds, while a derived class supplies what differs through
 * OnClickBack(), Refresh() and ShowRefresh(). UpdatePanel() and a paid refresh both end in
 * InitData(), which builds the rows anew from m_shelf. SetDiamond() keeps the rows and only has
 * them check their prices.
 */
#include "game/ui/meta/shops/RareShopMediator.hpp"

#include "game/save/AvatarDataManager.hpp"

namespace game {

RareShopMediator::RareShopMediator(std::string name, DiamondShelf shelf)
    : ResourceMediator(std::move(name), false, true), m_shelf(std::move(shelf)) {}

void RareShopMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_back->SetClickDelegate([this] { OnClickBack(); });
    m_refresh.OnClick([this] { OnClickRefresh(); });
}

void RareShopMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void RareShopMediator::InitData() {
    constexpr int32_t Wares = 3;
    m_shopItemList.Clear();
    for (int32_t pos = 0; pos < Wares; ++pos) {
        m_shopItemList.Add(m_shelf, pos);
    }
    m_shopItemList.Done();
    ShowRefresh();
}

void RareShopMediator::SetDiamond(int32_t diamondNum) {
    ResourceMediator::SetDiamond(diamondNum);
    for (const auto& ware : m_shopItemList) {
        ware->CheckPrice(diamondNum);
    }
}

void RareShopMediator::OnClickRefresh() {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    // What is to be paid goes in as a negative number, here -100. The && keeps the order: no
    // payment when the check fails, no new wares when the payment fails.
    if (player.CheckDiamond(-RefreshPrice, this, true) && player.AddDiamond(-RefreshPrice, true)) {
        Refresh();
        InitData();
    }
}

} // namespace game
