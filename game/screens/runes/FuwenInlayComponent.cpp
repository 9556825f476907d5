/*
 * Shows one place for a rune stone and lets each tap put in the stone that FuwenManager names as
 * the next after the present one. SetInfo stores the id and redraws name, icon and tip; onChange
 * then tells the owner, who can read ItemID().
 */
#include "game/screens/runes/FuwenInlayComponent.hpp"

#include "game/core/Common.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

// The type must be 1 to 3, as it picks the colour at its number less one: 2 gives green, and so
// the sprites green_fuwen and green_di.
FuwenInlayComponent::FuwenInlayComponent(CPanel& panel, int32_t fuwenType, const Handler<>& onChange)
    : WidgetHolder(panel), m_fuwenType(fuwenType) {
    constexpr const char* Colours[] = {"red", "green", "blue"};
    const std::string colour = Colours[fuwenType - 1];
    spr_quality->SetSprite(colour + "_fuwen");
    spr_fuwenBg->SetSprite(colour + "_di");
    btn_fuwen->SetClickDelegate([this, onChange] {
        SetInfo(FuwenManager::GetInst().GetNextFuwen(static_cast<uint8_t>(m_fuwenType), m_itemID));
        if (m_itemID == 0) {
            Refuse(Texts::NoStoneOfColour);
        }
        // Called after a refusal too: the place is empty then, and what the stones made before no
        // longer holds.
        onChange();
    });
    SetInfo(0);
}

void FuwenInlayComponent::SetInfo(int32_t itemID) {
    m_itemID = itemID;
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID);
    btn_fuwen->SetText(row ? Common::GetText(row->Name) : "");
    tex_fuwen->SetActive(row != nullptr);
    // The tip is reset first, so that an emptied place does not go on showing the last stone.
    ItemTipMediator::ShowWhileHeld(*btn_fuwen, {});
    if (row) {
        ItemTipMediator::ShowWhileHeld(*btn_fuwen, itemID, 1);
        UITool::LoadIconTexture(*tex_fuwen, row->m_icon, eResType::ItemOrEquip, true);
    }
}

} // namespace game
