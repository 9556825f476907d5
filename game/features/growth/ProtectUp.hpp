// What the lamplighter is given for his road: health, defence and healing. He has all of it where he is to be
// protected, and every hero of the player half.
#pragma once

#include <cstdint>

namespace game {

class BaseMediator;

enum class eProtectUpType { Hp, Defence, HpRate };

namespace ProtectUp {

int32_t PerLevel(eProtectUpType type);
int32_t GetLevel(eProtectUpType type);
bool IsAtMost(eProtectUpType type);    // at DEFINE::MAX_PROTECT_LEVEL
int32_t GetPrice(eProtectUpType type); // of the next level, in gold
// One level more, for its price. False when the gold is short, which the player is told on the given screen, or when it
// is at its most.
bool Raise(eProtectUpType type, BaseMediator* screen);

} // namespace ProtectUp

} // namespace game
