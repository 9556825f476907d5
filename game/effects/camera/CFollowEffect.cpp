/*
 * Moves the rig so that it keeps a fixed offset, m_velocity, from whom it follows. Init takes the
 * row and goes straight to UPDATE; ResetParam works out the offset, and UpdateMovement brings the
 * rig there by gliding or turning. DIRECT and ROTATE both go over to SMOOTH once they have
 * arrived. The pause effect stops the following through CCamera and has it resumed when it leaves.
 */
#include "game/effects/camera/CFollowEffect.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"
#include "game/core/sound/CMusicManager.hpp"

namespace game {

using engine::Object;
using engine::Vector3;

void CFollowEffect::Init(const CameraContent& info, Object& camera, std::function<void()> callback,
                         const CameraStart& start) {
    CCameraBase::Init(info, camera, std::move(callback), start);
    m_cameraID = static_cast<uint32_t>(info.Key);
    // Without a new target it goes on with the one it had.
    if (start.target) {
        m_followObj = start.target;
    }
    m_followType = start.follow;
    m_effectTimeScale = start.effectTimeScale;
    m_bSetFOV = start.setFOV;
    m_fieldOfView = Argument(1);
    m_lookYOffset = Argument(4);
    m_speed = Argument(5);

    CMusicManager::GetInst().SetFollowObj(m_followObj);
    if (m_followType != eCAMERAFOLLOW::SMOOTH) { // which keeps the side it was on
        camera.GetTransform().SetLocalRotation(engine::NoRotation);
        ResetParam();
    }
    SkipWait();
}

void CFollowEffect::ResetParam() {
    const float side = Argument(0);
    const float height = Argument(2);
    const float distance = Argument(3);
    // A side of 0, a distance of 10 and a height of 5 put the rig 10 back along the world's
    // Forward and 5 up; the side turns that around the upright axis.
    m_velocity = engine::AngleAxis(side, engine::Up) * engine::Forward * -distance + engine::Up * height;
    m_sinVal = 0;
    Object* const rig = Rig();
    if (m_followType == eCAMERAFOLLOW::DIRECT && rig && m_followObj) {
        rig->GetTransform().SetPosition(m_followObj->GetTransform().Position() + m_velocity);
        LookAtTarget(*rig);
        m_followType = eCAMERAFOLLOW::SMOOTH;
    }
}

void CFollowEffect::UpdateMovement() {
    Object* const rig = Rig();
    if (!m_followObj || !rig) {
        return;
    }
    const Vector3 goal = m_followObj->GetTransform().Position() + m_velocity;
    switch (m_followType) {
    case eCAMERAFOLLOW::SMOOTH:
        Glide(*rig, goal, 5);
        break;
    case eCAMERAFOLLOW::SMOOTHHALF:
        Glide(*rig, goal, 2.5f);
        break;
    case eCAMERAFOLLOW::ROTATE:
        Turn(*rig, goal);
        break;
    case eCAMERAFOLLOW::DIRECT: // whom it shall follow was not there yet
        ResetParam();
        break;
    }
}

void CFollowEffect::Glide(Object& rig, Vector3 goal, float pace) {
    // Goes a share of what is left, so it slows down near the goal: at 0.02 seconds a frame and
    // pace 5 it is a tenth. The rig's rotation stays as it is.
    rig.GetTransform().SetPosition(engine::Lerp(rig.GetTransform().Position(), goal, Delta() * pace));
    if (engine::Camera* const camera = m_bSetFOV ? GetCamera() : nullptr) {
        float& fieldOfView = camera->settings.fieldOfView;
        fieldOfView = engine::Lerp(fieldOfView, m_fieldOfView, engine::Clock::Delta() * pace);
    }
}

void CFollowEffect::Turn(Object& rig, Vector3 goal) {
    constexpr float Arrived = 90;
    constexpr float Near = 0.01f;
    if (m_sinVal >= Arrived) {
        m_followType = eCAMERAFOLLOW::SMOOTH;
        return;
    }
    m_sinVal = std::min(Arrived, m_sinVal + Delta() * m_speed);
    // At speed 90 a third of a second gives 30 degrees and so half of the remaining way; at 90
    // degrees the share is 1 and the rig stands on the goal. The next frame changes to SMOOTH.
    const float part = std::sin(glm::radians(m_sinVal));
    rig.GetTransform().SetPosition(engine::Lerp(rig.GetTransform().Position(), goal, part));
    LookAtTarget(rig);
    if (glm::distance(rig.GetTransform().Position(), goal) <= Near) {
        m_sinVal = Arrived;
    }
    if (engine::Camera* const camera = m_bSetFOV ? GetCamera() : nullptr) {
        camera->settings.fieldOfView = m_fieldOfView;
    }
}

// Whom it follows must be there; both callers are reached only after a test for that.
void CFollowEffect::LookAtTarget(Object& rig) {
    rig.GetTransform().LookAt(m_followObj->GetTransform().Position() + engine::Up * m_lookYOffset);
}

float CFollowEffect::Delta() const {
    return m_effectTimeScale ? engine::Clock::Delta() : engine::Clock::RealDelta();
}

// SMOOTH keeps the old offset and rotation, so the rig glides back without a cut. Before the first
// following m_cameraID is 0 and nothing happens.
void CFollowEffect::Resume() {
    if (m_cameraID != 0) {
        CCamera::GetInst().SetCameraEffect(
            m_cameraID, nullptr, {},
            {.target = m_followObj, .follow = eCAMERAFOLLOW::SMOOTH, .effectTimeScale = false, .setFOV = false});
    }
}

void CPauseFollowEffect::Init(const CameraContent& info, Object& camera, std::function<void()> callback,
                              const CameraStart& start) {
    CCameraBase::Init(info, camera, std::move(callback), start);
    m_directEnter = info.DelayTime == 0;
    // Without a delay the following must end now: it is updated before this effect and would move
    // the rig once more before Enter.
    if (m_directEnter) {
        CCamera::GetInst().ForcePauseCameraEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW);
    }
}

void CPauseFollowEffect::Enter() {
    if (!m_directEnter) {
        CCamera::GetInst().ForcePauseCameraEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW);
    }
}

void CPauseFollowEffect::Leave() {
    CCameraBase* const effect = CCamera::GetInst().GetExistEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW);
    if (auto* const follow = dynamic_cast<CFollowEffect*>(effect)) {
        follow->Resume();
    }
}

} // namespace game
