/*
 * Base for screens whose panels follow points of the scene. UpdatePosition projects a world point
 * through the scene camera, turns it into a share of the window and scales that to a 1024 by 768
 * layout.
 */
#include "game/ui/framework/screens/BillboardMediator.hpp"

#include "engine/render/Painter.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

using engine::Vector2;
using engine::Vector3;

BillboardMediator::BillboardMediator(std::string name, std::string dynamicComponent,
                                     std::vector<std::string> components)
    : BaseMediator(std::move(name), std::move(components)), m_pDymComponent{this, std::move(dynamicComponent)} {}

engine::Camera* BillboardMediator::GetCamera() const {
    if (!m_sceneCamera) {
        MyLog::LogError("the scene camera is null ,");
    }
    return m_sceneCamera.Get();
}

void BillboardMediator::UpdatePosition(CPanel& panel, Vector3 worldPos) {
    if (!m_sceneCamera || !IsOpen() || !panel.IsActive()) {
        return;
    }
    const Vector2 part =
        Vector2(m_sceneCamera->WorldToScreen(worldPos)) / Vector2(engine::Painter::Width(), engine::Painter::Height());
    // The vertical axis is flipped: a quarter across and three quarters up gives 256, 192.
    panel.SetPosition({part.x * 1024, (1 - part.y) * 768});
}

} // namespace game
