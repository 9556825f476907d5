/*
 * Makes one cut and is over: Enter places the rig or starts the following again, then stops at
 * once, so the callback comes in the same frame. Nothing here holds the rig in place afterwards.
 */
#include "game/effects/camera/CSpDescribeEffect.hpp"

#include "game/core/CommonSpace.hpp"

namespace game {

void CSpDescribeEffect::Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
                             const CameraStart& start) {
    CCameraBase::Init(info, camera, std::move(callback), start);
    // Kept because Enter runs in a later Update.
    m_start = start;
    if (!start.target) {
        Stop();
    }
}

void CSpDescribeEffect::Enter() {
    const bool back = Argument(0) != 0;
    if (back) {
        CCamera& camera = CCamera::GetInst();
        camera.SetCameraEffect(camera.CameraID(), m_start.lockObject, {},
                               {.target = m_start.target, .effectTimeScale = false}); // a zoom may have been broken off
    } else if (m_start.target) {
        Show(*m_start.target);
    }
    Stop();
}

void CSpDescribeEffect::Show(engine::Object& boss) {
    constexpr float FieldOfView = 30;
    constexpr float Room = 1.7f; // times its height, so that it does not touch the edges
    constexpr float FromAbove = 7;
    const float height = m_start.bodyHeight;
    if (height > 0) {
        // A height of 2 asks for the distance for 3.4 at 30 degrees, and the camera looks at 1
        // above the feet.
        m_distance = Common::GetCameraDistance(FieldOfView, height * Room);
    }
    const engine::Vector3 feet = boss.GetTransform().Position();
    const engine::Vector3 middle = feet + engine::Up * (height / 2);
    engine::Transform& rig = Rig()->GetTransform();
    // Without a height, middle is at the feet, seen from 7 above.
    rig.SetPosition((height > 0 ? middle : feet + engine::Up * FromAbove) + boss.GetTransform().Forward() * m_distance);
    rig.LookAt(middle);
}

} // namespace game
