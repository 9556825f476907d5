#pragma once

namespace game {

// Fills the slots that lower floors have for the town.
void ConnectWorld();

} // namespace game
