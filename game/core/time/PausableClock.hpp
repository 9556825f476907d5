// The time of something that can stand still while the rest goes on.
#pragma once

#include "game/core/time/Timer.hpp"

#include <utility>

namespace game {

class PausableClock {
public:
    constexpr explicit PausableClock(Timer::Clock rest) : m_rest(rest) {}

    double Now() const { return (m_paused ? m_pausedAt : m_rest()) - m_lost; } // seconds
    bool IsPaused() const { return m_paused; }
    void Pause(bool pause) {
        if (std::exchange(m_paused, pause) != pause) {
            m_lost += pause ? 0 : m_rest() - m_pausedAt;
            m_pausedAt = m_rest();
        }
    }

private:
    Timer::Clock m_rest;
    bool m_paused = false;
    double m_pausedAt = 0;
    double m_lost = 0; // in all pauses so far
};

} // namespace game
