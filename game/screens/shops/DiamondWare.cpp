/*
 * Sells what lies at one place of a diamond shelf. The card looks its offer up by m_pos each time
 * instead of keeping it, and once sold it is emptied, so that Find gives nullptr from then on.
 */
#include "game/screens/shops/DiamondWare.hpp"

#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/save/ShopOffer.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

DiamondWare::DiamondWare(CPanel& panel, const DiamondShelf& shelf, int32_t pos)
    : BaseShopComponent(panel), m_shelf(shelf), m_pos(pos) {
    // Asks the shelf directly, because Find needs an Offer, which is only set in the next line.
    const ShopOffer* const offer = m_shelf.find(pos);
    SetItemInfo(offer ? offer->ShopItemData() : nullptr, offer ? m_shelf.count(*offer) : 0);
    CheckPrice(Account().Diamond());
}

void DiamondWare::CheckPrice(int32_t diamonds) {
    if (const ShopOffer* const offer = Find()) {
        ShowPrice(m_shelf.price(*offer), diamonds);
    }
}

bool DiamondWare::HasRoom() const {
    return ItemManager::GetInst().HasRoom(Offer()->ItemID());
}

void DiamondWare::OnClickBuy() {
    const ShopOffer* const offer = Find();
    if (!offer || !PayDiamonds(m_shelf.price(*offer), m_shelf.shop)) {
        return;
    }
    // Keeps the ware alive past SetItemInfo(nullptr, 0) below. The count, too, is read before
    // take, after which the offer may no longer be on the shelf.
    const Item item = Offer();
    const int32_t count = IsEquipID(item->ItemID()) ? 1 : m_shelf.count(*offer);
    HUDAwardMediator::GetInst().ShowAward(item->ItemID(), item->Quality(), count);
    m_shelf.take(m_pos);
    ItemManager::GetInst().AddItem(item);
    SetItemInfo(nullptr, 0);
    Succeed(Texts::Bought);
}

} // namespace game
