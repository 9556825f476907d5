// What journeys can do in the town, besides what a finger can do:
//
//   visit 1004    taps somebody (HomeNPCContent), from near enough to see him, and waits until the hero is there
//   say Who goes there?   the hero does in a battle, in a bubble
//   pet 1         comes along (PetContent), also in a battle
//   home          all screens close, and the town's own ones are there
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Pet.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/core/GameState.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/ui/panels/UIManager.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"
#include "game/world/town/ChatBubbleMediator.hpp"

#include <stdexcept>

namespace game {

namespace {

// Where a finger would touch him; nothing while he is out of sight or covered.
std::optional<engine::Vector2> PlaceOnScreen(const CHomeBaseNpc& npc) {
    const engine::Camera* const camera = CCamera::GetInst().GetCamera();
    const engine::Vector3 chest = npc.gameObject()->GetTransform().Position() + engine::Up * 0.8f;
    const engine::Vector2 place(camera->WorldToScreen(chest));
    const engine::Vector2 screen = camera->PixelSize();
    const bool inside = place.x > 0 && place.y > 0 && place.x < screen.x && place.y < screen.y;
    return inside && !engine::EventCamera::Under(place).object ? std::optional(place) : std::nullopt;
}

bool Visit(const std::string& id) {
    constexpr double Patience = 1;    // seconds until another tap
    static engine::Vector3 before{0}; // where the hero was in the last frame
    static double tapped = 0;         // when; 0: not yet
    const CHomeBaseNpc* const npc = CHomeNpc::GetInst().GetNpcTrans(engine::ParseInt32(id).value_or(0));
    if (!npc) {
        throw std::runtime_error("nobody in the town is called so");
    }
    CPlayer& hero = CPlayer::GetInst();
    if (!npc->gameObject() || !hero.Model()) {
        return false;
    }
    const engine::Vector3 there = npc->gameObject()->GetTransform().Position();
    const bool moves = std::exchange(before, hero.GetPosition()) != hero.GetPosition();
    const double now = engine::Clock::RealTime();
    if (tapped != 0 && Common::GetHorizontalDis(there, hero.GetPosition()) <= npc->homeNpcLoader().EventDistance) {
        tapped = 0;
        return true;
    }
    const auto place = PlaceOnScreen(*npc);
    if (!place) {
        hero.SetDestPosition(there);
    } else if (!moves && now > tapped + Patience) {
        engine::Input::Pointer(0, true, *place);
        engine::Input::Pointer(0, false, *place);
        tapped = now;
    } else if (tapped == 0) {
        hero.Stand();
    }
    return false;
}

bool CallPet(const std::string& id) {
    const int32_t petID = engine::ParseInt32(id).value_or(0);
    if (GetCurrentState() != eGameState::Battle) {
        CPlayer::GetInst().ReLoadPet(petID);
        return true;
    }
    Avatar& hero = Avatar::GetInst();
    Pet* const pet = BattleScene::GetInst().CreateGameStoryPet(static_cast<uint32_t>(petID), hero.Body().GetPosition());
    if (!pet) {
        throw std::runtime_error("there is no such pet");
    }
    hero.BindPet(*pet);
    return true;
}

bool Say(const std::string& text) {
    if (engine::Object* const hero = Avatar::GetInst().Body().Model()) {
        ChatBubbleMediator::GetInst().AddChatBobble(*hero, text);
    }
    return true;
}

bool GoHome(const std::string& /*arguments*/) {
    UIManager::GetInst().CloseAllWnd(false);
    CPlayer::StoryOver();
    return true;
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("visit", Visit);
    engine::Journey::AddStep("pet", CallPet);
    engine::Journey::AddStep("home", GoHome);
    engine::Journey::AddStep("say", Say);
    return true;
}();

} // namespace

} // namespace game
