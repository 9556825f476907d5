// The ways out of a battle, all of them behind the loading screen.
#pragma once

#include <functional>

namespace game {

struct ChallengeContent;

namespace BattleExits {

void Leave(); // to the town
void Again(); // the same stage
void GoTo(const ChallengeContent& next);

// Asks first where leaving costs the battle for good, or a map, a pass, a try or a revival that has been paid for it.
void AskToLeave(std::function<void()> agreed = Leave);

} // namespace BattleExits
} // namespace game
