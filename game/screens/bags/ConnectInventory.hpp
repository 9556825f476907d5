// Fills the slots that lower floors have for the screens of the player's things.
#pragma once

namespace game {

void ConnectInventory();

} // namespace game
