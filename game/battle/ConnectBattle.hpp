// What the save asks of the battle.
#pragma once

namespace game {

void ConnectBattle();

} // namespace game
