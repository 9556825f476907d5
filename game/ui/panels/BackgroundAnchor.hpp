// Stretches a background over the screen, each frame.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "game/ui/widgets/Handler.hpp"

namespace engine {
class Camera;
class Fields;
} // namespace engine

namespace game {

class BackgroundAnchor final : public engine::Component {
public:
    enum class BKAnchor { Anchor_x, Anchor_y, Anchor_x_y, BasedOnY };
    BKAnchor anchor = BKAnchor::Anchor_x_y;
    Handler<float, float> onAdjuestFinish; // once, with the scale along x and y

    void BackGroundAdapt();

    void OnStart() override { BackGroundAdapt(); }
    void OnUpdate() override { BackGroundAdapt(); }
    static void Describe(engine::Fields& fields);

private:
    engine::Ref<engine::Camera> m_camera;
};

} // namespace game
