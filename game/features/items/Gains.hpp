// What the hero gets on the way: it lies in the bag at once, and an award shows it.
#pragma once

#include "game/save/ItemData.hpp"

namespace game {

void GainItem(int32_t itemID, int32_t num); // money as well
void GainEquip(const engine::Ref<ItemData>& equip);

} // namespace game
