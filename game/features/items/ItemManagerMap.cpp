// Maps and random events.
#include "game/features/items/ItemManager.hpp"

namespace game {

void ItemManager::RandomMap(const Item& /*item*/) {}
void ItemManager::RandomEvent(const RandomEventContent& /*content*/) {}

} // namespace game
