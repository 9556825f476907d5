#pragma once

namespace game {

// Fills the slots that lower floors have for splash, title, spinner and payment wait.
void ConnectMeta();

} // namespace game
