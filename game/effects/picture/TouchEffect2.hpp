// Sparks under the player's finger, over everything.
#pragma once

#include "engine/scene/Object.hpp"
#include "game/core/Singleton.hpp"

namespace engine {
class Camera;
}

namespace game {

class TouchEffect2 : public SingletonObject<TouchEffect2> {
public:
    void Init();      // loads it
    void ForUpdate(); // once a frame

private:
    void Stand(const engine::Object& source);
    void Switch(bool on);

    engine::Ref<engine::Object> m_touchEffect;
    engine::Ref<engine::Camera> m_cam;
    bool m_able = false;  // the finger is down
    double m_closeAt = 0; // real time; 0: it is off, or the finger is down
};

} // namespace game
