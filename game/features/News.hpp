// What the managers tell every open screen (UIManager::Tell), and the arguments that come with it.
#pragma once

namespace game::News {

constexpr const char* DoEquip = "DoEquip"; // the piece put on, and the one that went back to the bag, if any
constexpr const char* UnEquip = "UnEquip"; // the piece, and where it was worn (eEquipPos)
constexpr const char* UpdateUseItem = "UpdateUseItem"; // the hero has more or fewer potions

} // namespace game::News
