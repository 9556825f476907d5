// Mercenaries for gold.
#include "game/features/companions/MercenaryManager.hpp"

namespace game {

bool MercenaryManager::RefreshMercenary(bool) {
    return {};
}
int32_t MercenaryManager::GetRefreshGold() const {
    return {};
}
int32_t MercenaryManager::GetEmployPrice(const Mercenary&) const {
    return {};
}

} // namespace game
