// What the world asks of floors above it, by the class that answers. Whoever owns an operation fills its slot; until
// then nothing happens.
#pragma once

#include <functional>

namespace game {

struct WorldPort {
    struct {
        std::function<bool()> IsGuide = [] { return false; }; // the tutorial leads the hero
    } GuideManager;
};

inline WorldPort worldPort;

} // namespace game
