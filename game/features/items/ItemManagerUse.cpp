// Using items.
#include "game/features/items/ItemManager.hpp"

namespace game {

bool ItemManager::UseItem(const Item& /*item*/, int32_t /*num*/) {
    return {};
}

} // namespace game
