// Screens that can be opened from a fight stop it while they are open.
#pragma once

#include "game/core/GameState.hpp"
#include "game/ui/ScreensPort.hpp"

namespace game {

inline void PauseFight(bool pause) { // nothing elsewhere
    if (GetCurrentState() == eGameState::Battle) {
        screensPort.Avatar.PauseAvatarMove(pause);
        screensPort.BattleScene.Pause(pause);
    }
}

} // namespace game
