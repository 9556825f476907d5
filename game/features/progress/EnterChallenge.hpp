#pragma once

namespace game {

struct ChallengeContent;

// From the town into the challenge's battle, behind the loading screen. Back in town the hero stands where it stood.
// Finish all changes of the save before.
void EnterChallenge(const ChallengeContent& challenge);

} // namespace game
