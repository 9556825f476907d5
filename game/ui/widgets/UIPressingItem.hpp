// Tells its object "OnPressing" with true when a finger has rested on it for a while, again and again until it leaves,
// and with false when it lets go. In real time.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/ui/TouchListener.hpp"

#include <limits>

namespace game {

class UIPressingItem final : public engine::Component, public engine::TouchListener {
public:
    float pressTime = 0.2f;              // seconds until the first notice
    float intervalTime = 1;              // between the next ones
    bool bValue = false;                 // it is being held that long
    static constexpr float Once = 10000; // an interval that nobody waits for

    void OnPress(bool down) override;
    void OnUpdate() override;
    void OnDisable() override; // lets go

private:
    bool FingerIsThere() const;

    bool m_isDown = false;
    int m_finger = 0; // the one on it: another may steer
    double m_nextTime = 0;
};

} // namespace game
