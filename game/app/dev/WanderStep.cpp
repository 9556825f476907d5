// "wander 60" in a journey: a player who does not know what he does. For so many seconds he taps whatever can be
// tapped, and now and then the ground; then he looks for a way back until he is in the town with nothing open. A screen
// that holds him for five minutes has none, and fails the journey. The log tells each tap. tools/wander.sh plays many
// of them.
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/core/GameState.hpp"

#include <stdexcept>

namespace {

using namespace engine;

constexpr double Pause = 0.4; // seconds between two taps

// From the town it leads to the title, which would only cost time; from a fight back to the town.
constexpr std::string_view Exit = "(Button)09exit";

bool InTown() {
    return game::GetCurrentState() == game::eGameState::Home;
}

struct Place {
    Vector2 point;
    std::string name;
};

Place SomewhereOnTheGround() {
    return {{Random::Between(0.0f, static_cast<float>(Painter::Width() - 1)),
             Random::Between(0.0f, static_cast<float>(Painter::Height() - 1))},
            "the world"};
}

// With the screens that it belongs to.
std::string NameOf(const Object& object) {
    std::string name = object.Name();
    for (const Object* above = object.Parent(); above; above = above->Parent()) {
        if (above->Name().starts_with("panel_") || above->Name().starts_with("component_")) {
            name = above->Name() + "/" + name;
        }
    }
    return name;
}

// Half of the time one who wants back takes what looks like a way out.
Place Choose(bool wantsBack) {
    constexpr std::string_view WaysBack[] = {"(Button)back",   "(Button)close", "(Button)fanhui", "(Button)screenClick",
                                             "(Button)09exit", "(Button)exit",  "(Button)pause"};
    const bool onTheGround = Random::Below(8) == 0, leaves = wantsBack && Random::Below(2) == 0;
    std::vector<const BoxCollider*> areas;
    for (const Collider* const area : Collider::AllRunning()) {
        const auto* const box = dynamic_cast<const BoxCollider*>(area);
        if (!box || !Layers::OnlyTouched(box->GetObject().Layer())) {
            continue;
        }
        const std::string& name = box->GetObject().Name();
        if (!(InTown() && name == Exit) && (!leaves || std::ranges::find(WaysBack, name) != std::end(WaysBack))) {
            areas.push_back(box);
        }
    }
    while (!areas.empty() && !onTheGround) {
        const BoxCollider*& chosen = Random::Pick(areas);
        const BoxCollider* const area = std::exchange(chosen, areas.back());
        areas.pop_back();
        if (const std::optional<Vector2> point = EventCamera::PlaceOf(*area)) {
            return {*point, NameOf(area->GetObject())};
        }
    }
    return SomewhereOnTheGround();
}

bool BackInTown() {
    return InTown() && EventCamera::Find("panel_ui_home/(Button)pause");
}

bool Wander(const std::string& seconds) {
    constexpr double Patience = 300;
    static double nextTap = 0, end = 0, held = 0;
    const double now = Clock::RealTime();
    if (end == 0) {
        end = now + static_cast<double>(ParseFloat(seconds).value_or(1));
        held = 0;
    }
    if (now < nextTap) {
        return false;
    }
    nextTap = now + Pause;
    if (now >= end && BackInTown()) {
        end = 0;
        return true;
    }
    held += now >= end && InTown() ? Pause : 0;
    if (held > Patience) {
        throw std::runtime_error("there is no way back");
    }
    const Place place = Choose(now >= end);
    Log::Info("Wander: ", place.name);
    Input::Pointer(0, true, place.point);
    Input::Pointer(0, false, place.point);
    return false;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("wander", Wander);
    return true;
}();

} // namespace
