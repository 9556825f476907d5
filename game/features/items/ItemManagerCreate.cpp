// Making equipment.
#include "game/features/items/ItemManager.hpp"

namespace game {

ItemManager::Item ItemManager::CreateEquip(uint8_t /*quality*/, int32_t /*equipID*/, int32_t /*nLevel*/,
                                           const EquipWishes& /*wishes*/) const {
    return {};
}
ItemManager::Item ItemManager::CreateEquip(int32_t /*equipType*/, uint8_t /*quality*/, int32_t /*nLevel*/,
                                           eDropBattleType::Value /*battleType*/) const {
    return {};
}
ItemManager::Item ItemManager::CreateEquipExtra(int32_t /*nLevel*/, int32_t /*extraLuck*/, int32_t /*extraQuality*/,
                                                eDropBattleType::Value /*dropType*/) const {
    return {};
}
ItemManager::Item ItemManager::CreateDestinyEquip(int32_t /*nLevel*/) const {
    return {};
}
ItemManager::Item ItemManager::CreateSpecifiedEquip(int32_t /*equipID*/, uint8_t /*quality*/, int32_t /*level*/,
                                                    int32_t /*extraSkill*/,
                                                    const std::vector<uint8_t>& /*attrTypes*/) const {
    return {};
}
ItemManager::Item ItemManager::MapDropEquip(int32_t /*equipID*/, uint8_t /*quality*/) const {
    return {};
}
ItemManager::AttrRange ItemManager::GetAttrRange(uint8_t /*quality*/, int32_t /*attribute*/, int32_t /*nLevel*/,
                                                 bool /*getMaxAttr*/) const {
    return {};
}
float ItemManager::GetRandomAttr(ItemAttr& /*attr*/, int32_t /*nLevel*/, uint8_t /*quality*/, uint8_t /*equipType*/,
                                 bool /*allowPhyle*/, bool /*isMaxAttr*/) const {
    return {};
}
float ItemManager::GetSpecifiedAttr(ItemAttr& /*attr*/, int32_t /*nLevel*/, uint8_t /*quality*/, int32_t /*attribute*/,
                                    bool /*isMaxAttr*/) const {
    return {};
}

} // namespace game
