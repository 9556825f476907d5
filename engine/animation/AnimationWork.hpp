// The animations' part of a frame, called by the frame loop between updates and late updates, and by tests.
#pragma once

namespace engine {

class AnimationWork {
public:
    static void Advance(float seconds); // of game time
};

} // namespace engine
