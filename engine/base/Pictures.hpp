// One picture may stand for several frames: when drawing is slow, or time runs fast, the game catches up between two.
// Fingers and keys are heard in the first frame only.
#pragma once

namespace engine::Pictures {

float Delta();    // real seconds between the last picture and the next
bool CatchesUp(); // nobody has looked at fingers and keys since the frame before

// Called by the frame loop for the frames that follow. Without it each frame has a picture of its own.
void Begin(float realSeconds);

} // namespace engine::Pictures
