/*
 * Fills one award card from an item's ID, quality and amount: a text, an icon and, for equipment
 * only, a ground that shows the quality.
 */
#include "game/ui/notices/HUDAwardComponent.hpp"

#include "engine/base/Text.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/UITool.hpp"

namespace game {

void HUDAwardComponent::SetItemInfo(int32_t itemID, uint8_t quality, int64_t number) {
    // A gain of 5 reads "x5", while a loss keeps its own sign and reads "-5".
    m_labItemText->SetText(number < 0 ? engine::ToText(number) : engine::Concat("x", number));
    if (IsEquipID(itemID)) {
        UITool::ShowQuality(*m_spr_qualityFloor, *m_tex_qualityBg, quality);
    }
    m_tex_qualityBg->ShowGroup(IsEquipID(itemID));
    m_cuiTAwardIcon->ResetTexture();
    if (const std::string icon = UITool::IconOf(itemID); !icon.empty()) {
        UITool::LoadIconTexture(*m_cuiTAwardIcon, icon, eResType::ItemOrEquip, true);
    }
}

} // namespace game
