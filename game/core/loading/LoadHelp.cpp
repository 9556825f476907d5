/*
 * Loads assets from packaged bundles through one queue with one request per path. LoadObject
 * answers from memory where it can and otherwise joins or makes a request. Each Update takes the
 * first ConnectNum requests a step further: read the file, open the bundle, find the asset, and
 * answer those who asked through Finish. Kept objects and kept bundles have separate lists; a
 * bundle that nobody wants kept stays for a short time and then goes.
 */
#include "game/core/loading/LoadHelp.hpp"

#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/Bundle.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/scene/Template.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/CLoadingManager.hpp"

#include <algorithm>
#include <optional>
#include <unordered_map>

namespace game {

using engine::Bundle;
using engine::FileRequest;
using engine::Ref;
using engine::Referable;

namespace {

constexpr int MostTries = 3;
// Seconds after its request was answered. Where nobody looks there is no memory to save for pictures.
double BundleStaysFor() {
    return engine::Painter::GetMode() == engine::Painter::Mode::Unseen ? 900 : 0.1;
}

bool IsScene(const std::string& path) {
    return path.find(".scene") != std::string::npos;
}

// The file's name up to its first ".".
std::string AssetName(const std::string& path) {
    // Without a "/" rfind gives npos, and npos + 1 is 0, so the whole path is taken.
    // "a/b/hero_model.x" ends up as "hero_model".
    const std::string file = path.substr(path.rfind('/') + 1);
    return file.substr(0, file.find('.'));
}

// Paths are glued together from table texts: nothing may lead out of the packaged files.
bool IsSafe(const std::string& path) {
    return !path.starts_with('/') && path.find("..") == std::string::npos && path.find('\\') == std::string::npos;
}

// Puts the scene in the place of the current one.
Ref<Referable> EnterScene(Bundle& bundle, const std::string& name) {
    // Loaded before the old scene is left, so that a failure leaves the current scene standing.
    const Ref<engine::Template> scene = bundle.Load<engine::Template>(name);
    if (!scene) {
        return nullptr;
    }
    engine::Scene::Leave();
    engine::Object& root = engine::Copy(scene->Root());
    root.SetName(name);
    return &root;
}

} // namespace

// One caller: the text that is handed back to it as it came, and its callback.
struct LoadHelp::Ask {
    std::string interim;
    LoadDelegate asset;
};

struct LoadHelp::Request {
    // Shared with the loading step, which still reads the progress when the request itself is
    // gone.
    std::shared_ptr<stLoadInfo> info;
    std::string url;
    std::vector<Ask> asks; // the first one and those that joined
    bool keepBundle = false;
    bool keepObject = false;

    // The states follow in this order, but a failed read, or a first opening that gives no bundle,
    // leads back to Ready.
    enum class State { Ready, Reading, Opening, Opened, Answered, Left } state = State::Ready;
    int failedTries = 0;
    bool scrambled = false; // as they were the bytes made no bundle
    std::optional<FileRequest> file;
    Ref<Bundle> bundle;
    Ref<Referable> object; // for those who ask after the answer
};

struct LoadHelp::State {
    std::vector<std::shared_ptr<Request>> requests; // in the order in which they were made
    // The same requests by path, so that later calls can join them; the entry goes when the
    // request leaves.
    std::unordered_map<std::string, std::shared_ptr<Request>> requestsByPath;
    engine::OrderedMap<std::string, Ref<Referable>> keptObjects;
    engine::OrderedMap<std::string, Ref<Bundle>> keptBundles;
    std::vector<std::pair<double, Ref<Bundle>>> leavingBundles; // with the game time at which they go

    // The one that is under way, or a new one.
    std::shared_ptr<Request> RequestFor(const std::string& path) {
        // For a new path operator[] makes an empty entry, which is then filled through this
        // reference.
        std::shared_ptr<Request>& request = requestsByPath[path];
        if (!request) {
            request = std::make_shared<Request>();
            request->info = std::make_shared<stLoadInfo>(stLoadInfo{path});
            request->url = engine::Folders::Packaged() + "/" + path + ".android";
            requests.push_back(request);
            CLoadingManager::GetInst().AddUrl(request->info);
        }
        return request;
    }
};

LoadHelp::State& LoadHelp::Get() {
    // Never deleted, so it can still be used while static objects are destroyed at the end of the
    // program.
    static State* const state = new State();
    return *state;
}

// The callback may run before this returns, so a caller must have its own state ready beforehand.
// A null object in the answer means that the load failed.
void LoadHelp::LoadObject(const std::string& interim, const std::string& path, LoadPriority, LoadDelegate asset,
                          bool bDeterministic, bool bSaveInMemory) {
    // Such a path gets no answer at all, unlike a refused one, which is answered with null.
    if (IsNone(path)) {
        return;
    }
    const auto answer = [&](Ref<Referable> object) {
        if (asset) {
            asset(interim, object);
        }
    };
    if (!IsSafe(path)) {
        engine::Log::Error("LoadHelp LoadObject refuses the path ", path);
        answer(nullptr);
        return;
    }
    if (IsScene(path)) {
        engine::Log::Info("scene"); // no error: players see those on their terminal
    }
    State& state = Get();
    // A bDeterministic call first looks for a kept bundle and loads the asset out of that, without
    // a request. Others go straight to the kept objects.
    const Ref<Bundle>* const bundle = bDeterministic ? state.keptBundles.Find(path) : nullptr;
    if (bundle && *bundle) {
        answer(asset ? Ref<Bundle>(*bundle)->Load(AssetName(path)) : nullptr);
        return;
    }
    if (const Ref<Referable> kept = FindInMemory(path)) {
        answer(kept);
        return;
    }
    state.keptObjects.Remove(path); // its asset is gone

    const std::shared_ptr<Request> request = state.RequestFor(path);
    // One caller who wants the bundle or the object kept is enough, whoever else joins.
    request->keepBundle |= bDeterministic;
    request->keepObject |= bSaveInMemory;
    if (request->state == Request::State::Answered) {
        // Finish has already run and will not look at keepObject again, so the object is kept
        // here.
        if (request->object && bSaveInMemory) {
            state.keptObjects.Add(path, request->object);
        }
        answer(request->object);
    } else if (asset) {
        request->asks.push_back({interim, std::move(asset)});
    }
}

void LoadHelp::Update() {
    LetGoOfBundles();

    // Callbacks may add requests; those wait for the next pump. An answered request keeps its place until then too.
    std::vector<std::shared_ptr<Request>>& all = Get().requests;
    // With 8 requests and a ConnectNum of 5 the first five advance, and the others wait until
    // earlier ones leave. A negative number counts as 0.
    const size_t count = std::min(all.size(), static_cast<size_t>(std::max(ConnectNum, 0)));
    for (size_t i = 0; i < count; ++i) {
        // The copy holds the request even if a callback adds to the vector and its elements move.
        Advance(std::shared_ptr<Request>(all[i]));
    }
    std::erase_if(all, [](const auto& request) { return request->state == Request::State::Left; });
}

void LoadHelp::Advance(const std::shared_ptr<Request>& request) {
    using enum Request::State;
    switch (request->state) {
    case Ready:
        // A bundle that is found here saves both the reading and the opening.
        request->bundle = Bundle::FindLoaded(request->info->originPath);
        if (request->bundle) {
            request->state = Opened;
            return;
        }
        request->file.emplace(request->url);
        request->state = Reading;
        return;
    case Reading:
        if (!request->file->Done()) {
            // max keeps the progress from falling back after a new try. It stops at 0.99 until
            // Finish sets 1, because a batch counts as done when the mean reaches 1.
            request->info->progress = std::max(request->info->progress, std::min(request->file->Progress(), 0.99f));
        } else if (!request->file->Error().empty()) {
            TryAgainOrGiveUp(*request);
        } else {
            Open(request);
        }
        return;
    case Opening:
        // The answer given to the bundle loader in Open moves the request on.
        return;
    case Opened:
        // If the first opening gives no bundle, the file is read once more with scrambled set, and
        // Open then puts the bytes through EncryptBytes. If that gives none either, the answer is
        // null.
        if (request->bundle || request->scrambled) {
            Finish(*request, FindObject(*request));
        } else {
            request->scrambled = true;
            request->state = Ready;
        }
        return;
    case Answered:
        // One step after the answer. With the path erased, the next call that finds nothing in
        // memory makes a new request.
        request->state = Left;
        Get().requestsByPath.erase(request->info->originPath);
        return;
    case Left:
        return;
    }
}

void LoadHelp::Open(const std::shared_ptr<Request>& request) {
    // Set before the loader is called, or an answer given during that call would be overwritten.
    request->state = Request::State::Opening;
    engine::Log::Info("URL:", request->url);
    // Holds the request by value, so it lives until the bundle arrives.
    const auto answer = [request](const Ref<Bundle>& bundle) {
        request->bundle = bundle;
        request->state = Request::State::Opened;
    };
    if (!request->scrambled) {
        Bundle::FromFileLater(request->file->TakeFile(), request->info->originPath, answer);
        return;
    }
    engine::Bytes bytes = request->file->TakeBytes();
    engine::AssetsEncrypt::EncryptBytes(bytes);
    Bundle::FromBytesLater(std::move(bytes), request->info->originPath, answer);
}

Ref<Referable> LoadHelp::FindObject(const Request& request) {
    const std::string& path = request.info->originPath;
    if (!request.bundle) {
        engine::Log::Error("assetBundle is null name: ", AssetName(path));
        return nullptr;
    }
    // For a scene this already replaces the current one, before the callers get their answer.
    return IsScene(path) ? EnterScene(*request.bundle, AssetName(path))
                         : Ref<Referable>(request.bundle->Load(AssetName(path)));
}

// Failures end here too, with a null object: the callers still hear of it and progress reaches 1,
// so a batch does not wait for a broken file.
void LoadHelp::Finish(Request& request, const Ref<Referable>& object) {
    State& state = Get();
    const std::string& path = request.info->originPath;
    if (object && request.keepObject) {
        state.keptObjects.Add(path, object);
    }
    if (request.bundle && request.keepBundle) {
        state.keptBundles.Add(path, request.bundle);
    } else if (request.bundle) {
        // At game time 20 with a stay of 0.1 the bundle goes in the first Update from 20.1 on.
        state.leavingBundles.emplace_back(engine::Clock::GameTime() + BundleStaysFor(), request.bundle);
    }
    request.bundle = nullptr;
    request.file.reset();
    // Set before the callbacks run, so that one asking for this path again can be answered without
    // another read.
    request.object = object;
    request.info->progress = 1;
    request.state = Request::State::Answered; // callbacks may ask for the same path again
    // The list is taken out of the request first, so nothing that a callback adds there can
    // disturb the loop.
    for (const Ask& ask : std::exchange(request.asks, {})) {
        engine::Guarded([&] { ask.asset(ask.interim, object); });
    }
}

void LoadHelp::TryAgainOrGiveUp(Request& request) {
    // The first and second failure start over, the third gives up. The count is not reset when the
    // file is read again with scrambled set.
    if (++request.failedTries < MostTries) {
        request.state = Request::State::Ready;
        return;
    }
    engine::Log::Error("Load error", std::string(151, '.'), request.url);
    engine::Log::Error(request.file->Error());
    corePort.ClientMain.AddDownLoadError(request.url);
    Finish(request, nullptr);
}

void LoadHelp::LetGoOfBundles() {
    std::erase_if(Get().leavingBundles, [](const auto& leaving) { return leaving.first <= engine::Clock::GameTime(); });
}

std::string LoadHelp::AnimatorPath(const std::string& modelPath) {
    // "hero_model.x" gives "hero_ctrl.x"; a path without "_model" stays as it is.
    return engine::Replaced(modelPath, "_model", "_ctrl");
}

void LoadHelp::WarmUp() {
    // Reaches only what is kept at this moment, and of that only templates and materials.
    for (const auto& [path, object] : Get().keptObjects) {
        if (const Ref<engine::Template> thing = object.As<engine::Template>()) {
            engine::Painter::WarmUp(thing->Root());
        } else if (const Ref<engine::Material> material = object.As<engine::Material>()) {
            engine::Painter::WarmUp(*material);
        }
    }
}

bool LoadHelp::IsInMemory(const std::string& path) {
    // Tells only that there is an entry; the reference that FindInMemory returns for it may still
    // be empty.
    return Get().keptObjects.Contains(path);
}

Ref<Referable> LoadHelp::FindInMemory(const std::string& path) {
    const Ref<Referable>* const kept = Get().keptObjects.Find(path);
    return kept ? *kept : nullptr;
}

bool LoadHelp::IsSomethingInLoading() {
    // A request that was answered in the last Update still counts, as it leaves with a later one.
    return !Get().requests.empty();
}

void LoadHelp::RemoveObject(const std::string& path, bool bDestroyObject) {
    const Ref<Referable>* const kept = Get().keptObjects.Find(path);
    if (!kept) {
        return;
    }
    // Taken before Remove, after which kept may no longer be used. Only scene objects are
    // destroyed; other assets just lose their entry.
    const Ref<engine::Object> object = kept->As<engine::Object>();
    Get().keptObjects.Remove(path);
    if (object && bDestroyObject) {
        object->Destroy();
    }
}

void LoadHelp::RemoveDeterministic(const std::string& path) {
    Get().keptBundles.Remove(path);
}

void LoadHelp::ClearDeterministicList() {
    for (const std::string& path : Get().keptBundles.Keys()) {
        // Bundles with "/shader/" or "panel_" in their path survive this; LetGoOfAll drops them
        // too.
        if (path.find("/shader/") == std::string::npos && path.find("panel_") == std::string::npos) {
            RemoveDeterministic(path);
        }
    }
}

// Requests under way are not touched and may fill the lists again when they finish.
void LoadHelp::LetGoOfAll() {
    Get().keptObjects.Clear();
    Get().keptBundles.Clear();
    Get().leavingBundles.clear();
    engine::Shader::LetGoOfRead();
}

void LoadHelp::RemoveAll(const std::string& pathPart, const std::string& except) {
    for (const std::string& path : Get().keptObjects.Keys()) {
        // pathPart may stand anywhere in the path, while except must equal the whole of it.
        if (path.find(pathPart) != std::string::npos && path != except) {
            RemoveObject(path, true);
        }
    }
}

void LoadHelp::RemoveAllHeadAndItemIcon(const std::string& unreleaseStr) {
    RemoveAll(DEFINE::DEFUALT_PARTNER_ICON_PATH);
    // A text that is not empty spares all item icons; it is not compared with their paths.
    if (unreleaseStr.empty()) {
        RemoveAll(DEFINE::DEFUALT_ITEM_ICON_PATH);
    }
    corePort.UITool.ReleaseShieldMaterial();
}

void LoadHelp::RemoveAllSkillIcon() {
    RemoveAll(DEFINE::AVATAR_SKILL_ICON_PATH);
}

void LoadHelp::RemoveAllAnimator(const std::string& exceptAnimatorPath) {
    // Fits the paths that AnimatorPath makes from models ending in "_model.x".
    RemoveAll("_ctrl.x", exceptAnimatorPath);
}

} // namespace game
