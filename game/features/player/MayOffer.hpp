// Whether asking the player for diamonds makes sense: he has so many, or there is somebody who sells more.
#pragma once

#include "game/features/player/Player.hpp"
#include "game/ui/UIPort.hpp"

namespace game {

inline bool MayOfferFor(int32_t diamonds) {
    return Account().Diamond() >= diamonds || uiPort.RechargeMediator.SellsDiamonds();
}

} // namespace game
