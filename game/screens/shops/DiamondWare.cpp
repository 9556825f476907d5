#include "game/screens/shops/DiamondWare.hpp"

#include "game/features/items/ItemManager.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/save/ShopOffer.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

DiamondWare::DiamondWare(CPanel& panel, const DiamondShelf& shelf, int32_t pos)
    : BaseShopComponent(panel), m_shelf(shelf), m_pos(pos) {
    const ShopOffer* const offer = m_shelf.find(pos);
    SetItemInfo(offer ? offer->ShopItemData() : nullptr, offer ? m_shelf.count(*offer) : 0);
    CheckPrice(AvatarDataManager::GetInst().ForverData.Diamond());
}

void DiamondWare::CheckPrice(int32_t diamonds) {
    if (const ShopOffer* const offer = Find()) {
        ShowPrice(m_shelf.price(*offer), diamonds);
    }
}

void DiamondWare::OnClickBuy() {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    const ShopOffer* const offer = Find();
    if (!offer) {
        return;
    }
    if (ItemManager::GetInst().IsBagFull(0)) {
        Refuse(2920004);
        return;
    }
    const int32_t price = m_shelf.price(*offer);
    if (!player.CheckDiamond(-price, m_shelf.shop, true) || !player.AddDiamond(-price, true)) {
        return;
    }
    const Item item = Offer();
    const int32_t count = IsEquipID(item->ItemID()) ? 1 : m_shelf.count(*offer);
    HUDAwardMediator::GetInst().ShowAward(item->ItemID(), item->Quality(), count);
    m_shelf.take(m_pos);
    ItemManager::GetInst().AddItem(item);
    SetItemInfo(nullptr, 0);
    Succeed(2000204);
}

} // namespace game
