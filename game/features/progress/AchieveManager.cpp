#include "game/features/progress/AchieveManager.hpp"

namespace game {

void AchieveManager::UpdateAchieve(int32_t, int32_t) {}
bool AchieveManager::IsAchieveCompleted(int32_t) const {
    return {};
}

} // namespace game
