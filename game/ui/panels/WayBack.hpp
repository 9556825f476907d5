#pragma once

namespace game {

// Taps the way out of the topmost screen, as a finger would: its close or back button. False where no screen has one
// that can be reached.
bool TapWayBack();

} // namespace game
