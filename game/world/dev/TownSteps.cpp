// What journeys can do in the town, besides what a finger can do:
//
//   visit 1004    taps somebody (HomeNPCContent), from near enough to see him, and waits until the hero is there
#include "engine/app/Journey.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Camera.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/core/CommonSpace.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/ui/framework/screens/UIManager.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"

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
    static bool tapped = false;
    const CHomeBaseNpc* const npc = CHomeNpc::GetInst().GetNpcTrans(engine::ParseInt32(id).value_or(0));
    if (!npc) {
        throw std::runtime_error("nobody in the town is called so");
    }
    CPlayer& hero = CPlayer::GetInst();
    if (!npc->gameObject() || !hero.Model()) {
        return false;
    }
    const engine::Vector3 there = npc->gameObject()->GetTransform().Position();
    if (tapped) {
        tapped = Common::GetHorizontalDis(there, hero.GetPosition()) > npc->homeNpcLoader().EventDistance;
        return !tapped;
    }
    if (const auto place = PlaceOnScreen(*npc)) {
        engine::Input::Pointer(0, true, *place);
        engine::Input::Pointer(0, false, *place);
        tapped = true;
    } else {
        hero.SetDestPosition(there);
    }
    return false;
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("visit", Visit);
    return true;
}();

} // namespace

} // namespace game
