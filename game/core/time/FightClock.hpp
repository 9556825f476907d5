// The time of a fight: game time that stands still while the fight is paused. Whatever belongs to a fight counts by it:
// cooldowns, stuns, buffs, waves.
#pragma once

#include "game/core/time/Timer.hpp"

namespace game {

namespace FightClock {

double Now(); // seconds
bool IsPaused();
void Pause(bool pause); // the scene of the fight says so

} // namespace FightClock

class FightTimer : public Timer {
public:
    FightTimer() : Timer(FightClock::Now) {}
};

} // namespace game
