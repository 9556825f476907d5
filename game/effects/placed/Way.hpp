// A smooth way through points.
#pragma once

#include "engine/base/Math.hpp"

#include <vector>

namespace engine {
class Object;
} // namespace engine

namespace game {

class Way {
public:
    // Closed when the last point lies on the first.
    explicit Way(const std::vector<engine::Vector3>& points);

    bool Empty() const { return m_controls.size() < 4; }
    int SectionAt(float part) const;             // from one point to the next; 0 is the first
    engine::Vector3 At(float part) const;        // 0 to 1; beyond, the last section goes on
    engine::Vector3 Direction(float part) const; // of length 1

private:
    std::vector<engine::Vector3> m_controls; // the points, and one before and behind them
};

} // namespace game
