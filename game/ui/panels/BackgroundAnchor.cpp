/*
 * Scales its object so that a background drawn for 1024 by 468 fills the camera's viewport.
 * BackGroundAdapt runs at the start and in each update, so a change of the window is followed
 * without any event.
 */
#include "game/ui/panels/BackgroundAnchor.hpp"

#include "engine/render/Camera.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

REGISTER_COMPONENT(BackgroundAnchor);

namespace {

constexpr engine::Vector2 RelativeSize{1024, 468}; // the backgrounds are drawn for it

} // namespace

void BackgroundAnchor::BackGroundAdapt() {
    // Looked for again in each update until there is a camera above, then kept.
    if (!m_camera) {
        m_camera = GetObject().GetAbove<engine::Camera>();
        GetTransform().SetLocalScale(engine::Vector3(1));
    }
    if (!m_camera) {
        return;
    }
    const engine::Rect& part = m_camera->settings.viewport;
    const engine::Vector2 pixels = m_camera->PixelSize() * engine::Vector2(part.width, part.height);
    // 2048 by 936 pixels give 2 on both axes at an interface scale of 1, and 1 at a scale of 2.
    const engine::Vector2 full = pixels / RelativeSize / UIManager::GetUIScale();
    engine::Vector3 scale(1);
    if (anchor == BKAnchor::Anchor_x || anchor == BKAnchor::Anchor_x_y) {
        scale.x = full.x;
    }
    if (anchor != BKAnchor::Anchor_x) {
        scale.y = full.y;
    }
    if (anchor == BKAnchor::BasedOnY) {
        scale.x = pixels.y / RelativeSize.x / UIManager::GetUIScale();
    }
    GetTransform().SetLocalScale(scale);
    // The handler is emptied before it runs, so it is told once and may itself set a new one.
    std::exchange(onAdjuestFinish, {})(scale.x, scale.y);
}

void BackgroundAnchor::Describe(engine::Fields& fields) {
    fields.Add("anchor", &BackgroundAnchor::anchor, {"x", "y", "both", "by height"});
}

} // namespace game
