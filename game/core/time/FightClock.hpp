// The time of a fight: game time that stands still while the fight is paused. Whatever belongs to a fight counts by it:
// cooldowns, stuns, buffs, waves.
#pragma once

#include "game/core/time/PausableClock.hpp"

namespace game {

using FightClock = PausableClock<engine::Clock::GameTime>; // the scene of the fight pauses it

class FightTimer : public Timer {
public:
    FightTimer() : Timer(FightClock::Now) {}
};

} // namespace game
