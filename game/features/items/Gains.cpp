/*
 * Puts an item or a piece of equipment into the bag, then shows the award and tells the panels.
 * Ids without an item row and absent equipment are passed over in silence.
 */
#include "game/features/items/Gains.hpp"

#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/notices/HUDAwardMediator.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

namespace {

void Show(int32_t itemID, uint8_t quality, int32_t num, const engine::Ref<ItemData>& holder) {
    HUDAwardMediator::GetInst().ShowAward(itemID, quality, num);
    if (holder) {
        UIManager::GetInst().Tell(News::ReceiveItem, {holder});
    }
}

} // namespace

void GainItem(int32_t itemID, int32_t num) {
    if (HolderManager::m_ItemHolder.GetStaticInfo(itemID)) {
        // AddItem has run by the time Show begins. For money it answers with nothing, so the award
        // appears but no ReceiveItem is sent.
        Show(itemID, eItemQuality::Null, num, ItemManager::GetInst().AddItem(itemID, num));
    }
}

void GainEquip(const engine::Ref<ItemData>& equip) {
    if (equip) {
        ItemManager::GetInst().AddEquip(equip);
        Show(equip->ItemID(), equip->Quality(), 1, equip);
    }
}

} // namespace game
