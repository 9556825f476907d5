// The time of a stage: that of the fight, but it also stands still while all look at a boss or a story. Waves and
// limits count by it.
#pragma once

#include "game/core/time/FightClock.hpp"

namespace game {

using StageClock = PausableClock<FightClock::Now>; // whoever drives the triggers pauses it

class StageTimer : public Timer {
public:
    StageTimer() : Timer(StageClock::Now) {}
};

} // namespace game
