/*
 * Sells three offers from the player's ShopData for gold and replaces them on request. InitData()
 * makes a ShopComponent for each place, which looks up its own offer; this happens when the panel
 * is updated, after a paid refresh and on the RefreshShop news. SetGold() keeps the rows and only
 * has prices checked again. A refresh goes from OnClickRefresh(), which may ask first, to
 * Refresh(), which pays.
 */
#include "game/ui/meta/shops/ShopMediator.hpp"

#include "game/features/News.hpp"
#include "game/features/items/Gains.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/framework/notices/Ask.hpp"
#include "game/ui/framework/notices/HUDTextMediator.hpp"

namespace game {

namespace {

constexpr int32_t Offers = 3;

AvatarDataManager& Player() {
    return AvatarDataManager::GetInst();
}

} // namespace

// --- a ware ---

ShopComponent::ShopComponent(CPanel& panel, int32_t pos) : BaseShopComponent(panel) {
    const auto& offers = Player().MyAvatarData->ShopData();
    // Offers are found by their Pos(), not by their index in the list. A place without an offer
    // gives a card without an item.
    const auto found = std::ranges::find_if(offers, [&](const auto& offer) { return offer->Pos() == pos; });
    SetItemInfo(found == offers.end() ? nullptr : *found, 1);
    CheckPrice(Player().ForverData.Gold());
}

void ShopComponent::CheckPrice(int32_t currGold) {
    if (Offer()) {
        ShowPrice(ItemManager::GetInst().BuyPrice(Offer()), currGold);
    }
}

void ShopComponent::OnClickBuy() {
    // Kept in a local, since SetItemInfo(nullptr, 0) empties the card before the last steps use
    // the item.
    const Item item = Offer();
    ItemManager& items = ItemManager::GetInst();
    if (!item || !Player().CheckGold(-items.BuyPrice(item), &ShopMediator::GetInst())) {
        return;
    }
    // The bag is checked before any gold is taken, so a full one costs nothing.
    if (items.IsBagFull(item->ItemID())) {
        HUDTextMediator::GetInst().ShowTextTip(Common::GetText(2920004), HUDTextMediator::Red);
        return;
    }
    Player().AddGold(-items.BuyPrice(item), true);
    items.BuyItem(item->Pos());
    SetItemInfo(nullptr, 0);
    if (IsEquipID(item->ItemID())) {
        GainEquip(item);
    } else {
        // ID and number are read before deleteKey(), and only these two are handed on; equipment
        // is passed on as the item itself.
        const int32_t itemID = item->ItemID(), num = item->Num();
        item->deleteKey();
        GainItem(itemID, num);
    }
    HUDTextMediator::GetInst().ShowTextTip(Common::GetText(2000204), HUDTextMediator::Green);
}

// --- the store ---

void ShopMediator::AddEvent() {
    ResourceMediator::AddEvent();
    btn_back->SetClickDelegate([this] { BackToHub(); });
    m_refresh.OnClick([this] { OnClickRefresh(); });
}

void ShopMediator::UpdatePanel() {
    ResourceMediator::UpdatePanel();
    BlurBehind();
    InitData();
}

void ShopMediator::InitData() {
    m_shopItemList.Clear();
    for (int32_t pos = 0; pos < Offers; ++pos) {
        m_shopItemList.Add(pos);
    }
    m_shopItemList.Done();
    m_refresh.ShowPrice(Common::GetTextS(2000200, ItemManager::GetInst().GetRefreshGold()));
}

void ShopMediator::SetGold(int32_t goldNum) {
    ResourceMediator::SetGold(goldNum);
    for (const auto& card : m_shopItemList) {
        card->CheckPrice(goldNum);
    }
}

void ShopMediator::OnNews(const std::string& news, const engine::Args& args) {
    ResourceMediator::OnNews(news, args);
    if (news == News::RefreshShop) {
        InitData();
    }
}

void ShopMediator::Update() {
    ResourceMediator::Update();
    m_refresh.Update(Common::GetText(2000210) + Common::TimeToString(CTimerManager::GetInst().GetShopLeftTime()));
}

void ShopMediator::OnClickRefresh() {
    constexpr uint8_t Precious = 5;
    // Only equipment of quality 5 or more leads to a question. Equipment of quality 4, or another
    // item of quality 5, is replaced without one.
    const bool losesSomething = std::ranges::any_of(Player().MyAvatarData->ShopData(), [](const auto& offer) {
        return IsEquipID(offer->ItemID()) && offer->Quality() >= Precious;
    });
    if (!losesSomething) {
        Refresh();
        return;
    }
    Ask(Common::GetText(2000214), [this] { Refresh(); });
}

void ShopMediator::Refresh() {
    ItemManager& items = ItemManager::GetInst();
    // The price is looked up here and not at the click, because a question may have stood in
    // between. The same number serves the check and the payment.
    const int32_t price = items.GetRefreshGold();
    if (Player().CheckGold(-price, this)) {
        Player().AddGold(-price, true);
        items.RefreshShop(false);
        InitData();
        m_refresh.Rest();
    }
}

REGISTER_SCREEN(ShopMediator);

} // namespace game
