/*
 * Answers from the table rows and the item itself how something is to be shown, keeping no state.
 * Equipment and other items have separate tables, so a missing row in one decides where to look
 * next.
 */
#include "game/screens/tips/ItemLook.hpp"

#include "engine/base/Text.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game::ItemLook {

// Equipment has no item row, so its own quality counts.
uint8_t Quality(const ItemData& item) {
    const ItemContent* const row = ItemRow(item.ItemID());
    return row ? row->Quality : item.Quality();
}

int32_t Name(const ItemData& item) {
    if (const EquipContent* const equip = EquipRow(item.ItemID())) {
        return equip->Name;
    }
    const ItemContent* const row = ItemRow(item.ItemID());
    // 0 when neither table knows the id.
    return row ? row->Name : 0;
}

std::string Level(const ItemData& equipment) {
    const int32_t level = equipment.EquipLevel();
    return level < ItemManager::BeyondLevels ? engine::Concat("Lv.", level) : "";
}

bool IsTooHigh(const ItemData& equipment) {
    const EquipContent* const row = EquipRow(equipment.ItemID());
    return row && Hero().Level() < row->UseLevel;
}

// An open hole with JewelID 0 shows the hole; with a known jewel, its picture. Without a hole, or
// with an unknown jewel id, both are hidden.
void ShowHole(const ItemData& item, CUITexture& jewel, CSprite& hole) {
    const bool isOpen = IsEquipID(item.ItemID()) && item.HasHole() != 0;
    const ItemContent* const inside = isOpen ? ItemRow(item.JewelID()) : nullptr;
    hole.SetActive(isOpen && item.JewelID() == 0);
    jewel.SetActive(inside != nullptr);
    if (inside) {
        UITool::LoadIconTexture(jewel, inside->m_icon, eResType::ItemOrEquip, true);
    }
}

} // namespace game::ItemLook
