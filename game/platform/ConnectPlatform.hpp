#pragma once

namespace game {

// Before anything else of the game starts, and once the settings are read: attaches the desktop's host, if the channel
// has one, and adds to journeys
//
//   pay SHOPID                 buys a row of the shop table
//   host MESSAGE TEXT          an answer of the host, as PayResult 1
//   reward TYPE AMOUNT NAME    a reward of the social SDK; only records need a name
void ConnectPlatform();

} // namespace game
