#pragma once

#include "game/features/player/Player.hpp"

namespace game {

// What the hero's luck makes of chances: 1 without any, 2 with `full` points of it, and so on; never below 0.1.
inline float LuckFactor(float full, int32_t extraLuck = 0) {
    const double luck = Player().CurrCharacterCard().GetAttr(EnumAttr::ATTR_LUCK) + extraLuck;
    return std::max(static_cast<float>(luck) / full + 1, 0.1f);
}

} // namespace game
