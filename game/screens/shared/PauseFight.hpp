// Screens that can be opened from a fight stop it while they are open.
#pragma once

#include "game/battle/actors/Avatar.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/GameState.hpp"
#include "game/ui/panels/BaseMediator.hpp"

namespace game {

inline void PauseFight(bool pause, const BaseMediator& screen) { // nothing elsewhere
    if (GetCurrentState() == eGameState::Battle) {
        Avatar::GetInst().PauseAvatarMove(pause);
        BattleScene::GetInst().Pause(pause, &screen);
    }
}

// It may end while such a screen loads; then the result comes, and not the screen.
inline bool IsFightOver() {
    return GetCurrentState() == eGameState::Battle && BattleScene::GetInst().IsGameOver();
}

} // namespace game
