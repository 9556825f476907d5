#pragma once

namespace game {

void ConnectSave(); // fills the slots that this floor answers

} // namespace game
