/*
 * Sells the store's three wares for gold. A ShopComponent takes its offer from the hero's ShopData
 * by place and handles the purchase itself; ShopMediator supplies GoldShop with the price of new
 * goods, their purchase and the warning before it.
 */
#include "game/screens/shops/ShopMediator.hpp"

#include "game/features/News.hpp"
#include "game/features/items/Gains.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

// --- a ware ---

ShopComponent::ShopComponent(CPanel& panel, int32_t pos) : BaseShopComponent(panel) {
    SetItemInfo(RecordAt(Hero().ShopData(), pos), 1);
    // SetItemInfo writes no price, so it has to be set here.
    CheckPrice(Account().Gold());
}

void ShopComponent::CheckPrice(int32_t currGold) {
    if (Offer()) {
        ShowPrice(ItemManager::GetInst().BuyPrice(Offer()), currGold);
    }
}

bool ShopComponent::HasRoom() const {
    return ItemManager::GetInst().HasRoom(Offer()->ItemID());
}

void ShopComponent::OnClickBuy() {
    // Holds on to the ware, as Offer() is empty after SetItemInfo(nullptr, 0) but the item is
    // still needed below.
    const Item item = Offer();
    ItemManager& items = ItemManager::GetInst();
    if (!item || !Player().CheckGold(-items.BuyPrice(item), &ShopMediator::GetInst())) {
        return;
    }
    Player().AddGold(-items.BuyPrice(item), true);
    items.BuyItem(item->Pos());
    SetItemInfo(nullptr, 0);
    if (IsEquipID(item->ItemID())) {
        // Equipment is handed over as the very record that was on offer.
        GainEquip(item);
    } else {
        // Of other wares only id and amount are passed on, so both are read before the record's
        // key is deleted.
        const int32_t itemID = item->ItemID(), num = item->Num();
        item->deleteKey();
        GainItem(itemID, num);
    }
    Succeed(Texts::Bought);
}

// --- the store ---

ShopMediator::ShopMediator()
    : GoldShop("panel_ui_shop", News::RefreshShop, "(DynamicComponent)shop", "component_shopitem") {}

int32_t ShopMediator::RefreshPrice() const {
    return ItemManager::GetInst().GetRefreshGold();
}

// GoldShop::Refresh has already checked that the gold is there, and makes the cards anew
// afterwards.
void ShopMediator::BuyRefresh(int32_t price) {
    Player().AddGold(-price, true);
    ItemManager::GetInst().RefreshShop(false);
}

int32_t ShopMediator::Warning() const {
    constexpr uint8_t Precious = 5;
    const bool losesSomething = std::ranges::any_of(Hero().ShopData(), [](const auto& offer) {
        // Only equipment counts: a piece of quality 5 brings up the question, one of quality 4
        // does not. The 0 returned otherwise lets GoldShop refresh without asking.
        return IsEquipID(offer->ItemID()) && offer->Quality() >= Precious;
    });
    return losesSomething ? Texts::AskToLoseRarePiece : 0;
}

std::string ShopMediator::TimeText() const {
    return Common::GetTextS(Texts::NextGoodsIn, Common::TimeToString(CTimerManager::GetInst().GetShopLeftTime()));
}

REGISTER_SCREEN(ShopMediator);

} // namespace game
