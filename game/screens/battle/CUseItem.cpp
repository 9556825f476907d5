/*
 * Shows one item with its count and cooldown, and uses it on a click. The cooldown is stored on
 * the item, not in the widget: OnClickItem sets it, ShowCD counts it down and draws it. Count and
 * greying change only in Refresh, so whoever alters the number elsewhere has to call that.
 */
#include "game/screens/battle/CUseItem.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/UITool.hpp"

#include <algorithm>

namespace game {

CUseItem::CUseItem(CPanel& panel, int32_t itemID) : WidgetHolder(panel), m_itemID(itemID) {
    btn_item->SetClickDelegate([this] { OnClickItem(); });
    if (const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        UITool::LoadIconTexture(*tex_icon, row->m_icon, eResType::ItemOrEquip, true);
    }
    Refresh();
}

void CUseItem::Refresh() {
    const int32_t count = ItemManager::GetInst().GetItemNum(m_itemID);
    lab_num->SetText(count);
    btn_item->SetGrayscale(count == 0);
}

void CUseItem::ShowCD() {
    const auto item = ItemManager::GetInst().FindItem(m_itemID);
    // The rest stands still while the fight is paused. It stops at zero, so a long frame cannot
    // push it below.
    if (item && !TriggerManager::GetInst().IsPause()) {
        item->CD = std::max(item->CD - engine::Clock::Delta(), 0.0f);
    }
    // Half of ITEM_POTION_CD left fills half the shade; an item that is not found shows none.
    spr_cd->SetFillAmount(item ? std::clamp(item->CD / DEFINE::ITEM_POTION_CD, 0.0f, 1.0f) : 0);
}

bool CUseItem::CanBeTouched() const {
    return engine::EventCamera::Reaches(btn_item->ElementObj());
}

void CUseItem::OnClickItem() {
    if (BattleScene::GetInst().IsGameOver()) { // it would help nobody any more
        return;
    }
    const auto item = ItemManager::GetInst().FindItem(m_itemID);
    // The order counts: UseItem is reached only by an item that exists and has rested. The sound
    // and the new rest follow only if it succeeds.
    if (item && item->CD <= 0 && ItemManager::GetInst().UseItem(item, 1)) {
        constexpr int32_t Gulp = 3038; // AudioContent
        CMusicManager::GetInst().CreateUISound(Gulp);
        item->CD = DEFINE::ITEM_POTION_CD;
        Refresh();
    }
}

} // namespace game
