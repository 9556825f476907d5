// The rows of what a hero can carry, by its id.
#pragma once

#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

inline const ItemContent* ItemRow(int32_t id) { // nullptr for equipment
    return IsItemID(id) ? HolderManager::m_ItemHolder.GetStaticInfo(id) : nullptr;
}

inline const EquipContent* EquipRow(int32_t id) { // nullptr for items
    return IsEquipID(id) ? HolderManager::m_EquipHolder.GetStaticInfo(id) : nullptr;
}

} // namespace game
