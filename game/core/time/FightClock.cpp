#include "game/core/time/FightClock.hpp"

namespace game::FightClock {

namespace {

bool paused = false;
double pausedAt = 0;
double lost = 0; // in all pauses so far

} // namespace

double Now() {
    return (paused ? pausedAt : engine::Clock::GameTime()) - lost;
}

bool IsPaused() {
    return paused;
}

void Pause(bool pause) {
    if (pause == paused) {
        return;
    }
    paused = pause;
    if (pause) {
        pausedAt = engine::Clock::GameTime();
    } else {
        lost += engine::Clock::GameTime() - pausedAt;
    }
}

} // namespace game::FightClock
