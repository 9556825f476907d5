// The hero's special weapon. Kills fill it with experience; full, and after the challenge that its next quality asks
// for, it evolves for some material. Each quality (WeaponAttrContent) gives the hero attributes and stronger skills.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

class WeaponManager : public SingletonObject<WeaponManager> {
public:
    int32_t GetCurrAttrID() const;                  // WeaponAttrContent; 0 for none
    int32_t GetNextWeaponAttrID() const;            // 0 at the last quality
    static uint8_t GetNextQuality(uint8_t quality); // eItemQuality; Null after the last one

    bool AddWeaponExp(int32_t exp);                  // false when it is full
    void CheckChallengeSuccess(int32_t challengeID); // that challenge was won

    int32_t IsCanEvolve() const; // 0, or -1: last quality, -2: too little experience, -3: challenge or material missing
    int32_t WeaponEvolve();      // 0, or -1: last quality, -2: something is missing

    void ReplaceActiveSkill(); // the hero's skills become those that the quality has instead
};

} // namespace game
