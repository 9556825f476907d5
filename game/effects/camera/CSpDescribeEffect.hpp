// Cuts to a boss, seen from ahead, or back to the hero: with an argument other than 0. Start it with whom it shall
// show. Who wants to look for longer ends the following first.
#pragma once

#include "game/effects/camera/CCameraBase.hpp"

namespace game {

class CSpDescribeEffect final : public CCameraBase {
public:
    CSpDescribeEffect() : CCameraBase(eCAMERATYPE::CAMERA_TYPE_SPECIAL_DESRIBE) {}
    void Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
              const CameraStart& start) override;

private:
    void Enter() override;
    void Show(engine::Object& boss);

    CameraStart m_start;
    float m_distance = 10;
};

} // namespace game
