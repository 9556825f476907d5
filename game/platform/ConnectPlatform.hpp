#pragma once

namespace game {

// Attaches the desktop's host, if the channel has one: before anything else of the game starts, and once the settings
// are read.
void ConnectPlatform();

} // namespace game
