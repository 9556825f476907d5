// A battle without the way through title and town: `--battle 1001` on the command line, or "battle 1001" in a journey.
#pragma once

#include <cstdint>
#include <optional>

namespace game::BattleStart {

inline std::optional<int32_t> Wanted; // ChallengeContent; entered as soon as the title is there

// Unless there is one: the last one that was chosen, or the first of all.
void EnterSomeHero();

bool Begin(int32_t challengeID); // false without such a challenge

void TitleIsThere(); // enters what is wanted, once

} // namespace game::BattleStart
