// The depot.
#include "game/features/items/ItemManager.hpp"

namespace game {

int32_t ItemManager::GetDepotEmptyPos(int32_t /*page*/, int32_t /*itemID*/) const {
    return {};
}
void ItemManager::GetInItem(const Item& /*item*/, int32_t /*pos*/) {}
void ItemManager::GetOutItem(const Item& /*item*/) {}
int32_t ItemManager::GetDepotPagePrice() const {
    return {};
}

} // namespace game
