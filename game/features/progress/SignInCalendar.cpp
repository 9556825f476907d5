#include "game/features/progress/SignInCalendar.hpp"

#include "engine/base/Clock.hpp"
#include "game/features/News.hpp"
#include "game/features/player/Player.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game::SignInCalendar {

namespace {

constexpr int32_t Days = 255; // the save has one byte for them

uint8_t Today() {
    return static_cast<uint8_t>(engine::Clock::LocalTicks() / engine::Clock::TicksPerDay % Days + 1);
}

// Yesterday is none: somebody has set the clock back over midnight.
bool IsNewDay(uint8_t last) {
    const int32_t passed = (Today() - last + Days) % Days;
    return last == 0 || (passed != 0 && passed != Days - 1);
}

} // namespace

void Update() {
    constexpr int32_t LastDayToLeave = 6;
    ForverData& account = Account();
    const bool isTaken = account.SignInDay() == 0 || account.HasSignIn() == 1;
    if (!isTaken || account.SignInDay() > LastDayToLeave || !IsNewDay(account.SignDay())) {
        return;
    }
    account.SignInDay = static_cast<uint8_t>(account.SignInDay() + 1);
    account.HasSignIn = 0;
    account.SignDay = Today();
    UIManager::GetInst().Tell(News::NewDay);
}

// A present that had waited since yesterday is today's: the next one comes tomorrow.
void Take() {
    Account().HasSignIn = 1;
    Account().SignDay = Today();
}

} // namespace game::SignInCalendar
