/*
 * Runs the loading of a place as a chain of steps and then sets its things up. EnterScene finds
 * the rows and starts the first step; LoadStep hands the requests of one step to CLoadingManager
 * as a batch, and LoadingCompleted moves on to the next or, after the last, to LoadOver. The first
 * step fills m_sceneConfig, from which the later ones derive what to ask for, with
 * m_dynamicLoaderDict and m_dynamicList holding the results. LoadOver copies the templates into
 * the scene, tells the derived class and forgets the lists.
 */
#include "game/places/CBaseSceneLoading.hpp"

#include "engine/audio/Source.hpp"
#include "engine/render/Painter.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/shadows/ShadowManagerEx.hpp"
#include "game/places/CBaseScene.hpp"
#include "game/places/PlacesPort.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/StageTables.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/panels/UIManager.hpp"

#include <set>

namespace game {

using engine::Object;
using engine::Ref;
using engine::Referable;

namespace {

// Also the key of m_dynamicList: LoadDynamic stores under it and LoadOver looks up with it.
std::string PathOf(const SceneConfigElement& element) {
    return engine::Concat("resources/scenes/prefab/", element.sParentName, "/", element.sName, ".x");
}

// The node below which things of a kind stand: "GUT" for "gut".
Object* FindCategory(const Object& root, const std::string& kind) {
    const Object* const all = root.Child("DynamicObject");
    if (!all) {
        return nullptr;
    }
    // Only the node's name is lowered, so kind has to be in lower case already to match.
    const auto found =
        std::ranges::find(all->Children(), kind, [](const auto& node) { return engine::ToLower(node->Name()); });
    return found == all->Children().end() ? nullptr : found->get();
}

void SetLight(const Object& object, const SceneConfigElement& element) {
    const std::vector<engine::MeshRenderer*> renderers = object.GetAllBelow<engine::MeshRenderer>();
    // Light maps go to renderers by position, so both lists must follow the order of GetAllBelow.
    // With three renderers and two entries, two are lit, then the error is logged and the third
    // stays as it was.
    for (size_t i = 0; i < renderers.size(); ++i) {
        if (i >= element.lightmapIndex.size() || i >= element.lightmapOffset.size()) {
            MyLog::LogError(engine::Concat("dynamic object:", object.Name(), "has no lightindex"));
            return;
        }
        renderers[i]->lightMap = {element.lightmapIndex[i], element.lightmapOffset[i]};
    }
}

} // namespace

const std::vector<CBaseSceneLoading::stSceneStep>& CBaseSceneLoading::Steps() {
    using This = CBaseSceneLoading;
    // The order matters: the dependency lists need the config, textures, shaders and materials
    // need those lists, and templates come after all of them. The shares add up to 0.9; LoadOver
    // sets the progress to 1.
    static const std::vector<stSceneStep> steps{
        {0.1f, 20, &This::LoadConfig},   {0.05f, 50, &This::LoadDynamicConfig}, {0.1f, 50, &This::LoadTexture},
        {0.05f, 50, &This::LoadShader},  {0.05f, 50, &This::LoadMaterial},      {0.15f, 3, &This::LoadScene},
        {0.25f, 50, &This::LoadDynamic}, {0.15f, 20, &This::OtherLoadings},
    }; // the rest is for putting everything in its place
    return steps;
}

void CBaseSceneLoading::EnterScene(uint32_t uiSceneID, bool bEnterLoading) {
    m_pSceneLoader = HolderManager::m_SceneHolder.GetStaticInfo(uiSceneID);
    m_pSceneInfoLoader =
        m_pSceneLoader ? HolderManager::m_SceneInfoHolder.GetStaticInfo(m_pSceneLoader->MapInfo) : nullptr;
    if (!m_pSceneInfoLoader) {
        GiveUp(engine::Concat("there is no place ", uiSceneID));
        return;
    }
    // An attempt that ended in GiveUp leaves its lists behind, so they are cleared at the start as
    // well as at the end.
    Forget();
    m_bEnterLoading = bEnterLoading;
    m_byStep = 0;
    m_sceneProcess = 0;
    m_sceneCumulateprocess = 0;
    LoadStep();
}

// --- the steps ---

void CBaseSceneLoading::LoadStep() {
    const stSceneStep& step = Steps()[m_byStep];
    // What the callback asks for counts as this step's batch, up to EndAddUrl. The last argument
    // can be true only for the first step, so later steps do not enter the loading screen again.
    CLoadingManager::GetInst().StartAddUrl(*this, step.connections, m_bEnterLoading && m_byStep == 0);
    (this->*step.callback)();
    CLoadingManager::GetInst().EndAddUrl();
}

float CBaseSceneLoading::GetProgress() const {
    // Four decimals remove the float noise of added shares: 0.349996 becomes 0.35.
    return std::round(m_sceneProcess * 10'000) / 10'000; // all shares together are 1
}

void CBaseSceneLoading::Loading() {
    // Finished steps plus the loaded part of the current one. Halfway through LoadTexture that is
    // 0.1 + 0.05 + 0.5 * 0.1 = 0.2. The maximum below keeps the bar from moving back.
    const float process = m_sceneCumulateprocess + CLoadingBase::GetProgress() * Steps()[m_byStep].process;
    m_sceneProcess = std::max(m_sceneProcess, process);
}

void CBaseSceneLoading::LoadingCompleted() {
    // The share is added before m_byStep moves on, or the wrong step would be counted.
    m_sceneCumulateprocess += Steps()[m_byStep].process;
    if (++m_byStep < Steps().size()) {
        LoadStep();
    } else {
        LoadOver();
    }
}

void CBaseSceneLoading::LoadConfig() {
    const std::string& place = m_pSceneInfoLoader->Path;
    LoadHelp::LoadObject("", "resources/scenes/config/sceneconfig/" + place + ".config", LoadPriority::Normal,
                         [this](const std::string&, const Ref<Referable>& asset) {
                             m_sceneConfig = ReadRecord<SceneConfigHolder>(asset);
                         });
    // No callback: the file is only brought in early, because CBaseScene::LoadSceneCompleted uses
    // its object right after asking for it.
    LoadHelp::LoadObject("", CBaseScene::ZonesPath(place), LoadPriority::Normal, nullptr, false, true);
}

void CBaseSceneLoading::LoadDynamicConfig() {
    for (const SceneConfigElement& element : m_sceneConfig.content) {
        // Add tells whether the name is new, so ten things of one template ask for one file. The
        // empty entry means no dependencies until the record arrives.
        if (m_dynamicLoaderDict.Add(element.sName, {})) {
            LoadHelp::LoadObject(element.sName,
                                 "resources/scenes/config/dynamicdependencies/" + element.sName + ".config",
                                 LoadPriority::Normal, [this](const std::string& name, const Ref<Referable>& asset) {
                                     m_dynamicLoaderDict[name] = ReadRecord<DynamicDependenciesHolder>(asset);
                                 });
        }
    }
}

void CBaseSceneLoading::LoadTexture() {
    LoadDependencies(&DynamicDependenciesHolder::textureList, "resources/scenes/texture/", ".tex");
}

void CBaseSceneLoading::LoadShader() {
    LoadDependencies(&DynamicDependenciesHolder::shaderList, "resources/scenes/shader/", ".shader");
}

void CBaseSceneLoading::LoadMaterial() {
    LoadDependencies(&DynamicDependenciesHolder::materialList, "resources/scenes/fbx/materials/", ".mat");
}

void CBaseSceneLoading::LoadDependencies(std::vector<std::string> DynamicDependenciesHolder::*names, const char* folder,
                                         const char* ending) {
    // A texture, shader or material shared by several things is asked for once; names that stand
    // for none are skipped.
    std::set<std::string> asked;
    for (const auto& [thing, needs] : m_dynamicLoaderDict) {
        for (const std::string& name : needs.*names) {
            if (!LoadHelp::IsNone(name) && asked.insert(name).second) {
                LoadHelp::LoadObject("", folder + name + ending, LoadPriority::Normal, nullptr, true);
            }
        }
    }
}

void CBaseSceneLoading::LoadScene() {
    // Runs inside the batch of this step, so what the place asks for here counts towards its
    // progress. LoadOver needs the reference again.
    m_baseScene = &InitScene(static_cast<uint32_t>(m_pSceneLoader->Key));
}

void CBaseSceneLoading::LoadDynamic() {
    for (const SceneConfigElement& element : m_sceneConfig.content) {
        const std::string path = PathOf(element);
        // The entry stays nullptr when no template comes, and LoadOver then leaves those things
        // out.
        if (m_dynamicList.Add(path, nullptr)) {
            LoadHelp::LoadObject(path, path, LoadPriority::Normal,
                                 [this](const std::string& asked, const Ref<Referable>& asset) {
                                     m_dynamicList[asked] = asset.As<engine::Template>();
                                 });
        }
    }
}

void CBaseSceneLoading::PreloadScreens(std::initializer_list<const char*> panels) {
    for (const char* const panel : panels) {
        if (BaseMediator* const screen = UIManager::GetInst().GetMediator(panel)) {
            screen->PreloadUI();
        }
    }
}

// --- everything in its place ---

void CBaseSceneLoading::LoadOver() {
    m_sceneProcess = 1;
    const Object* const root = m_baseScene->GetSceneObj();
    // The root is missing when the place found no rows or its file did not load.
    if (!root) {
        m_baseScene->Release(); // nobody is there, and it would still count as a fight
        GiveUp("the file of the place is missing: " + m_pSceneInfoLoader->Path);
        return;
    }
    for (const SceneConfigElement& element : m_sceneConfig.content) {
        // One template serves all things with its path: five elements of the same path mean one
        // load and five copies.
        if (const Ref<engine::Template> source = m_dynamicList[PathOf(element)]) {
            Place(element, *source, FindCategory(*root, element.sParentName));
        }
    }
    if (ShadowManagerEx* const shadows = ShadowManagerEx::GetInst()) {
        shadows->FallOn(*root);
    }
    // Comes after the copying, so that the placed things are warmed up along with the scene.
    engine::Painter::WarmUp(*root); // nothing is drawn for the first time while somebody plays
    LoadHelp::WarmUp();
    LoadSceneCompleted();
    LoadHelp::ClearDeterministicList();
    Forget();
}

void CBaseSceneLoading::Place(const SceneConfigElement& element, const engine::Template& source, Object* category) {
    Object& object = engine::Copy(source.Root(), category);
    object.GetTransform().SetLocalPosition(element.position);
    object.GetTransform().SetLocalAngles(element.rotation);
    object.GetTransform().SetLocalScale(element.scale);
    // Things of this kind get no light maps; their sounds are switched off instead.
    if (element.sParentName != "adorneffect") {
        SetLight(object, element);
        return;
    }
    for (engine::Source* const sound : object.GetAllBelow<engine::Source>()) {
        sound->SetEnabled(false);
    }
}

void CBaseSceneLoading::Forget() {
    m_sceneConfig = {};
    m_dynamicLoaderDict.Clear();
    m_dynamicList.Clear();
}

void CBaseSceneLoading::GiveUp(const std::string& why) {
    MyLog::LogError("CBaseSceneLoading: " + why);
    CLoadingManager::GetInst().Release();
    // With a home scene standing the player returns there, otherwise to the login.
    corePort.ClientMain.SetGameState(placesPort.HomeScene.Stands() ? eGameState::Home : eGameState::Login);
}

} // namespace game
