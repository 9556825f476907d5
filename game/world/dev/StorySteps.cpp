// What journeys can do in stories:
//
//   talk      taps through what is said, from line to line, until no story plays any more
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "game/world/stories/CStoryManage.hpp"

namespace game {

namespace {

bool Talk(const std::string& /*arguments*/) {
    if (!CStoryManage::GetInst().IsInStory()) {
        return true;
    }
    constexpr int64_t Pause = 10; // frames
    if (engine::Clock::Frame() % Pause == 0) {
        const engine::Vector2 somewhere(300, 300);
        engine::Input::Pointer(0, true, somewhere);
        engine::Input::Pointer(0, false, somewhere);
    }
    return false;
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("talk", Talk);
    return true;
}();

} // namespace

} // namespace game
