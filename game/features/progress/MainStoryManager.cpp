#include "game/features/progress/MainStoryManager.hpp"

namespace game {

bool MainStoryManager::CheckMainStory(int32_t, std::function<void()>) {
    return {};
}
bool MainStoryManager::CheckStory(int32_t, int32_t, std::function<void()>) {
    return {};
}

} // namespace game
