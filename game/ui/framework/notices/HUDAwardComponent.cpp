/*
 * Fills one award cell from an item id, a quality and a number. The id's range decides whether the
 * icon comes from the equipment or the item table, and the quality look is shown for equipment
 * alone.
 */
#include "game/ui/framework/notices/HUDAwardComponent.hpp"

#include "engine/base/Text.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/framework/UITool.hpp"

namespace game {

namespace {

// 30'000'000 to 39'999'999 give 3 here; 40'000'000 is already an item.
constexpr bool IsEquip(int32_t id) {
    return id / 10'000'000 == 3;
}
constexpr bool IsItem(int32_t id) {
    return id / 10'000'000 == 4;
}

std::string IconOf(int32_t itemID) {
    if (IsEquip(itemID)) {
        const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(itemID);
        const EquipModelContent* const model = row ? row->ModelLoader() : nullptr;
        return model ? model->Icon : std::string();
    }
    const ItemContent* const row = IsItem(itemID) ? HolderManager::m_ItemHolder.GetStaticInfo(itemID) : nullptr;
    return row ? row->m_icon : std::string();
}

} // namespace

void HUDAwardComponent::SetItemInfo(int32_t itemID, uint8_t quality, int64_t number) {
    // A gain of 3 reads "x3", while -3 keeps its sign and gets no "x".
    m_labItemText->SetText(number < 0 ? engine::ToText(number) : engine::Concat("x", number));
    if (IsEquip(itemID)) {
        UITool::ShowQuality(*m_spr_qualityFloor, *m_tex_qualityBg, quality);
    }
    if (m_tex_qualityBg) {
        m_tex_qualityBg->ElementObj()->Parent()->SetActive(IsEquip(itemID));
    }
    // Cleared first, so a cell used again does not keep the former picture when this id has no
    // icon.
    m_cuiTAwardIcon->ResetTexture();
    if (const std::string icon = IconOf(itemID); !icon.empty()) {
        UITool::LoadIconTexture(*m_cuiTAwardIcon, icon, eResType::ItemOrEquip, true);
    }
}

} // namespace game
