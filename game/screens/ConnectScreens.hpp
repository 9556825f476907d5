// Fills the slots that lower floors have for screens; those of a fight have battle/ConnectBattleScreens.hpp.
#pragma once

namespace game {

void ConnectScreens();

} // namespace game
