/*
 * Draws a ware and leads a tap on it to the purchase. SetItemInfo sets what is on offer, with null
 * for an empty card. OnTap needs an offer and room for it, passes any doubt to the player, and
 * then leaves paying and handing over to the derived class's OnClickBuy.
 */
#include "game/screens/shops/BaseShopComponent.hpp"

#include "engine/base/Text.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/Common.hpp"
#include "game/features/player/Player.hpp"
#include "game/screens/shared/Doubts.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

BaseShopComponent::BaseShopComponent(CPanel& panel) : WidgetHolder(panel) {
    btn_buy->SetClickDelegate([this] { OnTap(); });
}

void BaseShopComponent::OnTap() {
    if (!m_itemData || !HasRoom()) {
        return;
    }
    // The answer may come late, so the ware is remembered: if the card is gone or shows another
    // one by then, nothing is bought.
    BuyUnlessInDoubt(DoubtOfItem(m_itemData->ItemID()), [self = engine::Ref(this), item = m_itemData] {
        if (self && self->m_itemData == item) {
            self->OnClickBuy();
        }
    });
}

void BaseShopComponent::SetItemInfo(const Item& data, int32_t multi) {
    m_itemData = data;
    // The "equip" face serves any ware, not only equipment; "noequip" is the empty card.
    for (const auto& [face, shown] : {std::pair("equip", data != nullptr), {"noequip", data == nullptr}}) {
        btn_item->ShowChild(face, shown);
    }
    ItemTipMediator::ShowWhileHeld(*btn_item, data);
    if (!data) {
        return;
    }
    const int32_t itemID = data->ItemID();
    const EquipContent* const equip = EquipRow(itemID);
    const ItemContent* const item = IsEquipID(itemID) ? nullptr : HolderManager::m_ItemHolder.GetStaticInfo(itemID);
    if (!equip && !item) {
        return;
    }
    lab_itemName->SetText(Common::GetText(equip ? equip->Name : item->Name));
    UITool::LoadIconTexture(*tex_itemIcon, UITool::IconOf(itemID), eResType::ItemOrEquip);
    UITool::ShowQuality(*spr_quality, *tex_qualityBg, equip ? data->Quality() : item->Quality);
    // An amount of 5 reads " X 5"; a single item, or equipment, gets no number.
    lab_num->SetText(!equip && multi > 1 ? engine::Concat(" X ", multi) : "");
    const int32_t level = equip ? equip->UseLevel : item->Level;
    const bool isTooHigh = Hero().Level() < level;
    // Equipment always shows its level, other wares only when the hero is below it, and then in
    // red.
    lab_level->ShowGroup(equip || isTooHigh);
    lab_level->SetText(isTooHigh ? InRed(level) : std::to_string(level));
}

void BaseShopComponent::ShowPrice(int64_t price, int64_t money) {
    // Money that just equals the price is enough, so the price stays plain.
    lab_price->SetText(money < price ? InRed(price) : std::to_string(price));
}

} // namespace game
