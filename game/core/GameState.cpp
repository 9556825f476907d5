/*
 * Holds the game's state in one variable that starts as None.
 */
#include "game/core/GameState.hpp"

namespace game {

namespace {
eGameState currentState = eGameState::None;
} // namespace

eGameState GetCurrentState() {
    return currentState;
}

void SetCurrentState(eGameState state) {
    currentState = state;
}

} // namespace game
