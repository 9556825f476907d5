// Turns something slowly by itself. On a widget it can be held still, and turned by dragging.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/TouchListener.hpp"

namespace game {

class RelicsSpinWithMouse final : public engine::Component, public engine::TouchListener {
public:
    engine::Ref<engine::Object> target; // its own object when absent
    float time = 30;                    // seconds for a full turn
    float speed = 1;                    // of a drag; 1: half a degree for each unit

    void OnUpdate() override;
    void OnPress(bool down) override { m_held = down; }
    void OnDrag(engine::Vector2 pixels) override;

private:
    void Turn(float degrees);
    bool m_held = false;
};

} // namespace game
