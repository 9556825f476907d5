// CBaseScene's small stage behind a screen.
#include "engine/audio/Source.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Fog.hpp"
#include "engine/render/LightMaps.hpp"
#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/LoadHelp.hpp"
#include "game/core/objects/CObject.hpp"
#include "game/places/CBaseScene.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

using engine::Object;
using engine::Ref;

// Holds all that belongs to one stage, from the request until ExitUIScene. The place's fog and
// light maps are read when the struct is made, so it must be made while the place's own are in
// force.
struct CBaseScene::stUIScene {
    explicit stUIScene(const std::string& path) : pScene(path) {}

    CObject pScene;
    std::function<void(Object* stage)> callback;
    bool bMemoryPool = true;
    engine::Fog fog;
    engine::LightMaps::List lightMaps;

    // What they take the place of.
    const engine::Fog placeFog = engine::Fog::Current();
    const engine::LightMaps::List placeLightMaps = engine::LightMaps::Get();
};

void CBaseScene::LoadUIScene(uint32_t uiSceneID, engine::Vector3 position, std::function<void(Object* stage)> callback,
                             bool bMemoryPool) {
    // Must come before the new stUIScene: it puts the place's fog and light maps back, which the
    // new one would otherwise record from the former stage.
    ExitUIScene();
    const UISceneContent* const row = HolderManager::m_UISceneHolder.GetStaticInfo(uiSceneID);
    // Answers at once, before touches are locked, so there is nothing to undo.
    if (!row || LoadHelp::IsNone(row->ScenePath)) {
        callback(nullptr);
        return;
    }
    m_pUIScene = std::make_shared<stUIScene>(row->ScenePath);
    m_pUIScene->callback = std::move(callback);
    m_pUIScene->bMemoryPool = bMemoryPool;
    m_pUIScene->fog = {.on = true,
                       .mode = engine::Fog::Mode{row->FogMode},
                       .color = row->FogColor,
                       .density = row->FogDensity,
                       .start = row->FogStart,
                       .end = row->FogEnd};
    CObject& scene = m_pUIScene->pScene;
    scene.ObjectType = eObjectType::UiScene;
    scene.IsMemoryFactory = true;
    scene.Name = "UiScene";
    scene.Layer = DEFINE::TERRAINLAYER;
    scene.BornPosition = position;
    // The callback and the fields above are set before either path below can start the load.
    scene.CallBack = [this](Object* stage) { LoadUISceneCompleted(stage); };
    m_uiSceneState = eUISceneState::Loading;
    UIManager::GetInst().IsLockWiskEvent(true);

    if (LoadHelp::IsNone(row->LightmapPath)) {
        scene.LoadObject();
        return;
    }
    // Light maps come first, since LoadUISceneCompleted sets them together with the fog. If they
    // fail, the stage loads all the same with an empty list; if the stage was left meanwhile, the
    // Ref is empty and nothing is loaded.
    const auto loadScene = [this, scene = Ref<CObject>(&scene)](const std::string&,
                                                                const Ref<engine::Referable>& asset) {
        const Ref<engine::LightMapAsset> light = asset.As<engine::LightMapAsset>();
        if (scene && light) {
            m_pUIScene->lightMaps = light->lightmapFar;
        }
        if (scene) {
            scene->LoadObject();
        }
    };
    LoadHelp::LoadObject("", row->LightmapPath, LoadPriority::Normal, loadScene);
}

void CBaseScene::LoadUISceneCompleted(Object* stage) {
    UIManager::GetInst().IsLockWiskEvent(false);
    // Taken out first, because ExitUIScene below drops the struct that holds it.
    const std::function<void(Object * stage)> callback = std::exchange(m_pUIScene->callback, {});
    if (stage) {
        // The stage's own listeners are switched off, so it does not take over the hearing.
        for (engine::Listener* const ears : stage->GetAllBelow<engine::Listener>()) {
            ears->SetEnabled(false);
        }
        engine::Fog::Current() = m_pUIScene->fog;
        engine::LightMaps::Set(m_pUIScene->lightMaps);
        m_uiSceneState = eUISceneState::Completed;
    } else {
        ExitUIScene();
    }
    // Called last, when the state is already Completed or None, so the receiver may leave the
    // stage or ask for another.
    callback(stage);
}

void CBaseScene::ExitUIScene() {
    const std::shared_ptr<stUIScene> left = std::exchange(m_pUIScene, nullptr);
    // Leaving in the middle of a load has to give touches back here, as LoadUISceneCompleted has
    // not done it yet.
    if (m_uiSceneState == eUISceneState::Loading) {
        UIManager::GetInst().IsLockWiskEvent(false);
    }
    m_uiSceneState = eUISceneState::None;
    // Without a stage the fog and light maps are left alone, so calling this at any time is
    // harmless.
    if (left) {
        left->pScene.DestroyGameObject(left->bMemoryPool ? eObjectDestroyType::Memory : eObjectDestroyType::UnloadAll);
        engine::Fog::Current() = left->placeFog;
        engine::LightMaps::Set(left->placeLightMaps);
    }
}

engine::Camera* CBaseScene::UISceneCamera() const {
    // Gives nullptr while the stage is still on its way, as well as when it has no "Main Camera".
    const Object* const stage = m_pUIScene ? m_pUIScene->pScene.GetObj() : nullptr;
    const Object* const camera = stage ? stage->Child("Main Camera") : nullptr;
    return camera ? camera->Get<engine::Camera>() : nullptr;
}

} // namespace game
