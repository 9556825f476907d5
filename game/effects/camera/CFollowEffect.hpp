// Keeps the camera at the same distance and on the same side of somebody.
//
// Arguments of the row: the side in degrees, field of view, height and distance of the camera, height above the feet at
// which it looks, and how fast it turns there, where 90 takes a second.
#pragma once

#include "engine/base/Math.hpp"
#include "game/effects/camera/CCameraBase.hpp"

namespace game {

class CFollowEffect final : public CCameraBase {
public:
    CFollowEffect() : CCameraBase(eCAMERATYPE::CAMERA_TYPE_FOLLOW) {}
    void Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
              const CameraStart& start) override; // enters at once
    void Resume();                                // glides back to whom it followed last

private:
    void UpdateMovement() override;
    void ResetParam();
    void Glide(engine::Object& rig, engine::Vector3 goal, float pace);
    void Turn(engine::Object& rig, engine::Vector3 goal);
    void LookAtTarget(engine::Object& rig);
    float Delta() const; // as the effect counts time

    uint32_t m_cameraID = 0;
    engine::Ref<engine::Object> m_followObj;
    eCAMERAFOLLOW m_followType = eCAMERAFOLLOW::DIRECT;
    bool m_effectTimeScale = true;
    bool m_bSetFOV = true;

    engine::Vector3 m_velocity{0}; // from whom it follows to the rig
    float m_fieldOfView = 40;
    float m_lookYOffset = 0;
    float m_speed = 0;
    float m_sinVal = 0; // how far it has turned there, 0 to 90
};

// Leaves the camera where it is for a while.
class CPauseFollowEffect final : public CCameraBase {
public:
    CPauseFollowEffect() : CCameraBase(eCAMERATYPE::CAMERA_TYPE_PAUSE_FOLLOW) {}
    void Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
              const CameraStart& start) override;

private:
    void Enter() override;
    void Leave() override;

    bool m_directEnter = false;
};

} // namespace game
