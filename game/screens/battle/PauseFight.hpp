// Screens that can be opened from a fight stop it while they are open.
#pragma once

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/GameState.hpp"

namespace game {

inline void PauseFight(bool pause) { // nothing elsewhere
    if (GetCurrentState() == eGameState::Battle) {
        Avatar::GetInst().PauseAvatarMove(pause);
        BattleScene::GetInst().Pause(pause);
    }
}

} // namespace game
