// The stick in the lower left corner, in fights and in the town; the keys W, A, S, D and the arrows do the same. It
// comes under the finger and follows it, as far as its area reaches.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/ui/TouchListener.hpp"

namespace game {

class BaseMediator;
class CSprite;

class Joystick final : public engine::Component, public engine::TouchListener {
public:
    // Of a screen with the layout's "stick".
    static Joystick* Of(const BaseMediator& screen);

    void LetGo(); // as when the screen opens again

    void OnStart() override;
    void OnPress(bool down) override;
    void OnDrag(engine::Vector2 pixels) override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    void Follow();
    void Rest();

    engine::Ref<engine::Object> m_bg;
    engine::Ref<engine::Object> m_thumb;
    engine::Vector3 m_origionBgPos{0};
    bool m_isHolding = false;
    int m_finger = 0;                  // that holds it: the last one that came down there
    bool m_moves = false;              // the hero goes by it
    engine::Vector2 m_joystickAxis{0}; // -1 to 1
};

} // namespace game
