// Slows the game down for a moment: the row's time is real time, its argument the new pace. A game that runs at double
// speed is left alone.
#pragma once

#include "game/core/Common.hpp"
#include "game/effects/camera/CCameraBase.hpp"

namespace game {

class CBulletEffect final : public CCameraBase {
public:
    CBulletEffect() : CCameraBase(eCAMERATYPE::CAMERA_TYPE_BULLET_TIME, LastTime::RealTime) {}

private:
    void Enter() override {
        if (const float pace = Argument(0); Common::BaseTimeScale == 1 && pace > 0) {
            Common::SetTimeScale(pace);
        }
    }
    void Leave() override { Common::SetTimeScale(1); }
};

} // namespace game
