/*
 * Turns points of the world into places on the screen for the items of a grid, as long as the
 * screen is open and the scene camera is set.
 */
#include "game/ui/panels/BillboardMediator.hpp"

#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"

namespace game {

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
    const Vector3 part = m_sceneCamera->WorldToViewport(worldPos); // whatever the size of the world's picture
    if (part.z > 0) {
        // The viewport counts y from below, the panel from above: a part of 0.5, 0.25 lands at
        // half the width and three quarters of the height.
        panel.SetPosition({part.x * DEFINE::STANDARD_WIDTH, (1 - part.y) * DEFINE::STANDARD_HEIGHT});
    } else { // behind the camera
        MoveOutOfSight(panel);
    }
}

void BillboardMediator::MoveOutOfSight(CPanel& panel) {
    constexpr float Outside = 5000;
    panel.SetPosition({Outside, 0});
}

} // namespace game
