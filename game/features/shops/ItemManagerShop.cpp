// The shops with three offers each, and what things are worth.
#include "game/features/items/ItemManager.hpp"

namespace game {

void ItemManager::RefreshShop(bool /*automatic*/) {}
void ItemManager::RefreshSecretShop(bool /*resetTime*/) {}
void ItemManager::RefreshSponsorShop(bool /*resetTime*/) {}
ItemManager::Item ItemManager::RandomCreateItem(int32_t /*level*/) const {
    return {};
}
void ItemManager::BuyItem(int32_t /*pos*/) {}
void ItemManager::BuySecretItem(int32_t /*pos*/) {}
void ItemManager::BuySponsorItem(int32_t /*pos*/) {}
int32_t ItemManager::GetBaseBuyPrice(const Item& /*item*/) const {
    return {};
}
int32_t ItemManager::BuyPrice(const Item& /*item*/) const {
    return {};
}
int32_t ItemManager::GetRefreshGold() const {
    return {};
}
int32_t ItemManager::GetSecretPrice(const SecretShopContent* /*content*/) const {
    return {};
}
int32_t ItemManager::GetSponsorPrice(const SponsorShopContent* /*content*/) const {
    return {};
}
int32_t ItemManager::SellPrice(const Item& /*item*/) const {
    return {};
}
int64_t ItemManager::SellItem(const Item& /*item*/, bool /*bSave*/) {
    return {};
}

} // namespace game
