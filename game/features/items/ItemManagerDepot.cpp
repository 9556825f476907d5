// The depot.
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

// Moves items between the bag and the depot, finds places there and prices its pages. Places are
// counted through all pages from 0, so page 2 starts at 32. A stack of the same id wins over an
// empty place found earlier; maps and equipment only get empty ones. GetInItem relies on such a
// position: it merges with whatever lies there, without comparing ids, and does not check for -1.
int32_t ItemManager::GetDepotEmptyPos(int32_t page, int32_t itemID) const {
    const ItemContent* const row = ItemRow(itemID);
    if (!row && !IsEquipID(itemID)) {
        return -1;
    }
    const bool stacks = row && row->Sort != eItemType::Map;
    int32_t empty = -1;
    for (int32_t i = 0; i < DEFINE::DEPOT_NUM_PER_PAGE; ++i) {
        const int32_t pos = page * DEFINE::DEPOT_NUM_PER_PAGE + i;
        const Item stored = Account().GetDepotItem(pos);
        if (stored && stacks && stored->ItemID() == itemID) {
            return pos;
        }
        if (!stored && empty < 0) {
            empty = pos;
        }
    }
    return empty;
}

void ItemManager::GetInItem(const Item& item, int32_t pos) {
    ForverData& depot = Account();
    const Item stack = depot.GetDepotItem(pos);
    if (stack) {
        stack->Num += item->Num(); // stacks of the depot have no limit
        stack->IsLocked = std::max(stack->IsLocked(), item->IsLocked());
    }
    // The key is deleted only after a merge; otherwise the record itself moves into the depot.
    RemoveItem(item, true, bool(stack));
    if (!stack) {
        item->Pos = pos;
        depot.AddDepot(item, true);
    }
    UIManager::GetInst().Tell(News::GetInItem, {item, stack ? stack : item});
}

void ItemManager::GetOutItem(const Item& item) {
    if (!item) {
        return;
    }
    const int32_t pos = item->Pos();
    Account().RemoveDepot(pos);
    item->Pos = 0;
    // AddItem may merge the item into a stack, so the news carries the record it returns.
    UIManager::GetInst().Tell(News::GetOutItem, {AddItem(item), pos});
}

int32_t ItemManager::GetDepotPagePrice() const {
    constexpr int32_t Prices[] = {200, 500, 800, 1000}; // by the pages bought so far
    const size_t bought = Account().DepotPage();
    // No page bought costs 200, two 800, and from three on it stays at 1000.
    return Prices[std::min(bought, std::size(Prices) - 1)];
}

} // namespace game
