/*
 * Shows one good of a pack by wrapping its id in a fresh item record, which the shared result
 * component takes, and adds the description from the item table.
 */
#include "game/screens/offers/CGiftItem.hpp"

#include "game/core/Common.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

CGiftItem::CGiftItem(CPanel& panel, int32_t itemID) : WidgetHolder(panel) {
    const auto item = engine::MakeShared<ItemData>();
    item->ItemID = itemID;
    item->Num = 1;
    m_component.Add().InitBattleResult(item, {});
    m_component.Done(ScrollTo::Nowhere);
    // An unknown id still gets its icon component, only no description.
    if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        lab_drscribe->SetText(Common::GetText(row->DescribeID));
    }
}

} // namespace game
