#include "game/features/growth/TarotManager.hpp"

namespace game {

void TarotManager::CreateTarot() {}
double TarotManager::GetTarotAttr(double /*baseAttr*/, int32_t /*type*/, bool /*bValue*/) const {
    return {};
}
int64_t TarotManager::CorrectPrice(int64_t price, int32_t /*type*/) const {
    return price;
}
bool TarotManager::IsAnyOpen() const {
    return {};
}

} // namespace game
