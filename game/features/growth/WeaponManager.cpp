#include "game/features/growth/WeaponManager.hpp"

namespace game {

int32_t WeaponManager::GetCurrAttrID() const {
    return {};
}
int32_t WeaponManager::GetNextWeaponAttrID() const {
    return {};
}
uint8_t WeaponManager::GetNextQuality(uint8_t) {
    return {};
}
bool WeaponManager::AddWeaponExp(int32_t) {
    return {};
}
void WeaponManager::CheckChallengeSuccess(int32_t) {}
int32_t WeaponManager::IsCanEvolve() const {
    return -1;
}
int32_t WeaponManager::WeaponEvolve() {
    return -1;
}
void WeaponManager::ReplaceActiveSkill() {}

} // namespace game
