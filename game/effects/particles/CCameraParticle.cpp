/*
 * Hangs an effect on the game's camera, at its very place and without a turn, and stretches it to
 * the shape of the view. Without a camera, placing fails.
 */
#include "game/effects/particles/CCameraParticle.hpp"

#include "engine/render/Camera.hpp"
#include "engine/scene/Object.hpp"
#include "game/effects/camera/CCamera.hpp"

namespace game {

namespace {

constexpr float UsualAspect = 1.7066667f; // for which they are made
constexpr float NarrowAspect = 1.6f;      // below it they keep their height

} // namespace

bool CCameraParticle::Place(engine::Object& object) {
    const engine::Camera* const camera = CCamera::GetInst().GetCamera();
    if (!camera) {
        return false;
    }
    const engine::Vector2 size = camera->PixelSize();
    // An aspect set on the camera goes before that of its pixels.
    const float aspect = camera->settings.aspect > 0 ? camera->settings.aspect : size.x / size.y;
    const float wide = aspect / UsualAspect;
    object.SetParent(&camera->GetObject(), engine::Object::Keep::LocalPose);
    object.GetTransform().SetLocalPosition(engine::Vector3(0));
    object.GetTransform().SetLocalRotation(engine::NoRotation);
    // At 16:9 both sides grow by about 1.04. At 4:3 the width shrinks to about 0.78 while the
    // height stays 1, so the effect is not flattened along with it.
    object.GetTransform().SetLocalScale({wide, aspect < NarrowAspect ? 1 : wide, 1});
    return true;
}

} // namespace game
