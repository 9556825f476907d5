// What a player does in the town between two fights, by simple rules. Journeys and the automatic player share them.
#pragma once

#include <cstdint>

namespace game {
class ItemData;
}

namespace game::Chores {

int32_t PlaceFor(const ItemData& piece); // where it would make him strongest (eEquipPos); 0: nowhere
void WearBest();                         // of the bag and what is worn
void SellUnworn();                       // all equipment in the bag; its jewels stay
void SpendSkillPoints();                 // evenly on all skills that the level allows
void BuyProtection(int64_t gold);

// What waits to be taken: errands, achievements, the day's present; whatever can be opened, read or drunk.
void Collect();
// The rest of the round, on which gold is spent: gear, skills, a companion, the smith, runes, road, relic, album.
void Grow();

} // namespace game::Chores
