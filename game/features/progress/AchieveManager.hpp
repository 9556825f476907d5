// The account's achievements: rows of AchieveContent, counted while the player plays.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

class AchieveManager : public SingletonObject<AchieveManager> {
public:
    // Something happened that achievements count (eAchieveType). The argument is what was won or killed, or how far the
    // player came.
    void UpdateAchieve(int32_t type, int32_t arg);
    bool IsAchieveCompleted(int32_t achieveID) const;
};

} // namespace game
