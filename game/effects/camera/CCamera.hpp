// The camera of town and battle, and all that happens to it: it follows the hero, shakes, zooms, slows time down,
// covers the view. What shall happen is a row of the camera table; there is one effect of each kind at a time.
//
// In a scene the scene's own camera hangs in a rig, "SceneCamera". To follow somebody moves the rig, to shake moves the
// camera inside it. Outside scenes a plain one stands in.
#pragma once

#include "engine/base/Ref.hpp"
#include "game/core/Singleton.hpp"
#include "game/tables/SkillEnums.hpp"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Camera;
class Object;
} // namespace engine

namespace game {

class CCameraBase;

// How the camera gets to whom it follows.
enum class eCAMERAFOLLOW {
    DIRECT = 0, // at once, turned towards him
    SMOOTH = 1, // glides, from the side it is on
    SMOOTHHALF = 2,
    ROTATE = 3, // glides and turns
};

// What an effect is started with beside its row.
struct CameraStart {
    engine::Ref<engine::Object> target; // to follow or to show
    eCAMERAFOLLOW follow = eCAMERAFOLLOW::DIRECT;
    bool effectTimeScale = true;      // follows more slowly while the game is slowed down
    bool setFOV = true;               // as the row says, else it stays as it is
    float bodyHeight = 0;             // of whom it shows; 0 looks from afar
    const void* lockObject = nullptr; // who holds the camera when it turns back to the hero
};

class CCamera : public SingletonObject<CCamera> {
public:
    CCamera();
    void Init();   // once at the start
    void Update(); // once a frame, in town and battle

    // --- scenes ---

    void EnterScene(engine::Object& cameraObj, uint32_t cameraID); // the row that follows the hero there
    void LeaveScene();                                             // everything stops
    uint32_t CameraID() const { return m_cameraID; }

    engine::Object* GetCameraObj() const; // that shows the world now
    engine::Camera* GetCamera() const;

    // --- effects ---

    // Starts a row's effect; one of its kind that runs ends first. `callback` is told when it has ended.
    void SetCameraEffect(uint32_t effectID, const void* lockObject = nullptr, std::function<void()> callback = {},
                         const CameraStart& start = {});
    void PauseAllCameraEffect(const void* lockObject = nullptr);                            // ends them
    void PauseOtherCameraEffect(eCAMERATYPE::Value type, const void* lockObject = nullptr); // following goes on
    void ForcePauseCameraEffect(eCAMERATYPE::Value type, const void* lockObject = nullptr);
    CCameraBase* GetExistEffect(eCAMERATYPE::Value type) const; // running or not; nullptr for kinds without one

    // While somebody holds the camera, only who names him may start and end effects. Any address will do; nobody looks
    // at what is there.
    bool Lock(const void* lockObject); // false when it is held
    void Unlock() { m_lockObject = nullptr; }
    bool IsLock() const { return m_lockObject != nullptr; }

private:
    bool MayUse(const void* lockObject) const { return !m_lockObject || m_lockObject == lockObject; }

    std::vector<std::unique_ptr<CCameraBase>> m_effects; // in the order in which they are updated
    engine::Ref<engine::Object> m_NormalCameraObj;       // outside scenes
    engine::Ref<engine::Object> m_SceneCameraObj;
    uint32_t m_cameraID = 0;
    const void* m_lockObject = nullptr;
};

} // namespace game
