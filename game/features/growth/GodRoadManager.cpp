#include "game/features/growth/GodRoadManager.hpp"

namespace game {

bool GodRoadManager::IsRoadActive(int32_t) const {
    return {};
}
bool GodRoadManager::IsRoadConditionCan(int32_t) const {
    return {};
}
int32_t GodRoadManager::LearnNewRoad(int32_t) {
    return -1;
}
int32_t GodRoadManager::ForgetRoad(int32_t) {
    return -1;
}
int32_t GodRoadManager::ForgetCost(const GodRoadContent&) {
    return {};
}
int32_t GodRoadManager::GetExtraArg(int32_t) const {
    return {};
}

} // namespace game
