#pragma once

namespace game {

// Fills the slots that lower floors have for splash, loading screen and spinner.
void ConnectMeta();

} // namespace game
