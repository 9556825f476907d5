/*
 * Holds one state for the whole program: Advance moves it and the getters only read it, so frame
 * times stay equal between two calls. The wall clock follows the system until SetUtcTicks stores a
 * value of 0 or more; from then on Advance moves it too.
 */
#include "engine/base/Clock.hpp"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace engine::Clock {

namespace {

// 719,162 days of 864,000,000,000 ticks each.
constexpr int64_t TicksBefore1970 = 621'355'968'000'000'000;

struct State {
    double gameTime = 0;
    double realTime = 0;
    float delta = 0;
    float realDelta = 0;
    float timeScale = 1;
    int64_t frame = 0;
    // Negative means that the system's clock is read.
    int64_t stoppedWallClock = -1;
};
State state;

} // namespace

double GameTime() {
    return state.gameTime;
}

float Delta() {
    return state.delta;
}

double RealTime() {
    return state.realTime;
}

float RealDelta() {
    return state.realDelta;
}

int64_t Frame() {
    return state.frame;
}

float TimeScale() {
    return state.timeScale;
}

void SetTimeScale(float scale) {
    state.timeScale = std::max(scale, 0.0f);
}

void Advance(float realSeconds) {
    ++state.frame;
    state.realDelta = realSeconds;
    // With a time scale of 0.5, a frame of 0.5 seconds adds 0.25 to the game time, 0.5 to the real
    // time and 5,000,000 ticks to a stopped wall clock.
    state.delta = realSeconds * state.timeScale;
    state.realTime += state.realDelta;
    state.gameTime += state.delta;
    if (state.stoppedWallClock >= 0) {
        state.stoppedWallClock += static_cast<int64_t>(static_cast<double>(realSeconds) * TicksPerSecond);
    }
}

void Reset() {
    // This also sets the time scale back to 1 and lets a stopped wall clock go.
    state = State();
}

int64_t UtcTicks() {
    if (state.stoppedWallClock >= 0) {
        return state.stoppedWallClock;
    }
    using namespace std::chrono;
    return TicksBefore1970 + duration_cast<nanoseconds>(system_clock::now().time_since_epoch()).count() / 100;
}

int64_t ZoneTicks() {
    const std::time_t seconds = static_cast<std::time_t>((UtcTicks() - TicksBefore1970) / TicksPerSecond);
    std::tm local{};
    localtime_r(&seconds, &local);
    // The offset holds for that very moment, daylight saving included: 3600 seconds give
    // 36,000,000,000 ticks.
    return local.tm_gmtoff * TicksPerSecond;
}

int64_t LocalTicks() {
    return UtcTicks() + ZoneTicks();
}

void SetUtcTicks(int64_t ticks) {
    state.stoppedWallClock = ticks;
}

} // namespace engine::Clock
