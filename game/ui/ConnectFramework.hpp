#pragma once

namespace game {

// Fills the slots that lower floors have for screens, message box, tips and awards.
void ConnectFramework();

} // namespace game
