// Shakes the camera inside its rig. Arguments: seconds, and how far to each side, up and ahead.
#pragma once

#include "game/effects/camera/CCameraBase.hpp"

namespace game {

class CShakeEffect final : public CCameraBase {
public:
    CShakeEffect() : CCameraBase(eCAMERATYPE::CAMERA_TYPR_SHAKE) {}
    // A shake that ends by itself is not disturbed: then the new one, and its callback, are forgotten.
    void Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
              const CameraStart& start) override;

private:
    void Enter() override;
    void Leave() override;
};

} // namespace game
