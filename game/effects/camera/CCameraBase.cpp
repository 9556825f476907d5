/*
 * Runs the states that the effects share. Init loads a row and sets WAIT, Update leads on through
 * ENTER and UPDATE, and Stop ends the run in LEAVE; derived classes put their work into the
 * virtual methods. m_fStartTime counts first the delay and later the row's time, so it is cleared
 * in between.
 */
#include "game/effects/camera/CCameraBase.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"

namespace game {

void CCameraBase::Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
                       const CameraStart&) {
    m_pCameraObj = &camera;
    m_arguments = info.ExtraArgToSingleList;
    m_fDelayTime = info.DelayTime;
    m_fLastTime = info.LastTime;
    m_fStartTime = 0;
    m_callback = std::move(callback);
    m_state = eCameraState::WAIT;
}

void CCameraBase::Update() {
    if (!m_pCameraObj) {
        return;
    }
    switch (m_state) {
    case eCameraState::WAIT:
        if (Wait()) {
            m_fStartTime = 0;
            // Set before Enter, so that an effect that stops itself there stays in LEAVE.
            m_state = eCameraState::ENTER;
            Enter();
        }
        break;
    case eCameraState::ENTER:
        m_fStartTime = 0;
        m_state = eCameraState::UPDATE;
        break;
    case eCameraState::UPDATE:
        UpdateMovement();
        // UpdateMovement may have stopped the run. Times of 0 and -1 do not run out here; with 2
        // seconds and frames of 0.5 the fourth one ends it.
        if (m_fLastTime > 0 && m_state == eCameraState::UPDATE) {
            m_fStartTime += m_lastTime == LastTime::RealTime ? engine::Clock::RealDelta() : engine::Clock::Delta();
            if (m_fStartTime >= m_fLastTime) {
                Stop();
            }
        }
        break;
    case eCameraState::LEAVE:
        break;
    }
}

void CCameraBase::Stop() {
    m_fStartTime = 0;
    if (m_state == eCameraState::LEAVE) {
        return;
    }
    // Set before Leave, so that a Stop from inside returns at once. Leave also runs after a Stop
    // during the delay, when Enter has made nothing yet.
    m_state = eCameraState::LEAVE;
    // Taken out first, as the callback may start a new run whose Init stores its own.
    const std::function<void()> callback = std::exchange(m_callback, {});
    Leave();
    if (callback) {
        callback();
    }
}

bool CCameraBase::Wait() {
    m_fStartTime += engine::Clock::Delta();
    return m_fStartTime >= m_fDelayTime;
}

engine::Object* CCameraBase::Rig() const {
    return m_pCameraObj ? m_pCameraObj->Parent() : nullptr;
}

engine::Camera* CCameraBase::GetCamera() const {
    return m_pCameraObj ? m_pCameraObj->Get<engine::Camera>() : nullptr;
}

float CCameraBase::Argument(size_t place) const {
    return place < m_arguments.size() ? engine::ParseFloat(m_arguments[place]).value_or(0) : 0;
}

} // namespace game
