// The player in short, for whoever reads or changes much of him.
#pragma once

#include "game/features/player/AvatarDataManager.hpp"

namespace game {

inline AvatarDataManager& Player() {
    return AvatarDataManager::GetInst();
}
// What all heroes share.
inline ForverData& Account() {
    return Player().ForverData;
}
// The one being played: only to be asked for while there is one.
inline AvatarData& Hero() {
    return *Player().MyAvatarData;
}

// When there are too few, the player is offered more, and is led back to the screen, which closes meanwhile if asked
// to. False: nothing was paid.
inline bool PayDiamonds(int32_t price, BaseMediator* screen, bool closeScreen = true) {
    return Player().CheckDiamond(-price, screen, closeScreen) && Player().AddDiamond(-price, true);
}

} // namespace game
