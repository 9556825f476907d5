/*
 * Passes questions about a fight's time, and its pausing, to one shared clock that runs on game
 * time.
 */
#include "game/core/time/FightClock.hpp"

#include "game/core/time/PausableClock.hpp"

namespace game::FightClock {

namespace {

constinit PausableClock clock(engine::Clock::GameTime);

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

} // namespace game::FightClock
