/*
 * Fills a result cell from an item: name, count, frame, icon, and what a tap or a hold does.
 * Equipment and other items have their data in different tables, so these are first brought into
 * common variables and then shown in one way.
 */
#include "game/ui/inventory/BattleResultComponent.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/ScrollView.hpp"
#include "game/core/Common.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/framework/UITool.hpp"
#include "game/ui/tips/ItemTipMediator.hpp"

namespace game {

BattleResultComponent::BattleResultComponent(CPanel& panel) : WidgetHolder(panel), m_panel(panel) {
    constexpr float IconScale = 0.54f;
    mIcon->SetLocalScale(engine::Vector3(IconScale));
    if (engine::Object* const touched = mItemClick->ElementObj()) {
        // Lets a drag that starts on the click area move the scroll view. GetOrAdd avoids a second
        // one on an object that has it already.
        touched->GetOrAdd<engine::DragScroll>();
    }
}

void BattleResultComponent::InitBattleResult(const engine::Ref<ItemData>& item, Handler<> click) {
    const int32_t id = item->ItemID();
    int32_t name = 0;
    std::string icon;
    uint8_t quality = 0;
    // Equipment takes its quality from the item itself, other items from their table row. An id
    // found in neither table keeps name 0, no icon and quality 0.
    if (const EquipContent* const equip = IsEquipID(id) ? HolderManager::m_EquipHolder.GetStaticInfo(id) : nullptr) {
        const EquipModelContent* const model = equip->ModelLoader();
        name = equip->Name;
        icon = model ? model->Icon : "";
        quality = item->Quality();
    } else if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(id)) {
        name = row->Name;
        icon = row->m_icon;
        quality = row->Quality;
    }
    mItemName->SetText(Common::GetText(name));
    // A count of 3 reads "X3"; 0 or less leaves the text empty.
    mItemCount->SetText(item->Num() > 0 ? engine::Concat("X", item->Num()) : "");
    UITool::ShowQuality(*mFrame, *mBackGround, quality, UITool::QualityFrame::Card);
    UITool::LoadIconTexture(*mIcon, icon, eResType::ItemOrEquip, true);
    mItemClick->SetClickDelegate(std::move(click), 0, false, false);
    ItemTipMediator::ShowWhileHeld(*mItemClick, item);
}

} // namespace game
