// The player in three words, for whoever reads or changes much of him.
#pragma once

#include "game/save/AvatarDataManager.hpp"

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

} // namespace game
