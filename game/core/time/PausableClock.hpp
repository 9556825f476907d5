// The time of something that can stand still while the rest goes on: what it counts by, if nobody pauses it.
#pragma once

#include "game/core/time/Timer.hpp"

#include <utility>

namespace game {

template <Timer::Clock Rest>
class PausableClock {
public:
    static double Now() { return (s_paused ? s_pausedAt : Rest()) - s_lost; } // seconds
    static bool IsPaused() { return s_paused; }
    static void Pause(bool pause) {
        if (std::exchange(s_paused, pause) != pause) {
            s_lost += pause ? 0 : Rest() - s_pausedAt;
            s_pausedAt = Rest();
        }
    }

private:
    static inline bool s_paused = false;
    static inline double s_pausedAt = 0;
    static inline double s_lost = 0; // in all pauses so far
};

} // namespace game
