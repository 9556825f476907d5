// One kind of camera effect. A run waits for the row's delay, enters, rests for one frame, then moves the camera frame
// by frame until the row's time has passed, or until it ends by itself.
#pragma once

#include "engine/scene/Object.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/tables/EffectTables.hpp"

#include <functional>

namespace game {

enum class eCameraState { WAIT = 0, ENTER = 1, UPDATE = 2, LEAVE = 3 }; // LEAVE: it rests

class CCameraBase : public engine::Referable {
public:
    eCAMERATYPE::Value GetCameraType() const { return m_CameraType; }
    bool IsOperate() const { return m_state != eCameraState::LEAVE; }  // somewhere in a run
    bool IsForward() const { return m_state == eCameraState::UPDATE; } // past its delay

    virtual void Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
                      const CameraStart& start);
    void Update(); // once a frame; nothing moves once the camera is gone
    void Stop();   // ends the run; the callback comes last, and may start the next one

protected:
    enum class LastTime { GameTime, RealTime }; // what the row's time is counted in; the delay is always game time
    explicit CCameraBase(eCAMERATYPE::Value type, LastTime lastTime = LastTime::GameTime)
        : m_CameraType(type), m_lastTime(lastTime) {}

    virtual bool Wait(); // true when the delay is over
    virtual void Enter() {}
    virtual void UpdateMovement() {}
    virtual void Leave() {}

    void SkipWait() { m_state = eCameraState::UPDATE; }
    engine::Object* CameraObj() const { return m_pCameraObj.Get(); }
    engine::Object* Rig() const; // in which the camera hangs
    engine::Camera* GetCamera() const;
    float Argument(size_t place) const; // of the row; 0 when there is none
    bool EndsByItself() const { return m_fLastTime == -1; }

private:
    const eCAMERATYPE::Value m_CameraType;
    const LastTime m_lastTime;
    engine::Ref<engine::Object> m_pCameraObj;
    StringList m_arguments;
    float m_fDelayTime = 0;
    float m_fLastTime = 0;
    float m_fStartTime = 0; // since the present state began
    std::function<void()> m_callback;
    eCameraState m_state = eCameraState::LEAVE;
};

} // namespace game
