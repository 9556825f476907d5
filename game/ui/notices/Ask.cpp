/*
 * Puts a question with OK and cancel to the player and runs agreed on OK only; any other answer is
 * dropped silently.
 */
#include "game/ui/notices/Ask.hpp"

#include "game/ui/notices/PopFrameMediator.hpp"

namespace game {

void Ask(const std::string& question, std::function<void()> agreed) {
    const auto answered = [agreed = std::move(agreed)](PopFrameMediator::ClickType click) {
        if (click == PopFrameMediator::clickOk) {
            agreed();
        }
    };
    PopFrameMediator::GetInst().SetPopFrameText(PopFrameType::okCancelButton, question, answered);
}

} // namespace game
