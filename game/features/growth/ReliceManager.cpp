#include "game/features/growth/ReliceManager.hpp"

namespace game {

const ReliceContent* ReliceManager::GetRelice() const {
    return {};
}
void ReliceManager::SetRelice(int32_t) {}
ReliceManager::Hole ReliceManager::GetHole(EnumGemHoleType) const {
    return {};
}
ReliceManager::Hole ReliceManager::RequestUpRelice(EnumGemHoleType, const std::vector<stGemConsumeInfo>&) {
    return {};
}
bool ReliceManager::IsAllFull() const {
    return {};
}
int32_t ReliceManager::GetExtraArg(int32_t) const {
    return {};
}

} // namespace game
