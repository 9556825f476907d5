// The time of a stage: that of the fight, but it also stands still while all look at a boss or a story. Waves and
// limits count by it.
#pragma once

#include "game/core/time/Timer.hpp"

namespace game {

namespace StageClock {

double Now(); // seconds
bool IsPaused();
void Pause(bool pause); // whoever drives the triggers says so

} // namespace StageClock

class StageTimer : public Timer {
public:
    StageTimer() : Timer(StageClock::Now) {}
};

} // namespace game
