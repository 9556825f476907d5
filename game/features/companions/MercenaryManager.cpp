#include "game/features/companions/MercenaryManager.hpp"

namespace game {

MercenaryManager::Mercenary MercenaryManager::CreateMercenary(int32_t, int32_t, bool) const {
    return {};
}
bool MercenaryManager::EmployMercenary(const Mercenary&, bool) {
    return {};
}
bool MercenaryManager::SpecialMercenary(int32_t, const std::vector<int32_t>&) {
    return {};
}
bool MercenaryManager::FireMercenary(const Mercenary&) {
    return {};
}
MercenaryManager::Mercenary MercenaryManager::GetCurrFightMercenary() const {
    return {};
}
int32_t MercenaryManager::GetMaxExp(int32_t) {
    return {};
}
bool MercenaryManager::IsExpMax(const MercenaryData&) {
    return {};
}
int32_t MercenaryManager::GetShowLevel(const Mercenary&) {
    return {};
}
void MercenaryManager::AddMercenaryExp(const Mercenary&, int32_t) {}
int32_t MercenaryManager::GetMaxStar() const {
    return {};
}
int32_t MercenaryManager::GetEvolvePrice(const MercenaryData&) {
    return {};
}
int32_t MercenaryManager::EvolveMercenary(const Mercenary&) {
    return -1;
}
int32_t MercenaryManager::JoinMercenaryTrial(const Mercenary&) {
    return -1;
}
stCharacterCard MercenaryManager::GetCard(const Mercenary&, bool) const {
    return {};
}
int32_t MercenaryManager::RefreshSkill(const Mercenary&) {
    return -2;
}
const char* MercenaryManager::GetRateSprite(double, double) {
    return "c";
}

} // namespace game
