// "wander 60" in a journey: a player who does not know what he does. For so many seconds he taps whatever can be
// tapped, and now and then the ground; he also drags, holds, uses two fingers and keys, pulls at the window and turns
// away from it. Then he looks for a way back until he is in the town with nothing open. A screen that holds him for
// five minutes has none, and fails the journey. A second number makes another player of him: wander 60 7.
//
// The log tells each thing that he does as a step. To see it again, play the same journey with the same --seed, and
// instead of "wander" what this finds in its log: sed -n 's/.*Wander: //p'
//
// "finger 683 40": a second finger taps there while the first one stays where it is.
//
// tools/wander.sh plays many of them.
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Layers.hpp"
#include "engine/render/Painter.hpp"
#include "engine/scene/Scene.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/Label.hpp"
#include "game/core/Common.hpp"
#include "game/core/GameState.hpp"
#include "game/tables/Texts.hpp"

#include <deque>
#include <random>
#include <sstream>
#include <stdexcept>

namespace {

using namespace engine;

// From the town it leads to the title, where he stays a while; from a fight back to the town.
constexpr std::string_view Exit = "(Button)09exit";

// His own: what he does must not change what the game draws by lot.
std::mt19937 chance;
int Below(int limit) {
    return static_cast<int>(chance() % static_cast<uint32_t>(limit));
}
template <class List>
auto& Pick(List& list) {
    return list[static_cast<size_t>(Below(static_cast<int>(std::size(list))))];
}

bool InTown() {
    return game::GetCurrentState() == game::eGameState::Home;
}

std::string Place(Vector2 point) {
    return Concat(std::lround(point.x), " ", std::lround(point.y));
}

std::string SomewhereOnTheGround() {
    return Concat(Below(Painter::Width()), " ", Below(Painter::Height()));
}

bool AsksWhetherToQuit() {
    return std::ranges::any_of(Scene::GetAll<Label>(), [](const Label* label) {
        return label->Running() && label->Text() == game::Common::GetText(game::Texts::AskToLeaveGame);
    });
}

// Half of the time one who wants back takes what looks like a way out.
std::string Choose(bool wantsBack) {
    constexpr std::string_view WaysBack[] = {"(Button)back",   "(Button)close", "(Button)fanhui", "(Button)screenClick",
                                             "(Button)09exit", "(Button)exit",  "(Button)pause"};
    const bool onTheGround = Below(8) == 0, leaves = wantsBack && Below(2) == 0;
    std::vector<const BoxCollider*> areas;
    for (const Collider* const area : Collider::AllRunning()) {
        const auto* const box = dynamic_cast<const BoxCollider*>(area);
        if (!box || !Layers::OnlyTouched(box->GetObject().Layer())) {
            continue;
        }
        const std::string& name = box->GetObject().Name();
        const bool stays = InTown() && name == Exit && (wantsBack || Below(10) != 0);
        if (!stays && (!leaves || std::ranges::find(WaysBack, name) != std::end(WaysBack))) {
            areas.push_back(box);
        }
    }
    while (!areas.empty() && !onTheGround) {
        const BoxCollider*& chosen = Pick(areas);
        const BoxCollider* const area = std::exchange(chosen, areas.back());
        areas.pop_back();
        if (const std::optional<Vector2> point = EventCamera::PlaceOf(*area)) {
            return Place(*point);
        }
    }
    return SomewhereOnTheGround();
}

bool BackInTown() {
    return InTown() && EventCamera::Find("panel_ui_home/(Button)pause");
}

// What he does next: a few steps that belong together.
void Think(std::deque<std::string>& steps, bool wantsBack) {
    constexpr std::string_view Keys[] = {"Escape", "Escape", "J", "K", "L", "I", "Space", "1", "2", "W", "A", "S", "D"};
    constexpr std::string_view Sizes[] = {"1024x768", "1366x768", "1280x576", "640x360", "480x640"};
    if (AsksWhetherToQuit()) {
        steps = {"press Escape 0", "run 0.4"}; // he does not
        return;
    }
    const std::string place = Choose(wantsBack);
    const int whim = Below(100);
    if (whim < 60) {
        steps = {"tap " + place};
    } else if (whim < 66) {
        steps = {"tap " + place, "tap " + place, "tap " + Choose(wantsBack)};
    } else if (whim < 72) {
        steps = {Concat("drag ", place, " to ", Below(2) == 0 ? Choose(wantsBack) : SomewhereOnTheGround())};
    } else if (whim < 77) {
        steps = {"touch " + place, "run 1.2", "lift"};
    } else if (whim < 83) {
        steps = {"touch " + place, "finger " + Choose(wantsBack), "run 0.1", "finger " + Choose(wantsBack), "lift"};
    } else if (whim < 92) {
        steps = {Concat("press ", Pick(Keys), " 0.", Below(10))};
    } else if (whim < 95) {
        const std::string_view key = Pick(Keys);
        steps = {Concat("keydown ", key), "tap " + place, Concat("run ", Below(3)), Concat("keyup ", key)};
    } else if (whim < 97) {
        steps = {"touch " + place, "window left", "run 0.5", "window entered", "lift"};
    } else if (whim < 98) {
        steps = {"window minimised", "run 0.5", "window restored"};
    } else if (whim < 99) {
        steps = {Concat("resize ", Pick(Sizes))};
    } else {
        steps = {"tap " + place, "type 7x"};
    }
    constexpr std::string_view Pauses[] = {"0.4", "0.4", "0.4", "0.1", "0"};
    steps.push_back(Concat("run ", Pick(Pauses)));
}

bool Wander(const std::string& secondsAndPlayer) {
    constexpr double Patience = 300;
    static std::deque<std::string> steps;
    static std::function<bool()> step;
    static double end = 0, held = 0;
    const double now = Clock::RealTime();
    if (end == 0) {
        std::istringstream words(secondsAndPlayer);
        double seconds = 1;
        uint32_t player = 1;
        words >> seconds >> player;
        chance.seed(player);
        end = now + seconds;
        held = 0;
        steps.clear();
        step = nullptr;
    }
    held += now >= end && InTown() ? static_cast<double>(Clock::RealDelta()) : 0;
    if (held > Patience) {
        throw std::runtime_error("there is no way back");
    }
    if (!step) {
        if (steps.empty() && now >= end && BackInTown()) {
            end = 0;
            return true;
        }
        if (steps.empty()) {
            Think(steps, now >= end);
        }
        Log::Info("Wander: ", steps.front());
        step = Journey::Begin(steps.front());
        steps.pop_front();
    }
    if (step()) {
        step = nullptr;
    }
    return false;
}

bool SecondFinger(const std::string& place) {
    std::istringstream words(place);
    Vector2 point(0);
    words >> point.x >> point.y;
    Input::Pointer(1, true, point);
    Input::Pointer(1, false, point);
    return true;
}

[[maybe_unused]] const bool added = [] {
    Journey::AddStep("wander", Wander);
    Journey::AddStep("finger", SecondFinger);
    return true;
}();

} // namespace
