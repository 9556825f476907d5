#include "game/core/Common.hpp"

#include "engine/base/Clock.hpp"
#include "game/core/StrHelper.hpp"

namespace game::Common {

float TimeScale() {
    return engine::Clock::TimeScale();
}

void SetTimeScale(float factor) {
    engine::Clock::SetTimeScale(BaseTimeScale * factor);
}

std::string TimeToString(int32_t seconds) {
    return StrHelper::SecondTohms(seconds);
}

} // namespace game::Common
