#include "game/features/progress/MissionManager.hpp"

namespace game {

void MissionManager::UpdateMission(int32_t, int32_t) {}
bool MissionManager::IsMissionCompleted(int32_t) const {
    return {};
}
int32_t MissionManager::GetMissionExp(const MissionData&) const {
    return {};
}
int32_t MissionManager::GetMissionGold(const MissionData&) const {
    return {};
}
int32_t MissionManager::GetMissionLotteryMoney(const MissionData&) const {
    return {};
}
void MissionManager::RemoveMission(const engine::Ref<MissionData>&) {}
void MissionManager::RefreshMissionEveryday() {}
bool MissionManager::HasHighQualityMission() const {
    return {};
}

} // namespace game
