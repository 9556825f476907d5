// The one door through which the game gets its assets.
//
// An asset is named by its path: "resources/uiresources/panel/panel_ui_hole.x" is the asset "panel_ui_hole" in the
// packaged file of that path + ".android". Requests wait in a queue that is pumped every 0.02 s; the loading step of
// the moment (CLoadingManager) measures their progress.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "engine/base/Ref.hpp"

#include <functional>
#include <memory>
#include <string>

namespace engine {
class Bundle;
class FileRequest;
} // namespace engine

namespace game {

// Gets its own `interim` back, and the asset, absent when there is none. For ".scene" paths it is the scene's root
// object.
using LoadDelegate = std::function<void(const std::string& interim, const engine::Ref<engine::Referable>& asset)>;

enum class LoadPriority { Normal = 2, High = 4 }; // noted with the request; the queue keeps its order

// One request, as loading steps see it.
struct stLoadInfo {
    std::string originPath;
    float progress = 0; // 0 to 1; 1 also when it failed for good
};

class LoadHelp {
public:
    // Everyone who gives a callback gets exactly one answer, maybe inside the call. Only the paths "" and "0", which
    // tables use for "none", are passed over in silence. bDeterministic keeps the whole bundle loaded, bSaveInMemory
    // the asset, until one of the operations below lets go of them.
    static void LoadObject(const std::string& interim, const std::string& path, LoadPriority priority,
                           LoadDelegate asset, bool bDeterministic = false, bool bSaveInMemory = false);

    static bool IsNone(const std::string& path) { return path.empty() || path == "0"; }

    static void Update(); // one pump

    // The animator controller of a model lies beside it.
    static std::string AnimatorPath(const std::string& modelPath);

    // How many requests at the head of the queue advance with each pump. Every loading step sets it.
    static inline int ConnectNum = 15;

    static void WarmUp();                            // draws all kept things once, where nobody sees it
    static bool IsInMemory(const std::string& path); // a kept asset
    static engine::Ref<engine::Referable> FindInMemory(const std::string& path);
    static bool IsSomethingInLoading();

    // Letting go takes an asset from nobody who still shows it; only a scene's objects are destroyed when asked to.
    static void RemoveObject(const std::string& path, bool bDestroyObject);
    static void RemoveDeterministic(const std::string& path);
    static void ClearDeterministicList(); // but shader and panel bundles, which stay for good
    static void LetGoOfAll();             // whatever is kept, so that tests do not inherit it
    static void RemoveAllHeadAndItemIcon(const std::string& unreleaseStr); // item icons only when the text is empty
    static void RemoveAllSkillIcon();
    static void RemoveAllAnimator(const std::string& exceptAnimatorPath); // between two places, where memory is short

private:
    struct Request;
    struct Ask;
    struct State;
    static State& Get();

    static void Advance(const std::shared_ptr<Request>& request);
    static void Open(const std::shared_ptr<Request>& request);
    static engine::Ref<engine::Referable> FindObject(const Request& request);
    static void Finish(Request& request, const engine::Ref<engine::Referable>& object);
    static void TryAgainOrGiveUp(Request& request);
    static void LetGoOfBundles();
    static void RemoveAll(const std::string& pathPart, const std::string& except = {});
};

} // namespace game
