#pragma once

namespace game {

// Fills the slots that lower floors have for the rules outside battle.
void ConnectFeatures();

} // namespace game
