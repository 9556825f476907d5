// Turns a model that stands in the world behind a screen: the player presses on it and drags. It needs a collider.
// Models in widgets (BaseRenderAvatar) can be turned without this.
#pragma once

#include "engine/render/Camera.hpp"

namespace game {

class MuoseSpin final : public engine::Component {
public:
    engine::Ref<engine::Camera> mCamera; // through which it is seen
    engine::Ref<engine::Object> target;  // its own object when absent
    float speed = 1;

    void OnEnable() override { m_finger = {}; }
    void OnUpdate() override;

private:
    bool IsUnder(engine::Vector2 pointer) const;
    std::optional<engine::Vector2> m_finger; // while it turns: where that was
};

} // namespace game
