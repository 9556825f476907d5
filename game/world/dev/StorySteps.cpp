// What journeys can do in stories:
//
//   cutscene 1014 begins one (SceneStoryContent) where the hero is, in the town or in a battle
//   talk      taps through what is said, from line to line, until no story plays any more
#include "engine/app/Journey.hpp"
#include "engine/base/Clock.hpp"
#include "engine/input/Input.hpp"
#include "game/core/GameState.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CPlayer.hpp"

#include <stdexcept>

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

bool Begin(const std::string& id) {
    const auto over = [] {
        if (GetCurrentState() == eGameState::Home) {
            CPlayer::StoryOver();
        }
    };
    if (!CStoryManage::GetInst().SetInitStoryEffect(engine::ParseInt32(id).value_or(0), over)) {
        throw std::runtime_error("no story begins so, or another one plays");
    }
    return true;
}

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("cutscene", Begin);
    engine::Journey::AddStep("talk", Talk);
    return true;
}();

} // namespace

} // namespace game
