#pragma once

namespace game {

// Fills the slots that lower floors have for effects.
void ConnectEffects();

} // namespace game
