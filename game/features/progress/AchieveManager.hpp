// The account's achievements: rows of AchieveContent, counted while the player plays.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/AccountRecords.hpp"

namespace game {

class AchieveManager : public SingletonObject<AchieveManager> {
public:
    // Something happened that achievements count (eAchieveType). The argument is what was won or killed, or how far the
    // player came.
    void UpdateAchieve(int32_t type, int32_t arg);
    engine::Ref<AchieveData> GetData(int32_t achieveID) const; // absent before its first progress
    int32_t GetTarget(int32_t achieveID) const;                // the progress that completes it
    bool IsAchieveCompleted(int32_t achieveID) const;
    bool HasAward(int32_t achieveID) const; // completed, and not claimed yet
    bool ClaimAward(int32_t achieveID);     // the diamonds for one that is completed, once
};

} // namespace game
