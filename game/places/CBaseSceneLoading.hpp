// Loads a place in eight steps. The things that stand in it come one by one, each kind once; all that they need to be
// drawn comes before them. Then everything is put in its place.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "game/core/loading/CLoadingCommon.hpp"
#include "game/places/SceneRecords.hpp"

namespace engine {
class Template;
}

namespace game {

class CBaseScene;
struct SceneContent;
struct SceneInfoContent;

class CBaseSceneLoading : public CLoadingCommon {
public:
    // A row of SceneContent; with bEnterLoading behind the loading screen. When there is no such place, the game goes
    // back to where the player can go on.
    virtual void EnterScene(uint32_t uiSceneID, bool bEnterLoading);
    float GetProgress() const override; // of all steps together

protected:
    virtual CBaseScene& InitScene(uint32_t uiSceneID) = 0; // asks for the place itself
    virtual void OtherLoadings() {}                        // whatever else shall be there from the first moment
    virtual void LoadSceneCompleted() = 0;                 // everything is there: the player may come

    static void PreloadScreens(std::initializer_list<const char*> panels); // those that the game has

    void Loading() override;
    void LoadingCompleted() override;

private:
    struct stSceneStep {
        float process; // its share of the whole
        int connections;
        void (CBaseSceneLoading::*callback)();
    };
    static const std::vector<stSceneStep>& Steps();

    void LoadStep();
    void LoadConfig();
    void LoadDynamicConfig();
    void LoadTexture();
    void LoadShader();
    void LoadMaterial();
    void LoadScene();
    void LoadDynamic();
    void LoadDependencies(std::vector<std::string> DynamicDependenciesHolder::*names, const char* folder,
                          const char* ending);

    void LoadOver();
    static void Place(const SceneConfigElement& element, const engine::Template& source, engine::Object* category);
    void Forget();
    static void GiveUp(const std::string& why);

    const SceneContent* m_pSceneLoader = nullptr; // while it loads
    const SceneInfoContent* m_pSceneInfoLoader = nullptr;
    bool m_bEnterLoading = false;
    size_t m_byStep = 0;
    float m_sceneProcess = 0;
    float m_sceneCumulateprocess = 0; // of the steps that are done
    CBaseScene* m_baseScene = nullptr;

    SceneConfigHolder m_sceneConfig;
    engine::OrderedMap<std::string, DynamicDependenciesHolder> m_dynamicLoaderDict; // by the names of templates
    engine::OrderedMap<std::string, engine::Ref<engine::Template>> m_dynamicList;   // by path
};

} // namespace game
