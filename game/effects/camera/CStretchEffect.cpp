/*
 * Sweeps the field of view to Goal() in real time and stops when it is there; a zoom that enters
 * ends its running opposite.
 */
#include "game/effects/camera/CStretchEffect.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"

namespace game {

void CZoomEffect::Enter() {
    if (const engine::Camera* const camera = GetCamera()) {
        // Read before the opposite is stopped, since a zoom's Leave sets the field of view to its
        // own goal.
        m_fieldOfView = camera->settings.fieldOfView;
    }
    CCameraBase* const opposite = CCamera::GetInst().GetExistEffect(m_opposite);
    if (opposite && opposite->IsForward()) {
        opposite->Stop();
    }
}

void CZoomEffect::UpdateMovement() {
    const float seconds = Argument(0);
    const float range = std::abs(Argument(2) - Argument(1));
    const bool sweeps = seconds > 0 && range > 0;
    // From 40 to 30 in 2 seconds makes 5 degrees per real second; without time or range it jumps.
    m_fieldOfView =
        sweeps ? engine::MoveTowards(m_fieldOfView, Goal(), engine::Clock::RealDelta() * range / seconds) : Goal();
    if (engine::Camera* const camera = GetCamera()) {
        camera->settings.fieldOfView = m_fieldOfView;
    }
    if (m_fieldOfView == Goal()) {
        Stop();
    }
}

void CZoomEffect::Leave() {
    // A zoom that is broken off jumps to its goal as well.
    if (engine::Camera* const camera = GetCamera()) {
        camera->settings.fieldOfView = Goal();
    }
}

} // namespace game
