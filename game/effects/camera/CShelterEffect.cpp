/*
 * Splits the picture between two cameras: the scene's own loses the layers of those who fight, and
 * a second one inside it draws only them. A quad of clouds hangs before the scene's camera. Init
 * loads it, Wait holds the run until it is there, Enter sets up both, UpdateMovement fades through
 * three modes and Leave undoes it. m_subtract is the fade value that goes to the material.
 */
#include "game/effects/camera/CShelterEffect.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/camera/WeatherCommon.hpp"

namespace game {

using engine::Object;
using engine::Renderer;

namespace {

constexpr uint32_t WhoFights = 1u << DEFINE::EFFECT_LAYER | 1u << DEFINE::AVATAR_LAYER | 1u << DEFINE::MONSTER_LAYER |
                               1u << DEFINE::PET_LAYER | 1u << DEFINE::PROJECTOR;

constexpr float Distance = 0.4f; // of the clouds from the camera

} // namespace

void CShelterEffect::Init(const CameraContent& info, Object& camera, std::function<void()> callback,
                          const CameraStart& start) {
    CCameraBase::Init(info, camera, std::move(callback), start);
    m_clouds = std::make_unique<CObject>(DEFINE::ASSETBUNDLE_PATH_CAMERA_EFFECT_SHELTER);
    m_clouds->ObjectType = eObjectType::Particle;
    m_clouds->IsMemoryFactory = true;
    // Set before LoadObject, so that it is in place whenever the load ends. The renderer stays off
    // until Enter, or the clouds would show during the delay.
    m_clouds->CallBack = [](Object* clouds) {
        if (auto* const renderer = clouds ? clouds->Get<engine::MeshRenderer>() : nullptr) {
            renderer->SetMesh(engine::Mesh::Quad());
            renderer->SetEnabled(false);
        } else {
            MyLog::DebugLogException("Camera effect m_shelterObj is null", "");
        }
    };
    m_clouds->LoadObject();
}

bool CShelterEffect::Wait() {
    const Object* const clouds = m_clouds->GetObj();
    // The delay is counted only once the clouds are there: loading for 0.5 seconds before a delay
    // of 1 makes 1.5. If they never come, the run waits until it is stopped.
    return clouds && clouds->Get<Renderer>() && CCameraBase::Wait();
}

void CShelterEffect::Enter() {
    Object& sceneObject = *CameraObj();
    engine::Camera& sceneCamera = *GetCamera();
    sceneCamera.settings.layers = DEFINE::CAMERA_FOLLOW_ORIGINAL_CULLING_MASK & ~WhoFights;

    Object& object = Object::Make("ShelterCamera", &sceneObject);
    object.SetParent(&sceneObject, Object::Keep::LocalPose);
    m_shelterCamera = &object.Add<engine::Camera>();
    // Copies the view, then changes what must differ: clearing only depth keeps the picture
    // already drawn beneath.
    m_shelterCamera->settings = sceneCamera.settings;
    m_shelterCamera->settings.clear = engine::Camera::Clear::DepthOnly;
    m_shelterCamera->settings.layers = WhoFights;
    m_shelterCamera->settings.depth = 1;

    Object& clouds = *m_clouds->GetObj();
    clouds.SetParent(&sceneObject);
    clouds.GetTransform().SetLocalPosition({0, 0, Distance});
    clouds.GetTransform().SetLocalRotation(engine::NoRotation);
    Renderer& renderer = *clouds.Get<Renderer>();
    renderer.SetEnabled(true);
    m_material = renderer.GetMaterial();
    // The same effect object serves each run, so what the last one left is reset.
    m_mode = eCameraEffectType::Enter;
    m_subtract = 1;
    m_waited = 0;
    FadeTo(1);
    FollowZoom();
}

void CShelterEffect::UpdateMovement() {
    const float seconds = Argument(2);
    switch (m_mode) {
    case eCameraEffectType::Enter:
        if (FadeTo(Argument(3))) {
            m_mode = eCameraEffectType::Wait;
        }
        break;
    case eCameraEffectType::Wait:
        m_waited += engine::Clock::Delta();
        if (m_waited >= seconds) {
            m_mode = eCameraEffectType::Back;
        }
        break;
    case eCameraEffectType::Back:
        if (FadeTo(1)) {
            Stop();
            // Leave has dropped m_clouds, which FollowZoom would use.
            return;
        }
        break;
    }
    FollowZoom();
}

void CShelterEffect::FollowZoom() {
    const engine::Camera* const sceneCamera = GetCamera();
    Object* const clouds = m_clouds->GetObj();
    if (sceneCamera && m_shelterCamera && clouds) {
        m_shelterCamera->settings.fieldOfView = sceneCamera->settings.fieldOfView;
        constexpr float Rim = 1.1f; // a zoom that runs beside it comes a frame later
        clouds->GetTransform().SetLocalScale({WeatherCommon::ViewSize(*sceneCamera, Distance) * Rim, 1});
    }
}

bool CShelterEffect::FadeTo(float subtract) {
    const float seconds = Argument(1);
    // For a fade of 2 seconds down to 0.4 a frame of 0.1 moves 0.6 * 0.1 / 2 = 0.03, so it takes
    // 20 such frames. A time of 0 gives step 1, the whole range at once.
    const float step = seconds > 0 ? (1 - Argument(3)) * engine::Clock::Delta() / seconds : 1;
    m_subtract = engine::MoveTowards(m_subtract, subtract, step);
    if (m_material) {
        m_material->SetFloat(DEFINE::SHADER_PROPERTY_SUBTRACTS, m_subtract);
    }
    return m_subtract == subtract;
}

void CShelterEffect::Leave() {
    // Without this camera Enter has not run, and the layers are still as they were.
    if (m_shelterCamera) {
        m_shelterCamera->GetObject().Destroy();
        if (engine::Camera* const sceneCamera = GetCamera()) {
            sceneCamera->settings.layers = DEFINE::CAMERA_FOLLOW_ORIGINAL_CULLING_MASK;
        }
    }
    m_material = nullptr;
    m_clouds = nullptr; // back to their pool
}

} // namespace game
