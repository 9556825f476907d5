// Steps for journeys through the places of the game:
//
//   enter 1000                   loads a place (SceneContent) without its battle, 1000 is the town, and waits for it
//   look spawn2_1                the camera goes to a point of the place
//   stand hero_warrior born      a body stands there, and the camera follows it
//   walk spawn1_1                it runs to another point; fails where no way leads
//   camera 6002                  starts an effect of the camera (CameraContent)
#include "engine/animation/Animator.hpp"
#include "engine/app/Journey.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/navigation/NavigationAgent.hpp"
#include "engine/scene/Template.hpp"
#include "game/app/CHomeLoading.hpp"
#include "game/app/dev/BattleStart.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/tables/EffectTables.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/HomeScene.hpp"

#include <stdexcept>

using namespace game;
using engine::Journey;

namespace {

// Called again and again until it returns true, so the progress lives in a static phase. Idle
// stands both for not yet begun and for done, which is why the last line can simply compare with
// it.
bool Enter(const std::string& id) {
    enum class Phase { Idle, Leaving, Loading };
    static Phase phase = Phase::Idle;
    // Nothing is begun and no phase changes until the start is over.
    if (IsStarting()) {
        return false;
    }
    if (phase == Phase::Idle) {
        phase = Phase::Leaving;
        BattleStart::EnterSomeHero();
        // Text that is no number becomes place 0.
        const uint32_t place = static_cast<uint32_t>(engine::ParseInt32(id).value_or(0));
        // The loading manager calls this later. Until then the phase stays Leaving, so that the
        // old state, which is not LOADING yet either, is not taken for the arrival.
        const auto load = [place] {
            phase = Phase::Loading;
            CHomeLoading::GetInst().EnterScene(place, true);
        };
        CLoadingManager::GetInst().JumpTo(GetCurrentState(), eGameState::Home, load, true);
    } else if (phase == Phase::Loading && GetCurrentState() != eGameState::LOADING) {
        // Reset before the check below can throw, so that a later enter starts afresh.
        phase = Phase::Idle;
        if (GetCurrentState() == eGameState::Login) {
            throw std::runtime_error("there is no such place");
        }
        if (HomeScene::GetInst().GetSceneLoader()->Key != DEFINE::HOME_MAP_ID) {
            CHomeNpc::GetInst().ReleaseHomeNpc(); // people live in the town
        }
    }
    return phase == Phase::Idle;
}

// Throws instead of returning null, so callers can use the result at once.
engine::Object& FindPoint(const std::string& name) {
    engine::Object* const point = HomeScene::GetInst().FindTrigger(name);
    if (!point) {
        throw std::runtime_error("there is no such point");
    }
    return *point;
}

bool Look(const std::string& point) {
    CCamera& camera = CCamera::GetInst();
    // Passes on the current camera's ID, so only the target is new.
    camera.SetCameraEffect(camera.CameraID(), nullptr, {}, {.target = &FindPoint(point)});
    return true;
}

// --- somebody to walk there, as long as there is no hero ---

engine::Ref<engine::Object> walker;

template <class Asset>
void Load(const std::string& path, std::function<void(Asset& asset)> loaded) {
    // The path is copied into the callback because the answer may come after this call has
    // returned. An asset that is absent or of another type throws from there.
    LoadHelp::LoadObject("", path, LoadPriority::Normal,
                         [loaded, path](const std::string&, const engine::Ref<engine::Referable>& asset) {
                             const engine::Ref<Asset> found = asset.As<Asset>();
                             found ? loaded(*found) : throw std::runtime_error("there is no " + path);
                         });
}

// Needs a walker, so Stand calls it only after the body has been copied.
void PlayClip(const char* name) {
    constexpr float Fade = 0.1f;
    walker->Get<engine::Animator>()->CrossFade(name, Fade);
}

bool Stand(const std::string& modelAndPoint) {
    static bool asked = false;
    // The first call finds false and starts the loading. Later calls find true and only look for
    // the walker: without one, asked stays true and the answer is false; with one, asked falls
    // back to false and the step is done, ready for the next stand.
    if (std::exchange(asked, true)) {
        asked = !walker;
        return !asked;
    }
    // Forget the former body, or the next call would take it for the new one and finish too early.
    walker = nullptr;
    // "hero_warrior born" gives the model resources/npc/hero_warrior, loaded as _ctrl.x and
    // _model.x, and the point born.
    const size_t blank = modelAndPoint.find(' ');
    const std::string model = "resources/npc/" + modelAndPoint.substr(0, blank);
    const std::string pointName = modelAndPoint.substr(blank + 1);
    const engine::Transform& point = FindPoint(pointName).GetTransform();
    // The controller comes first, since the body needs it before its idle clip can play. The point
    // is held by reference through both loads, so it must outlive them.
    Load<engine::Template>(model + "_ctrl.x", [=, &point](engine::Template& clips) {
        const auto controller = clips.Root().Get<engine::Animator>()->GetController();
        Load<engine::Template>(model + "_model.x", [=, &point](engine::Template& body) {
            walker = &engine::Copy(body.Root());
            walker->GetTransform().SetPosition(point.Position());
            walker->GetTransform().SetRotation(point.Rotation());
            walker->Get<engine::Animator>()->SetController(controller);
            PlayClip("idle");
            CCamera& camera = CCamera::GetInst();
            camera.SetCameraEffect(camera.CameraID(), nullptr, {}, {.target = walker});
        });
    });
    return false;
}

bool Walk(const std::string& point) {
    if (!walker) {
        throw std::runtime_error("nobody stands there");
    }
    engine::NavigationAgent& way = walker->GetOrAdd<engine::NavigationAgent>();
    static bool walking = false;
    // Only the first call sets speed, goal and clip; later ones just ask the agent whether it is
    // still under way.
    if (!std::exchange(walking, true)) {
        way.speed = 5;
        way.angularSpeed = 720;
        way.SetDestination(FindPoint(point).GetTransform().Position());
        PlayClip("run");
    }
    // Turns false when the agent stops, before the check below can throw, so the next walk begins
    // anew either way.
    walking = way.Walking();
    if (walking) {
        return false;
    }
    PlayClip("idle");
    constexpr float Near = 1;
    // An agent also stops where its way ends. More than 1 away from the point horizontally counts
    // as not arrived.
    if (Common::GetHorizontalDis(walker->GetTransform().Position(), FindPoint(point).GetTransform().Position()) >
        Near) {
        throw std::runtime_error("no way leads there");
    }
    return true;
}

bool StartCamera(const std::string& id) {
    CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(engine::ParseInt32(id).value_or(0)));
    return true;
}

// Its initialiser registers the steps while the program's statics are set up, so nobody has to
// call this file.
[[maybe_unused]] const bool added = [] {
    Journey::AddStep("enter", Enter);
    Journey::AddStep("look", Look);
    Journey::AddStep("stand", Stand);
    Journey::AddStep("walk", Walk);
    Journey::AddStep("camera", StartCamera);
    return true;
}();

} // namespace
