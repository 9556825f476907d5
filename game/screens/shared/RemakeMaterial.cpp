/*
 * Shows one material with the number owned against the number needed. The picture and tip are set
 * once in the constructor; the count is only as fresh as the last UpdateMaxNum, which has to be
 * called when the bag changes.
 */
#include "game/screens/shared/RemakeMaterial.hpp"

#include "engine/base/Text.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/UITool.hpp"

namespace game {

RemakeMaterial::RemakeMaterial(CPanel& panel, int32_t itemID, int32_t num)
    : WidgetHolder(panel), m_itemID(itemID), m_needNum(num) {
    UpdateMaxNum();
    const auto material = engine::MakeShared<ItemData>(); // only to be looked at
    material->ItemID = itemID;
    material->Num = 1;
    const std::string icon = UITool::IconOf(material->ItemID());
    // Without an icon the picture, quality and tip are left out, but the count already stands.
    if (!icon.empty()) {
        UITool::LoadIconTexture(*tex_item, icon, eResType::ItemOrEquip, true);
        UITool::ShowQuality(*spr_quality, *tex_qualityBg, ItemLook::Quality(*material));
        ItemTipMediator::ShowWhileHeld(*btn_tip, material);
    }
}

void RemakeMaterial::UpdateMaxNum() {
    m_maxNum = ItemManager::GetInst().GetItemNum(m_itemID);
    // Owning 3 of 5 reads "3/5".
    lab_num->SetText(GreenOrRed(IsEnough(), m_maxNum, "/", m_needNum));
}

} // namespace game
