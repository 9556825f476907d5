// Tells the log of monsters that go for somebody and get nowhere: for ten seconds out of reach and not a step nearer.
#pragma once

#include "engine/base/Math.hpp"

#include <cstdint>
#include <map>

namespace game {

class StuckWatch {
public:
    void Update(); // once a frame, while a fight is watched

private:
    struct Way {
        float nearest = 1e9f;
        double since = 0;         // when it was last nearer than ever
        engine::Vector3 place{0}; // where it was then
        bool told = false;
    };
    std::map<uint32_t, Way> m_ways; // by the monster's index
};

} // namespace game
