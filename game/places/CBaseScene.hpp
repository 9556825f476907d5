// A place of the game while it is played in: the town, or the stage of a battle. It loads the place, makes its walls
// solid, hands its camera over, finds what has a name in it, and gives everything back. One is current at a time.
//
// Places name their points and regions in a file of their own, beside the scene: groups of them below "Zones". A stage
// uses one group; barriers (their names hold "guangmu") and portals ("chuansong") are made where it names them.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/base/Ref.hpp"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

namespace engine {
class Camera;
class Object;
} // namespace engine

namespace game {

class CObject;
struct SceneContent;
struct SceneInfoContent;

enum class eUISceneState { None = 0, Loading = 1, Completed = 2 };

class CBaseScene : public engine::Referable {
public:
    CBaseScene();
    ~CBaseScene() override;

    // --- a visit, in this order ---

    virtual void Init(uint32_t uiSceneID); // a row of SceneContent; releases the current scene, and asks for this one
    virtual void Reuse();                  // forgets the last visit
    virtual void LoadSceneCompleted(engine::Object* root); // nullptr when there is no such place
    virtual void Update();                                 // once a frame
    virtual void Release();                                // a second time nothing happens

    // --- what it is; nothing before Init ---

    const SceneContent* GetSceneLoader() const { return m_pSceneInfo.get(); }
    const SceneInfoContent* SceneLoaderInfo() const { return m_pSceneLoaderInfo.get(); }
    uint32_t CameraID() const { return m_cameraID; } // the camera's row that follows the hero here

    // --- what is in it; nullptr when it is not there, or not yet ---

    engine::Object* GetSceneObj() const; // its root
    engine::Object* FindChild(const std::string& path) const;
    engine::Object* ModelTrans() const { return m_modelTrans.Get(); } // the group of points and regions in use
    engine::Object* FindTrigger(const std::string& name) const;       // one of them; tables write "0" for none

    // Opens (false) and closes (true) a barrier, or shows and hides any other of them.
    void ActiveDynamic(const std::string& name, bool bActive);
    std::function<void(bool guangmu, bool chuansong)> EnterDynamicEvent; // told which kind it was

    // --- a small stage behind a screen, with light and fog of its own ---

    // A row of UISceneContent. Answers once it stands there, with nullptr when there is none; until then no screen
    // takes a touch. Without bMemoryPool it is not kept for the next time.
    void LoadUIScene(uint32_t uiSceneID, engine::Vector3 position, std::function<void(engine::Object* stage)> callback,
                     bool bMemoryPool);
    void ExitUIScene(); // the place looks as before
    eUISceneState UISceneState() const { return m_uiSceneState; }
    engine::Camera* UISceneCamera() const;

    // The file with the points and regions of a place.
    static std::string ZonesPath(const std::string& sceneName);

private:
    void LoadRVDModeObject(engine::Object& zones);
    void LoadUISceneCompleted(engine::Object* stage);

    std::shared_ptr<const SceneContent> m_pSceneInfo;
    std::shared_ptr<const SceneInfoContent> m_pSceneLoaderInfo;
    uint32_t m_cameraID = 0;
    std::unique_ptr<CObject> m_pSceneObj;
    std::unique_ptr<CObject> m_rvdObj; // points and regions
    engine::Ref<engine::Object> m_modelTrans;

    struct stUIScene;
    std::shared_ptr<stUIScene> m_pUIScene; // shown, or on its way
    eUISceneState m_uiSceneState = eUISceneState::None;
};

} // namespace game
