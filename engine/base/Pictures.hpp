// One picture may stand for several frames: when drawing is slow, or time runs fast, the game catches up between two.
// The window is asked for fingers and keys before the first one.
#pragma once

namespace engine::Pictures {

float Delta();    // real seconds between the last picture and the next
bool CatchesUp(); // this is not the first one: fingers and keys may have changed since

// Called by the frame loop for the frames that follow. Without it each frame has a picture of its own.
void Begin(float realSeconds);

} // namespace engine::Pictures
