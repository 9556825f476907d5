// Countdowns, owned by whoever uses them.
#pragma once

#include "engine/base/Clock.hpp"

#include <cstdint>

namespace game {

// Counts game time, summed frame time or the wall clock, by the way it was started. Seconds everywhere.
class Timer {
public:
    using Clock = double (*)();
    explicit Timer(Clock now = engine::Clock::GameTime) : m_now(now) {}

    void SetTimer(float seconds);     // game time, or that of its clock
    void SetRealTimer(float seconds); // sums the frames in which it is asked; asked twice a frame it runs twice as fast
    void SetDateTimer(float seconds); // wall clock, for what goes on without the game; only GetLeftRealTime tells it

    // False while stopped. With `reset` a due timer starts anew, from now.
    bool IsExpired(bool reset);
    bool IsStart() const { return m_bStart; }
    float GetLeftTime() const; // of a summed timer it may be negative
    float GetLeftRealTime() const;

    void ChangeInterval(float seconds) { m_fIntervalTime = seconds; } // counts from the next start on
    float GetIntervalTime() const { return m_fIntervalTime; }
    void AddExpireTime(float seconds) { m_fExpireTime += seconds; }
    void ExpireNow() { m_fExpireTime = m_now(); }
    void ResetTimer() { SetTimer(m_fIntervalTime); }
    void Release() { m_bStart = false; }

    // Game seconds to real seconds and back, at the present time scale. While time stands still they are 0.
    static float GetTimeForDateTime(float seconds);
    static float GetTimeForTime(float seconds);

private:
    Clock m_now;
    float m_fIntervalTime = 0;
    bool m_bStart = false;
    bool m_summed = false;
    double m_fExpireTime = 0; // game time, or the sum at which a summed timer is due
    double m_lostTime = 0;    // summed so far
    int64_t m_startTime = 0;  // of the wall clock, in ticks
};

// For what an actor does just now; all else in a fight takes a FightTimer. Counts a clock that CopyTimeScale can slow
// down, and of that only the frames in which it is asked, also while it is stopped.
class TimerEx {
public:
    static void UpdateTimeFrame(); // first thing in every frame
    static double DeltaTime() { return s_deltaTime; }

    void SetTimer(double seconds);
    bool IsExpired(bool reset); // false when asked again in the same frame
    bool IsStart() const { return m_bStart; }
    double GetLeftTime() const;
    void AddExpireTime(float seconds) { m_fExpireTime += seconds; }
    void ExpireNow() { m_fExpireTime += s_deltaTime; } // one frame later
    void ResetTimer();
    void Release() { m_bStart = false; }

private:
    static inline uint32_t s_frameSum = 0;
    static inline double s_deltaTime = 0;

    bool m_bStart = false;
    double m_fExpireTime = 0;
    double m_currentTimeSum = 0;
    uint32_t m_currentFrameSum = 0; // the frame that was counted last
};

} // namespace game
