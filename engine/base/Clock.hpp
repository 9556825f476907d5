// Time as the game sees it. It stands still during a frame and moves between frames.
#pragma once

#include <cstdint>

namespace engine::Clock {

// Seconds since the start.
double GameTime(); // slowed down or sped up by the time scale
float Delta();     // what this frame added to it
double RealTime();
float RealDelta();
int64_t Frame(); // 1 during the first frame

float TimeScale();
void SetTimeScale(float scale); // from the next frame on; negative counts as 0

// Called by the frame loop, and by tests that turn the clock by hand.
void Advance(float realSeconds);
void Reset(); // as at the start

// The wall clock, in ticks of 100 ns since the beginning of the year 1.
constexpr int64_t TicksPerSecond = 10'000'000;
constexpr int64_t TicksPerDay = 24 * 60 * 60 * TicksPerSecond;
int64_t LocalTicks();
int64_t UtcTicks();
int64_t ZoneTicks(); // local minus UTC, now
// Tests stop the wall clock at a moment; it then moves with Advance. A negative one lets it go again.
void SetUtcTicks(int64_t ticks);

} // namespace engine::Clock
