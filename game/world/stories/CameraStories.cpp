/*
 * Moves, shakes and turns the camera for a story. Moving works on the rig, while shaking and
 * turning work on the camera object in it. With a time, the movement is spread over AnimationTime;
 * without one, Init calls End for moving and turning, so that Leave makes the whole change with
 * the next Update.
 */
#include "game/world/stories/CameraStories.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/Tween.hpp"
#include "game/effects/camera/AddAnimation.hpp"

namespace game {

using engine::Object;

// --- moving ---

void CMoveStory::Init(const SceneStoryContent& info) {
    CBaseStory::Init(info);
    if (!GoesBack()) {
        // Done in Init, so the camera stops following before the delay is over.
        CCamera::GetInst().ForcePauseCameraEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW, LockObject());
    }
    if (IsDirect()) {
        End();
    }
}

void CMoveStory::Enter() {
    if (GoesBack()) {
        FollowHero(eCAMERAFOLLOW::ROTATE);
    } else if (Object* const rig = Rig()) {
        constexpr float Slope = 0.5f;
        rig->GetOrAdd<AddAnimation>().PlayAnimation(Row().PointDirect, AnimationTime(), Slope, [this] { EndIfOpen(); });
    }
}

void CMoveStory::Leave() {
    // Has to come first: an animation still running would carry the rig away from the point set
    // below.
    Stop();
    if (IsDirect() && GoesBack()) {
        FollowHero(eCAMERAFOLLOW::DIRECT);
    } else if (IsDirect() && Rig()) {
        Rig()->GetTransform().SetPosition(Row().PointDirect);
    }
}

void CMoveStory::Reset() {
    CBaseStory::Reset();
    Stop();
}

void CMoveStory::Stop() {
    Object* const rig = Rig();
    if (auto* const move = rig ? rig->Get<AddAnimation>() : nullptr) {
        move->Stop();
    }
}

// --- shaking ---

void CShakeStory::Enter() {
    engine::TweenShake& shake = engine::TweenShake::Begin(*CameraObj(), AnimationTime(), Row().PointDirect);
    shake.realTime = false;
    shake.onFinished.Add(*this, "shake", [this] { EndIfOpen(); });
}

// --- turning ---

void CRotationStory::Init(const SceneStoryContent& info) {
    CBaseStory::Init(info);
    const Object* const rig = Number(0) != 0 ? Rig() : nullptr;
    m_rotation = rig ? rig->GetTransform().Rotation() : engine::FromEuler(info.PointDirect);
    // With 90 degrees to turn and a LastTime of 3 this is 90 / 2.9, about 31 degrees a second. The
    // angle is measured now, before the delay.
    m_rotatMax = engine::Angle(CameraObj()->GetTransform().Rotation(), m_rotation) / AnimationTime();
    if (IsDirect()) {
        End();
    }
}

void CRotationStory::ForUpdate() {
    engine::Transform& camera = CameraObj()->GetTransform();
    camera.SetRotation(engine::RotateTowards(camera.Rotation(), m_rotation, m_rotatMax * engine::Clock::Delta()));
}

void CRotationStory::Leave() {
    if (IsDirect()) {
        CameraObj()->GetTransform().SetRotation(m_rotation);
    }
}

} // namespace game
