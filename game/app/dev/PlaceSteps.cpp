// Steps for journeys through the places of the game:
//
//   enter 1000                   loads a place (SceneContent), 1000 is the town, and waits until it can be played
//   stand hero_warrior born      puts a model on a point of the place
//   look spawn2_1                the camera goes there
//   camera 6002                  starts an effect of the camera (CameraContent)
#include "engine/app/Journey.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/scene/Template.hpp"
#include "game/app/CHomeLoading.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/world/scenes/HomeScene.hpp"

#include <stdexcept>

using namespace game;
using engine::Journey;

namespace {

bool Enter(const std::string& id) {
    enum class Phase { Idle, Leaving, Loading };
    static Phase phase = Phase::Idle;
    if (phase == Phase::Idle) {
        phase = Phase::Leaving;
        const uint32_t place = static_cast<uint32_t>(engine::ParseInt32(id).value_or(0));
        const auto load = [place] {
            phase = Phase::Loading;
            CHomeLoading::GetInst().EnterScene(place, true);
        };
        CLoadingManager::GetInst().JumpTo(GetCurrentState(), eGameState::Home, load, true);
    } else if (phase == Phase::Loading && GetCurrentState() != eGameState::LOADING) {
        phase = Phase::Idle;
        if (GetCurrentState() == eGameState::Login) {
            throw std::runtime_error("there is no such place");
        }
    }
    return phase == Phase::Idle;
}

engine::Object& FindPoint(const std::string& name) {
    engine::Object* const point = HomeScene::GetInst().FindTrigger(name);
    if (!point) {
        throw std::runtime_error("there is no such point");
    }
    return *point;
}

bool Stand(const std::string& modelAndPoint) {
    const size_t blank = modelAndPoint.find(' ');
    const std::string model = modelAndPoint.substr(0, blank);
    const engine::Ref<engine::Object> point = &FindPoint(modelAndPoint.substr(blank + 1));
    const auto put = [point](const std::string&, const engine::Ref<engine::Referable>& asset) {
        if (const engine::Ref<engine::Template> body = asset.As<engine::Template>(); body && point) {
            engine::Copy(body->Root(), point.Get());
        }
    };
    LoadHelp::LoadObject("", engine::Concat("resources/npc/", model, "_model.x"), LoadPriority::Normal, put);
    return true;
}

bool Look(const std::string& point) {
    CCamera& camera = CCamera::GetInst();
    camera.SetCameraEffect(camera.CameraID(), nullptr, {}, {.target = &FindPoint(point)});
    return true;
}

bool StartCamera(const std::string& id) {
    CCamera::GetInst().SetCameraEffect(static_cast<uint32_t>(engine::ParseInt32(id).value_or(0)));
    return true;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("enter", Enter);
    Journey::AddStep("stand", Stand);
    Journey::AddStep("look", Look);
    Journey::AddStep("camera", StartCamera);
    return true;
}();

} // namespace
