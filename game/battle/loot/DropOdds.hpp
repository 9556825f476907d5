// What makes monsters leave more: fights count by it, and their screen shows it.
#pragma once

#include <cstdint>

namespace game {

// What the map, cards, runes and purchases add.
struct DropOdds {
    double count = 0; // more pieces of everything
    double rate = 1;  // of every entry
    double soulRate = 1;
    double soulCount = 0;
};
DropOdds FindDropOdds(int32_t battleType); // eBattleType

float DropLuck(); // the hero's own, by which the rate is multiplied

} // namespace game
