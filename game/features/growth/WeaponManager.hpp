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

    enum class Readiness { Ready = 0, LastQuality = -1, TooLittleExp = -2, ChallengeOrMaterial = -3 };
    Readiness IsCanEvolve() const;
    enum class Evolving { Done = 0, LastQuality = -1, NotReady = -2 };
    Evolving WeaponEvolve();

    void ReplaceActiveSkill(); // the hero's skills become those that the quality has instead
};

} // namespace game
