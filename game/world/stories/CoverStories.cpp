/*
 * Fades a coloured quad or clouds over the camera's picture, in and out. Enter sets the value from
 * which the fade starts, ForUpdate moves it to its other end, and Show keeps it and passes it to
 * the material. What covers the picture outlives the row that brings it: a later row of the same
 * kind is played by the same story object, which still holds it and can take it away.
 */
#include "game/world/stories/CoverStories.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/effects/camera/WeatherCommon.hpp"

namespace game {

using engine::Object;

// --- a colour ---

void CAnimatonStory::Enter() {
    if (!m_alphaObj) {
        m_alphaObj = WeatherCommon::CreateCameraFadeObject(engine::Mesh::Quad(), CameraObj());
    }
    if (m_alphaObj && Comes()) {
        m_alphaObj->SetActive(true);
    }
    Show(Comes() ? 0.0f : 1.0f);
}

void CAnimatonStory::ForUpdate() {
    // With a LastTime of 1.1 the fade takes 1.0 second, so a frame of 0.02 seconds changes alpha
    // by 0.02.
    Show(engine::MoveTowards(m_alpha, Comes() ? 1.0f : 0.0f, engine::Clock::Delta() / AnimationTime()));
}

void CAnimatonStory::Leave() {
    if (m_alphaObj && !Comes()) {
        m_alphaObj->SetActive(false);
    }
}

void CAnimatonStory::Show(float alpha) {
    m_alpha = alpha;
    if (auto* const cover = m_alphaObj ? m_alphaObj->Get<engine::Renderer>() : nullptr) {
        // Taken from the present row: a step that lets the colour go must name the same one, or it
        // changes as the fade begins.
        const engine::Vector3 color = Row().PointDirect;
        cover->GetMaterial()->SetColor("_Color", {color.r, color.g, color.b, alpha});
    }
}

void CAnimatonStory::Reset() {
    CBaseStory::Reset();
    if (m_alphaObj) {
        m_alphaObj->SetActive(false);
    }
}

// --- clouds ---

CFishEyeStory::CFishEyeStory() : CBaseStory(eCameraStoryType::FISH_EYE) {}
CFishEyeStory::~CFishEyeStory() = default;

void CFishEyeStory::Init(const SceneStoryContent& info) {
    CBaseStory::Init(info);
    if (!m_fisheyeObject) {
        // Set before LoadObject: if the callback came during that call, setting it later would
        // keep IsReady false.
        m_loading = true;
        m_fisheyeObject = std::make_unique<CObject>(DEFINE::ASSETBUNDLE_PATH_CAMERA_EFFECT_SHELTER);
        m_fisheyeObject->ObjectType = eObjectType::Particle;
        m_fisheyeObject->IsMemoryFactory = true;
        m_fisheyeObject->IsShow = false;
        m_fisheyeObject->CallBack = [this](Object* clouds) {
            // Cleared on failure too, so that the story goes on without clouds.
            m_loading = false;
            if (auto* const renderer = clouds ? clouds->Get<engine::MeshRenderer>() : nullptr) {
                renderer->SetMesh(engine::Mesh::Quad());
            } else {
                MyLog::LogError("EffectBase LoadComplete failure");
            }
        };
        m_fisheyeObject->LoadObject();
    }
}

bool CFishEyeStory::IsReady() const {
    return !m_loading;
}

void CFishEyeStory::Enter() {
    constexpr float Distance = 0.6f;
    Object* const clouds = m_fisheyeObject->GetObj();
    const auto* const camera = CameraObj()->Get<engine::Camera>();
    if (clouds && camera && Comes()) {
        clouds->SetParent(CameraObj(), Object::Keep::LocalPose);
        clouds->GetTransform().SetLocalPosition({0, 0, Distance});
        clouds->GetTransform().SetLocalRotation(engine::NoRotation);
        clouds->GetTransform().SetLocalScale({WeatherCommon::ViewSize(*camera, Distance), 1});
        clouds->SetActive(true);
    }
    Show(Comes() ? 1 : Target());
}

void CFishEyeStory::ForUpdate() {
    // The whole way is 1 - Target: with a target of 0.4 and an AnimationTime of 2, the value moves
    // 0.3 a second. A step that goes needs the same target as the one that came, as it starts from
    // there.
    const float step = (1 - Target()) * engine::Clock::Delta() / AnimationTime();
    Show(engine::MoveTowards(m_currentVal, Comes() ? Target() : 1, step));
}

void CFishEyeStory::Leave() {
    if (!Comes()) {
        // The empty pointer also makes the next Init load them again.
        m_fisheyeObject = nullptr; // back to their pool
    }
}

void CFishEyeStory::Show(float subtract) {
    m_currentVal = subtract;
    const Object* const clouds = m_fisheyeObject ? m_fisheyeObject->GetObj() : nullptr;
    if (auto* const renderer = clouds ? clouds->Get<engine::Renderer>() : nullptr) {
        renderer->GetMaterial()->SetFloat(DEFINE::SHADER_PROPERTY_SUBTRACTS, subtract);
    }
}

void CFishEyeStory::Reset() {
    CBaseStory::Reset();
    m_fisheyeObject = nullptr;
}

} // namespace game
