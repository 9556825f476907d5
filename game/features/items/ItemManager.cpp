// The bag.
#include "game/features/items/ItemManager.hpp"

namespace game {

ItemManager::Item ItemManager::AddItem(int32_t /*itemID*/, int32_t /*num*/, const std::string& /*gameDataStr*/) {
    return {};
}
ItemManager::Item ItemManager::AddItem(const Item& /*item*/) {
    return {};
}
void ItemManager::AddEquip(const Item& /*equip*/) {}
bool ItemManager::CostItem(int32_t /*itemID*/, int32_t /*num*/, bool /*bSave*/) {
    return {};
}
void ItemManager::CostItem(const Item& /*item*/, int32_t /*num*/) {}
bool ItemManager::PayItem(int32_t /*itemID*/, int32_t /*num*/) {
    return {};
}
bool ItemManager::PayItems(const IntListList& /*costs*/) {
    return {};
}
void ItemManager::RemoveItem(const Item& /*item*/, bool /*bSave*/, bool /*deleteKey*/) {}
int32_t ItemManager::GetItemNum(int32_t /*itemID*/) const {
    return {};
}
ItemManager::Item ItemManager::FindItem(int32_t /*itemID*/, const Items& /*exceptList*/) const {
    return {};
}
ItemManager::Items ItemManager::GetShowItemList() const {
    return {};
}
int32_t ItemManager::GetMaxBagNum() const {
    return {};
}
bool ItemManager::IsBagFull(int32_t /*itemID*/) const {
    return {};
}

} // namespace game
