/*
 * Shows the three places of the secret shop, sells through ItemManager and replaces the wares for
 * diamonds. m_shelf carries the functions for the rows: find the offer at a place, tell its price
 * and count, and buy by place. InitData() builds rows and refresh button from the hero's data,
 * both when the panel is updated and after a paid refresh. SetDiamond() only has prices checked
 * again, and the CloseSecretShop news leads back to the hub.
 */
#include "game/ui/meta/shops/SecretShopMediator.hpp"

#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"

namespace game {

namespace {

constexpr int32_t Wares = 3;
constexpr int32_t RefreshPrice = 100; // diamonds

AvatarData& Hero() {
    return *AvatarDataManager::GetInst().MyAvatarData;
}

const SecretShopContent* RowOf(const ShopOffer& offer) {
    return HolderManager::m_SecretShopHolder.GetStaticInfo(offer.ShopID());
}

// Gives nullptr when no offer fits the place. An offer without item data or without a row in the
// table counts as absent, so CountOf() can use RowOf() without a test.
const ShopOffer* Find(int32_t pos) {
    for (const auto& offer : Hero().SecretShopData()) {
        if (offer->ShopItemData() && offer->ShopItemData()->Pos() == pos && RowOf(*offer)) {
            return offer.Get();
        }
    }
    return nullptr;
}

int32_t CountOf(const ShopOffer& offer) {
    // The second number of ItemList is the count: a list of 7 and 5 gives 5, a list of 7 alone
    // gives 1.
    const IntList& thing = RowOf(offer)->ItemList;
    return thing.size() > 1 ? thing[1] : 1;
}

} // namespace

SecretShopMediator::SecretShopMediator()
    : ResourceMediator("panel_ui_secretshop", false, true),
      m_shelf{this, Find, [](const ShopOffer& offer) { return ItemManager::GetInst().GetSecretPrice(RowOf(offer)); },
              CountOf, [](int32_t pos) { ItemManager::GetInst().BuySecretItem(pos); }} {}

void SecretShopMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_back->SetClickDelegate([this] { BackToHub(); });
    m_refresh.OnClick([this] { OnClickRefresh(); });
}

void SecretShopMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void SecretShopMediator::InitData() {
    m_shopItemList.Clear();
    for (int32_t pos = 0; pos < Wares; ++pos) {
        m_shopItemList.Add(m_shelf, pos);
    }
    m_shopItemList.Done();
    const int32_t left = Hero().SecretRefreshNum();
    m_refresh.SetActive(left > 0);
    m_refresh.ShowPrice(Common::GetTextS(2000215, RefreshPrice, left));
}

void SecretShopMediator::SetDiamond(int32_t diamondNum) {
    ResourceMediator::SetDiamond(diamondNum);
    for (const auto& ware : m_shopItemList) {
        ware->CheckPrice(diamondNum);
    }
}

void SecretShopMediator::OnNews(const std::string& news, const engine::Args& args) {
    ResourceMediator::OnNews(news, args);
    if (news == News::CloseSecretShop) {
        BackToHub();
    }
}

void SecretShopMediator::OnClickRefresh() {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    if (player.CheckDiamond(-RefreshPrice, this, true) && player.AddDiamond(-RefreshPrice, true)) {
        ItemManager::GetInst().RefreshSecretShop(false);
        // The count drops before InitData() reads it: from 1 it goes to 0, and the refresh button
        // is switched off.
        Hero().SecretRefreshNum += -1;
        InitData();
    }
}

void SecretShopMediator::Update() {
    ResourceMediator::Update();
    m_refresh.Update(Common::GetTextS(2000213, Common::TimeToString(CTimerManager::GetInst().GetSecretShopLeftTime())));
}

REGISTER_SCREEN(SecretShopMediator);

} // namespace game
