// Wearing equipment.
#include "game/features/items/ItemManager.hpp"

namespace game {

ItemManager::Item ItemManager::GetEquip(int32_t /*equipPos*/) const {
    return {};
}
bool ItemManager::DoEquip(const Item& /*item*/, int32_t /*equipPos*/) {
    return {};
}
bool ItemManager::UnEquip(const Item& /*item*/) {
    return {};
}
std::map<int32_t, double> ItemManager::GetEquipAttrValue() const {
    return {};
}
int32_t ItemManager::EquipSpecialAddLevel() const {
    return {};
}
int32_t ItemManager::EquipSpecialAddDrop() const {
    return {};
}
std::vector<int32_t> ItemManager::EquipSpecialSkillList() const {
    return {};
}
std::vector<const EquipSpecialContent*> ItemManager::GetSuitSpecials() const {
    return {};
}
int32_t ItemManager::EquipSpecialReplaceSkill(int32_t /*skillUpID*/) const {
    return {};
}
void ItemManager::ReplaceEquipSpecial(const ItemData& /*equip*/) {}
void ItemManager::RevertEquipSpecial(const ItemData& /*equip*/) {}

} // namespace game
