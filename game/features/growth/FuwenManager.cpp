#include "game/features/growth/FuwenManager.hpp"

namespace game {

int32_t FuwenManager::CheckFuwenEffect(int32_t /*type*/) const {
    return {};
}
int32_t FuwenManager::CheckActive(const std::vector<int32_t>& /*stones*/) const {
    return {};
}
bool FuwenManager::ActiveFuwen(int32_t /*fuwenID*/) {
    return {};
}
int32_t FuwenManager::GetClearCost(int32_t /*fuwenID*/) const {
    return {};
}
int32_t FuwenManager::ClearFuwen(int32_t /*fuwenID*/) {
    return {};
}
void FuwenManager::ForceActiveEquipFuwen() {}
int32_t FuwenManager::GetNextFuwen(uint8_t /*quality*/, int32_t /*currItemID*/) const {
    return {};
}
std::string FuwenManager::GetFuwenDescribe(int32_t /*fuwenID*/) const {
    return {};
}
bool FuwenManager::RefreshShop() {
    return {};
}

} // namespace game
