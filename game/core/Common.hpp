// Small things that the whole game shares. Higher floors add theirs in headers of their own.
#pragma once

#include <cstdint>
#include <string>

namespace game::Common {

// --- time scale: how fast game time runs ---
inline float BaseTimeScale = 1; // 2 in a battle at double speed
inline float CopyTimeScale = 1; // of the clock that TimerEx counts

float TimeScale();
void SetTimeScale(float factor); // on top of BaseTimeScale

// "01:02:05"; hours of 100 and more in full.
std::string TimeToString(int32_t seconds);

} // namespace game::Common
