// The ways out of a battle, all of them behind the loading screen.
#pragma once

namespace game {

struct ChallengeContent;

namespace BattleExits {

void Leave();      // to the town
void AskToLeave(); // first, where leaving costs the battle for good
void Again();      // the same stage
void GoTo(const ChallengeContent& next);

} // namespace BattleExits
} // namespace game
