// Leads the hero the way of a stick, as the player sees it: in a fight the fighting one, else the one in the town.
#pragma once

#include "engine/base/Math.hpp"

namespace game::Move_JoyStick {

void SendStickLeft(engine::Vector2 axis); // each frame
void MoveEnd();

// A way on the screen as a way in the world.
engine::Vector3 GetDirection(engine::Vector2 axis);

} // namespace game::Move_JoyStick
