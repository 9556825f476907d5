// A question that matters only when the player agrees; PopFrameMediator also tells what else he answered.
#pragma once

#include <functional>
#include <string>

namespace game {

void Ask(const std::string& question, std::function<void()> agreed);

} // namespace game
