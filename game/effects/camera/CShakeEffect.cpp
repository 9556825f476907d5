/*
 * Hands the shaking to an engine tween on the camera object, so there is no UpdateMovement; the
 * rig can go on following meanwhile.
 */
#include "game/effects/camera/CShakeEffect.hpp"

#include "engine/ui/Tween.hpp"

namespace game {

void CShakeEffect::Init(const CameraContent& info, engine::Object& camera, std::function<void()> callback,
                        const CameraStart& start) {
    // EndsByItself still judges the running shake's row here, as the base has not loaded the new
    // one yet.
    if (!IsOperate() || !EndsByItself()) {
        CCameraBase::Init(info, camera, std::move(callback), start);
    }
}

void CShakeEffect::Enter() {
    engine::Transform& camera = CameraObj()->GetTransform();
    camera.SetLocalPosition(engine::Vector3(0));
    camera.SetLocalRotation(engine::NoRotation);
    engine::TweenShake& shake =
        engine::TweenShake::Begin(*CameraObj(), Argument(0), {Argument(1), Argument(2), Argument(3)});
    shake.realTime = false;
    shake.onFinished.Add(*this, "shake", [this] {
        // Otherwise the row's time ends the run, in CCameraBase::Update.
        if (EndsByItself()) {
            Stop();
        }
    });
}

void CShakeEffect::Leave() {
    // There may be no tween yet when the run is stopped during its delay.
    if (engine::TweenShake* const shake = CameraObj() ? CameraObj()->Get<engine::TweenShake>() : nullptr) {
        shake->SetEnabled(false);
        CameraObj()->GetTransform().SetLocalPosition(engine::Vector3(0));
    }
}

} // namespace game
