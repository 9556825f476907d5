/*
 * Reads, prices and raises three upgrade levels kept in the account data. The table below is
 * indexed by the value of eProtectUpType, so its rows must stay in the order of that enum.
 */
#include "game/features/growth/ProtectUp.hpp"

#include "game/core/DEFINE.hpp"
#include "game/features/player/Player.hpp"

namespace game::ProtectUp {

namespace {

constexpr struct {
    Saved<int32_t> ForverData::*level;
    int32_t perLevel;
} Kinds[] = {
    {&ForverData::ProtectHpLevel, DEFINE::PROTECT_UP_HP_VALUE},
    {&ForverData::ProtectDefenceLevel, DEFINE::PROTECT_UP_DEFENCE_VALUE},
    {&ForverData::ProtectHpRateLevel, DEFINE::PROTECT_UP_HPRATE_VALUE},
};

Saved<int32_t>& LevelOf(eProtectUpType type) {
    return Account().*Kinds[static_cast<size_t>(type)].level;
}

} // namespace

int32_t PerLevel(eProtectUpType type) {
    return Kinds[static_cast<size_t>(type)].perLevel;
}

int32_t GetLevel(eProtectUpType type) {
    return LevelOf(type)();
}

bool IsAtMost(eProtectUpType type) {
    return GetLevel(type) >= DEFINE::MAX_PROTECT_LEVEL;
}

int32_t GetPrice(eProtectUpType type) {
    const int32_t next = GetLevel(type) + 1;
    // Level 0 asks 1 * 1 * 25 = 25, level 3 asks 4 * 4 * 25 = 400.
    return next * next * 25;
}

bool Raise(eProtectUpType type, BaseMediator* screen) {
    // Fixed before the level rises, for GetPrice would then answer with the dearer price of the
    // level after it.
    const int32_t price = GetPrice(type);
    if (IsAtMost(type) || !Player().CheckGold(-price, screen)) {
        return false;
    }
    LevelOf(type) += 1;
    Player().AddGold(-price, true);
    Player().UpdateAvatarCard();
    return true;
}

} // namespace game::ProtectUp
