#pragma once

#include "game/save/ItemData.hpp"

namespace game {

// What tables promise for wins, codes and the like: money, experience, items and equipment. The number
// is the quality of equipment, and how many there are of anything else. Awards tell the player of it, unless the
// caller's screen does. Answers with what a card can show; absent for other ids, and for experience that a hero at its
// highest level does not get.
engine::Ref<ItemData> GiveReward(int32_t id, int32_t number, bool tell = true);

// Equipment of a level of its own.
engine::Ref<ItemData> GiveEquipReward(int32_t equipID, int32_t quality, int32_t level, bool tell = true);

} // namespace game
