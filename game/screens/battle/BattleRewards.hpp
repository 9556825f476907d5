// What a won battle leaves in the save: progress, missions and achievements, and the rewards of its challenge.
#pragma once

#include "game/save/ItemData.hpp"

#include <vector>

namespace game::BattleRewards {

// Once for each win. Answers with what the hero got, to be shown.
std::vector<engine::Ref<ItemData>> Grant(int32_t battleType, int32_t challengeID); // eBattleType

} // namespace game::BattleRewards
