/*
 * Assigns small functions to slots of three ports; each asks for Player() or Account() only when
 * it is called, so connecting itself touches neither.
 */
#include "game/features/ConnectFeatures.hpp"

#include "game/core/CorePort.hpp"
#include "game/features/player/Player.hpp"
#include "game/save/SavePort.hpp"
#include "game/ui/UIPort.hpp"

namespace game {

void ConnectFeatures() {
    corePort.AvatarDataManager.LoadForverData = [] { Player().LoadForverData(); };
    savePort.AvatarDataManager.GiveHeldGoods = [] { Player().GiveHeldGoods(); };
    uiPort.ForverData.Gold = [] { return Account().Gold(); };
    uiPort.ForverData.Diamond = [] { return Account().Diamond(); };
}

} // namespace game
