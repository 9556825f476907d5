// The fight tells its screens through these.
#pragma once

namespace game {

void ConnectBattleScreens();

} // namespace game
