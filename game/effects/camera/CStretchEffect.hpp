// Zooms: one draws what the camera sees nearer, the other lets it go again. Whoever starts ends the other. Arguments:
// real seconds from one end to the other, the narrow and the wide field of view.
#pragma once

#include "game/effects/camera/CCameraBase.hpp"

namespace game {

class CZoomEffect : public CCameraBase {
protected:
    CZoomEffect(eCAMERATYPE::Value type, eCAMERATYPE::Value opposite)
        : CCameraBase(type, LastTime::RealTime), m_opposite(opposite) {}

private:
    void Enter() override;
    void UpdateMovement() override;
    void Leave() override;
    virtual float Goal() const = 0;

    const eCAMERATYPE::Value m_opposite;
    float m_fieldOfView = 0;
};

class CStretchEffect final : public CZoomEffect {
public:
    CStretchEffect() : CZoomEffect(eCAMERATYPE::CAMERA_TYPE_DRAG, eCAMERATYPE::CAMERA_TYPE_DRAG_BACK) {}

private:
    float Goal() const override { return Argument(1); }
};

class CDrakEffect final : public CZoomEffect {
public:
    CDrakEffect() : CZoomEffect(eCAMERATYPE::CAMERA_TYPE_DRAG_BACK, eCAMERATYPE::CAMERA_TYPE_DRAG) {}

private:
    float Goal() const override { return Argument(2); }
};

} // namespace game
