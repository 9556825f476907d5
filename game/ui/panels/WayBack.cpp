#include "game/ui/panels/WayBack.hpp"

#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/core/GameState.hpp"

#include <array>

namespace game {

bool TapWayBack() {
    constexpr int NoFinger = 99;
    // By their order: a box within a screen closes before the screen is left. In a fight the pause is the way out.
    constexpr std::array Ways{
        "(Button)fanhui", "panel_ui_rule/(Button)ok",     "(Button)cancel", "(Button)close", "(Button)back",
        "(Button)exit",   "panel_ui_battle/(Button)pause"};
    for (const char* const way : Ways) {
        if (const auto place = engine::EventCamera::Find(way)) {
            engine::Input::Pointer(NoFinger, true, *place);
            engine::Input::Pointer(NoFinger, false, *place);
            return true;
        }
    }
    return false;
}

} // namespace game
