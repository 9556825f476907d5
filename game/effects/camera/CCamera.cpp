/*
 * Keeps one object per kind of effect and decides who may start or end them. SetCameraEffect turns
 * a row of the table into a run: it finds the effect of the row's kind, ends its old run and hands
 * it the scene's camera. From then on Update drives the run frame by frame until the effect stops.
 * EnterScene must come before an effect can start, as effects work on the scene's camera and its
 * rig, not on the plain one.
 */
#include "game/effects/camera/CCamera.hpp"

#include "engine/audio/Source.hpp"
#include "engine/render/Camera.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/camera/CBulletEffect.hpp"
#include "game/effects/camera/CFollowEffect.hpp"
#include "game/effects/camera/CShakeEffect.hpp"
#include "game/effects/camera/CShelterEffect.hpp"
#include "game/effects/camera/CSpDescribeEffect.hpp"
#include "game/effects/camera/CStretchEffect.hpp"
#include "game/tables/HolderManager.hpp"

namespace game {

using engine::Object;

namespace {

constexpr const char* NormalName = "Main Camera";
constexpr const char* HiddenName = "HideCamera"; // while a scene has its own

} // namespace

// The list is filled once and keeps its order. Following comes first, so when an effect further
// down starts it again, its next step comes in the next frame.
CCamera::CCamera() {
    m_effects.push_back(std::make_unique<CFollowEffect>());
    m_effects.push_back(std::make_unique<CBulletEffect>());
    m_effects.push_back(std::make_unique<CShelterEffect>());
    m_effects.push_back(std::make_unique<CStretchEffect>());
    m_effects.push_back(std::make_unique<CShakeEffect>());
    m_effects.push_back(std::make_unique<CSpDescribeEffect>());
    m_effects.push_back(std::make_unique<CDrakEffect>());
    m_effects.push_back(std::make_unique<CPauseFollowEffect>());
}

void CCamera::Init() {
    Object& camera = Object::Make(NormalName);
    camera.SetTag("MainCamera");
    camera.Add<engine::Camera>().settings = {
        .depth = -10, .layers = DEFINE::CAMERA_FOLLOW_ORIGINAL_CULLING_MASK}; // behind stages of screens
    camera.SurviveSceneChanges();
    m_NormalCameraObj = &camera;
}

void CCamera::Update() {
    for (const auto& effect : m_effects) {
        effect->Update();
    }
    if (const Object* const camera = GetCameraObj()) {
        CMusicManager::GetInst().SetView(camera->GetTransform().Rotation());
    }
}

void CCamera::EnterScene(Object& cameraObj, uint32_t cameraID) {
    // The rig takes the camera's parent, position and rotation before the camera goes into it.
    // Following then moves the rig, while a shake can reset the camera's local pose to zero
    // without losing the place.
    Object& rig = Object::Make("SceneCamera", cameraObj.Parent());
    rig.GetTransform().SetPosition(cameraObj.GetTransform().Position());
    rig.GetTransform().SetRotation(cameraObj.GetTransform().Rotation());
    cameraObj.SetParent(&rig);
    cameraObj.GetTransform().SetLocalScale(engine::Vector3(1));
    if (engine::Camera* const camera = cameraObj.Get<engine::Camera>()) {
        constexpr float FieldOfView = 40;
        camera->settings.layers = DEFINE::CAMERA_FOLLOW_ORIGINAL_CULLING_MASK;
        camera->settings.fieldOfView = FieldOfView;
    }
    if (engine::Listener* const ears = cameraObj.Get<engine::Listener>()) {
        ears->Destroy(); // they are where the hero is
    }
    m_SceneCameraObj = &cameraObj;
    // Only remembered: nothing follows until somebody calls SetCameraEffect. CSpDescribeEffect
    // reads it to return to the hero.
    m_cameraID = cameraID;
    if (m_NormalCameraObj) {
        m_NormalCameraObj->SetName(HiddenName);
        m_NormalCameraObj->SetActive(false);
    }
}

void CCamera::LeaveScene() {
    // First, because the two calls below name no holder and a held camera would refuse them.
    Unlock();
    PauseAllCameraEffect();
    ForcePauseCameraEffect(eCAMERATYPE::CAMERA_TYPE_FOLLOW); // which goes on when a pause ends
    m_SceneCameraObj = nullptr;
    if (m_NormalCameraObj) {
        m_NormalCameraObj->SetName(NormalName);
        m_NormalCameraObj->SetActive(true);
    }
}

// The plain camera is asked first but is inactive during a scene, so the scene's own is found
// then. With neither active it is the engine's main camera, or nullptr.
Object* CCamera::GetCameraObj() const {
    for (const engine::Ref<Object>& object : {m_NormalCameraObj, m_SceneCameraObj}) {
        if (object && object->ActiveInScene()) {
            return object.Get();
        }
    }
    const engine::Camera* const main = engine::Camera::Main();
    return main ? &main->GetObject() : nullptr;
}

engine::Camera* CCamera::GetCamera() const {
    const Object* const object = GetCameraObj();
    return object ? object->Get<engine::Camera>() : nullptr;
}

// A call that is turned down drops its callback without calling it: outside a scene, for row 0,
// while another holds the camera, or when the row or its kind is unknown.
void CCamera::SetCameraEffect(uint32_t effectID, const void* lockObject, std::function<void()> callback,
                              const CameraStart& start) {
    if (!m_SceneCameraObj) {
        MyLog::DebugLogException("CCamera SetCameraEffect Main Camera is null", "");
        return;
    }
    if (effectID == 0) {
        return;
    }
    if (!MayUse(lockObject)) {
        MyLog::Log("CCamera is lock,but a script try to call it!!!!!!!!!!");
        return;
    }
    const CameraContent* const info = HolderManager::m_CameraHolder.GetStaticInfo(effectID);
    CCameraBase* const effect = info ? GetExistEffect(eCAMERATYPE::Value(info->CameraType)) : nullptr;
    if (!effect) {
        return;
    }
    // The old run must undo itself and call its callback before Init overwrites the row and the
    // callback.
    if (effect->GetCameraType() != eCAMERATYPE::CAMERA_TYPR_SHAKE) { // which decides for itself
        effect->Stop();
    }
    effect->Init(*info, *m_SceneCameraObj, std::move(callback), start);
}

void CCamera::PauseAllCameraEffect(const void* lockObject) {
    if (!MayUse(lockObject)) {
        MyLog::Log("CCamera PauseAllCameraEffect() fails.The CCamera is lock,please call Unlock() CCamera before");
        return;
    }
    for (const auto& effect : m_effects) {
        effect->Stop();
    }
}

void CCamera::PauseOtherCameraEffect(eCAMERATYPE::Value type, const void* lockObject) {
    if (!MayUse(lockObject)) {
        MyLog::Log("CCamera PauseOtherCameraEffect(eCAMERATYPE type) fails.The CCamera is lock,please call Unlock() "
                   "CCamera before");
        return;
    }
    // A kind without an effect leaves everything running, instead of ending all but the following.
    if (!GetExistEffect(type)) {
        return;
    }
    for (const auto& effect : m_effects) {
        if (effect->GetCameraType() != type && effect->GetCameraType() != eCAMERATYPE::CAMERA_TYPE_FOLLOW) {
            effect->Stop();
        }
    }
}

// Unlike PauseOtherCameraEffect this can end the following too; the rig then stays where it is.
void CCamera::ForcePauseCameraEffect(eCAMERATYPE::Value type, const void* lockObject) {
    if (!MayUse(lockObject)) {
        MyLog::Log("CCamera PauseOtherCameraEffect(eCAMERATYPE type , bool spice) fails.The CCamera is lock,please "
                   "call Unlock() CCamera before");
    } else if (CCameraBase* const effect = GetExistEffect(type)) {
        effect->Stop();
    }
}

CCameraBase* CCamera::GetExistEffect(eCAMERATYPE::Value type) const {
    const auto found = std::ranges::find(m_effects, type, [](const auto& effect) { return effect->GetCameraType(); });
    return found == m_effects.end() ? nullptr : found->get();
}

// The holder is refused as well when he locks twice. nullptr gives true but holds nothing, since
// it stands for a free camera.
bool CCamera::Lock(const void* lockObject) {
    if (IsLock()) {
        MyLog::Log("CCamera Lock() is fails. It is locked by other Object");
        return false;
    }
    m_lockObject = lockObject;
    return true;
}

} // namespace game
