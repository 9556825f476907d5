// Leads its object along a path, once. Then it is gone, and the object stays where the path ends.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"

#include <array>
#include <functional>
#include <vector>

namespace game {

class AddAnimation final : public engine::Component {
public:
    // From where the object is, in a straight line. With a slope of 1 it moves evenly; with less it starts and ends
    // more slowly. What it played before ends, and calls back.
    void PlayAnimation(engine::Vector3 target, float seconds, float slope, std::function<void()> callback = {});

    struct Key {
        float time = 0; // seconds since the start
        engine::Vector3 position{0};
        engine::Vector3 angles{0}; // only looked at when the object shall turn as well
    };
    // Through all points, in the world. With a slope of 0.5 it rounds the corners.
    void PlayAnimation(const std::vector<Key>& path, bool turns, float slope);

    void Stop(); // where it is; calls back

    void OnUpdate() override;

private:
    std::array<engine::Curve, 3> m_position; // x, y, z, as seen from the object's parent
    std::array<engine::Curve, 4> m_rotation; // x, y, z, w; without keys it does not turn
    float m_time = 0;
    std::function<void()> m_callBack;
};

} // namespace game
