/*
 * Runs two kinds of countdown. The first compares a clock with a stored expiry, adds up frame
 * times whenever it is asked, or measures the wall clock from a stored start. The second adds up a
 * scaled frame time that all its timers share, so UpdateTimeFrame has to run before they are asked
 * in a frame.
 */
#include "game/core/time/Timer.hpp"

#include "game/core/Common.hpp"

#include <algorithm>
#include <cmath>

namespace game {

void Timer::SetTimer(float seconds) {
    m_fIntervalTime = seconds;
    m_bStart = true;
    m_summed = false;
    m_fExpireTime = m_now() + seconds;
}

void Timer::SetRealTimer(float seconds) {
    m_fIntervalTime = seconds;
    m_bStart = true;
    m_summed = true;
    m_fExpireTime = seconds;
    m_lostTime = 0;
}

void Timer::SetDateTimer(float seconds) {
    m_fIntervalTime = seconds;
    m_bStart = true;
    m_startTime = engine::Clock::UtcTicks();
}

bool Timer::IsExpired(bool reset) {
    if (!m_bStart) {
        return false;
    }
    if (m_summed) {
        // Asking is what moves this countdown on, so a frame without a question does not count.
        m_lostTime += engine::Clock::Delta();
        const bool expired = m_fExpireTime <= m_lostTime;
        if (expired && reset) {
            // The sum restarts at 0, and what it ran over is lost: due at 1 and asked at 1.2, it
            // still needs a full second more.
            SetRealTimer(m_fIntervalTime);
        }
        return expired;
    }
    const bool expired = m_now() >= m_fExpireTime;
    if (expired && reset) {
        ResetTimer();
    }
    return expired;
}

float Timer::GetLeftTime() const {
    if (m_summed) {
        return static_cast<float>(m_fExpireTime - m_lostTime);
    }
    return static_cast<float>(std::max(m_fExpireTime - m_now(), 0.0));
}

float Timer::GetLeftRealTime() const {
    const double passed = static_cast<double>(engine::Clock::UtcTicks() - m_startTime) / engine::Clock::TicksPerSecond;
    // The size of the difference counts, so a wall clock set back 10 seconds also takes 10 off: 50
    // of 60 are left.
    return std::max(m_fIntervalTime - static_cast<float>(std::abs(passed)), 0.0f);
}

float Timer::GetTimeForDateTime(float seconds) {
    const float scale = Common::TimeScale();
    return scale > 0 ? seconds / scale : 0;
}

float Timer::GetTimeForTime(float seconds) {
    return Common::TimeScale() * seconds;
}

void TimerEx::UpdateTimeFrame() {
    constexpr uint32_t MaxFrameSum = 100'000;
    // The number is only compared for equality, so it may wrap round to 0.
    s_frameSum = (s_frameSum + 1) % MaxFrameSum;
    s_deltaTime = static_cast<double>(engine::Clock::Delta()) * Common::CopyTimeScale;
}

void TimerEx::SetTimer(double seconds) {
    m_fExpireTime = seconds;
    ResetTimer();
}

bool TimerEx::IsExpired(bool reset) {
    if (m_currentFrameSum == s_frameSum) {
        return false;
    }
    m_currentFrameSum = s_frameSum;
    // Added before the test for a stopped timer, so the sum grows in that state as well.
    m_currentTimeSum += s_deltaTime;
    if (m_currentTimeSum < m_fExpireTime || !m_bStart) {
        return false;
    }
    // Without a reset the sum stays, and the timer is due again in the next frame it is asked.
    if (reset) {
        m_currentTimeSum = 0;
    }
    return true;
}

double TimerEx::GetLeftTime() const {
    return std::max(m_fExpireTime - m_currentTimeSum, 0.0);
}

// The expiry is a length here, not a moment, so what AddExpireTime added to it outlasts a restart.
void TimerEx::ResetTimer() {
    m_bStart = true;
    m_currentTimeSum = 0;
}

} // namespace game
