/*
 * Tells frames that share one picture from the first of them, by frame number.
 */
#include "engine/base/Pictures.hpp"

#include "engine/base/Clock.hpp"

#include <algorithm>

namespace engine::Pictures {

namespace {

float delta = 0;
int64_t first = 0; // frame

} // namespace

float Delta() {
    return std::max(delta, Clock::RealDelta());
}

bool CatchesUp() {
    return delta > 0 && Clock::Frame() > first;
}

void Begin(float realSeconds) {
    delta = realSeconds;
    // The next frame opens the picture: begun at frame 10, frame 12 is the first to catch up.
    first = Clock::Frame() + 1;
}

} // namespace engine::Pictures
