// Tells a second quick tap on the same thing from a single one. A third quick one is another second.
#pragma once

#include "engine/base/Clock.hpp"

#include <cstdint>

namespace game {

class DoubleTap {
public:
    bool IsSecond(uint64_t thing) {
        constexpr double Quick = 0.3; // seconds
        const double now = engine::Clock::RealTime();
        if (thing == m_thing && now - m_time <= Quick) {
            return true;
        }
        m_thing = thing;
        m_time = now;
        return false;
    }

private:
    uint64_t m_thing = 0;
    double m_time = 0;
};

} // namespace game
