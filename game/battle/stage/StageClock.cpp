/*
 * One clock, local to these functions and fed by the fight's time, answers them all, so a pause
 * holds for every caller.
 */
#include "game/battle/stage/StageClock.hpp"

#include "game/core/time/FightClock.hpp"
#include "game/core/time/PausableClock.hpp"

namespace game::StageClock {

namespace {

constinit PausableClock clock(FightClock::Now);

} // namespace

double Now() {
    return clock.Now();
}

bool IsPaused() {
    return clock.IsPaused();
}

void Pause(bool pause) {
    clock.Pause(pause);
}

} // namespace game::StageClock
