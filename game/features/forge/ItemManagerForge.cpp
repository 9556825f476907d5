// The smith.
#include "game/features/items/ItemManager.hpp"

namespace game {

int32_t ItemManager::GetHolePrice(const Item& /*equip*/) const {
    return {};
}
int32_t ItemManager::GetInlayPrice(const Item& /*equip*/) const {
    return {};
}
int32_t ItemManager::GetRemovePrice(const Item& /*equip*/) const {
    return {};
}
const XilianContent* ItemManager::GetXilianContent(const Item& /*equip*/) const {
    return {};
}
int32_t ItemManager::GetChongzhuPrice(const Item& /*equip*/) const {
    return {};
}
bool ItemManager::ChongzhuItem(const Item& /*equip*/, const Attr& /*attr*/) {
    return {};
}
int32_t ItemManager::GetFumoMaterial(int32_t /*equipID*/) const {
    return {};
}
int32_t ItemManager::GetFumoPrice() const {
    return {};
}
int32_t ItemManager::FumoEquip(const Item& /*equip*/) {
    return {};
}
bool ItemManager::SplitEquip(const Item& /*equip*/, bool /*save*/) {
    return {};
}
void ItemManager::MultiSplit(const Items& /*equips*/) {}
int32_t ItemManager::GetHechengPrice(const Item& /*jewel*/) const {
    return {};
}
int32_t ItemManager::GetHechengOdds(int32_t /*sum*/) const {
    return {};
}

} // namespace game
