#pragma once

namespace game {

// Fills the slots that lower floors have for the battle.
void ConnectBattle();

} // namespace game
