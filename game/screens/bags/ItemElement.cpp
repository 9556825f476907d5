/*
 * Draws the cells of a bag and passes their taps on to the BaseBag that owns the choice.
 * ItemComponent turns its row number into places of a shared vector and hands each item, or an
 * empty Ref, to one of its four cells. SetItemElement then redraws the whole cell from the item
 * and asks the bag whether it is chosen. Refresh repeats this for the same row, so it also picks
 * up changes in the vector.
 */
#include "game/screens/bags/ItemElement.hpp"

#include "engine/base/Text.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/GameState.hpp"
#include "game/screens/bags/BaseBag.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

ItemElement::ItemElement(CPanel& row, BaseBag* bag, int number)
    : WidgetHolder(row), m_packMediator(*bag), m_number(std::to_string(number)) {
    // SetSeen uses m_item without a null check; SetItemElement turns the collider off on empty
    // cells, so taps belong to filled ones.
    itemCheckBox->SetClickDelegate([this] {
        SetSeen();
        m_packMediator.OnItemClick(Item(m_item));
    });
    itemCheckBox->HoldForTip(
        [this] {
            SetSeen();
            ItemTipMediator::GetInst().SetItemInfo(m_item, true);
        },
        [] { ItemTipMediator::CloseAll(); });
}

void ItemElement::SetItemElement(const Item& item) {
    // Compared before m_item is overwritten: when the cell gets another item its tick must jump to
    // the right state, while for the same item it fades.
    const bool isOther = item != m_item;
    m_item = item;
    // An empty icon name stands for an empty cell from here on. A null item, or one whose Num has
    // dropped to 0, ends up the same way, and the return below keeps the later lines from using
    // it.
    const std::string icon = item && item->Num() > 0 ? UITool::IconOf(item->ItemID()) : "";
    itemTexture->ShowGroup(!icon.empty());
    itemCheckBox->SetEnalbeCollider(!icon.empty());
    itemNew->SetActive(!icon.empty() && item->IsNew);
    SetChecked(!icon.empty() && m_packMediator.IsSelected(item), isOther);
    if (icon.empty()) {
        return;
    }
    UITool::ShowQuality(*itemquality, *itemqualitybg, ItemLook::Quality(*item));
    UITool::LoadIconTexture(*itemTexture, icon, eResType::ItemOrEquip, true);
    ItemLook::ShowHole(*item, *tex_jewel, *spr_hole);
    ShowNumber();
    spr_locked->SetActive(item->IsLocked() == 1);
    spr_selectLock->SetActive(m_packMediator.IsSelectLock(item));
    // The cooldown shows only in battle, even if CD is still above zero elsewhere.
    spr_cd->SetActive(item->CD > 0 && GetCurrentState() == eGameState::Battle);
    spr_cd->SetFillAmount(item->CD / DEFINE::ITEM_POTION_CD);
}

void ItemElement::ShowNumber() {
    const bool isEquip = IsEquipID(m_item->ItemID());
    // Equipment shows its level, red if it is too high for the hero; other things show their
    // count. IsTooHigh is asked for equipment alone.
    const bool isTooHigh = isEquip && ItemLook::IsTooHigh(*m_item);
    itemNumber->SetColor(isTooHigh ? engine::Color(1, 0.3f, 0.3f, 1) : engine::Color(1));
    itemNumber->SetText(isEquip ? ItemLook::Level(*m_item) : engine::ToText(m_item->Num()));
}

void ItemElement::SetChecked(bool checked, bool atOnce) {
    constexpr float Seconds = 0.12f;
    const float alpha = checked ? 1.0f : 0.0f;
    if (atOnce) {
        // A fade still running from the former item would go on changing the alpha set below.
        itemCheckMark->GetTweenAlpha().Stop(itemCheckMark->ElementObj());
        itemCheckMark->SetAlpha(alpha);
    } else if (checked != m_checked) {
        // Starts from the present alpha, so a choice undone halfway through the fade turns back
        // without a jump.
        itemCheckMark->GetTweenAlpha().Begin(itemCheckMark->ElementObj(), itemCheckMark->GetAlpha(), alpha, Seconds, 0,
                                             AnimationCurveTool::CurveBaseType::SubCurve);
    }
    m_checked = checked;
    itemCheckBox->SetIsChecked(checked); // a tap has switched it
}

void ItemElement::SetSeen() {
    // Cleared on the item itself, so the mark stays away when the cell is next filled.
    m_item->IsNew = false;
    itemNew->SetActive(false);
}

// --- a row ---

ItemComponent::ItemComponent(CPanel& panel, BaseBag* bag, const Places* places)
    : CBaseComponent(panel),
      m_places(*places), m_itemList{{panel, bag, 1}, {panel, bag, 2}, {panel, bag, 3}, {panel, bag, 4}} {}

void ItemComponent::InitData(int row) {
    m_row = row;
    for (int i = 0; i < Cells; ++i) {
        // Row 2, cell 1 is place 9. A last row that is only partly used gets empty Refs for the
        // places behind the end, which clears cells that held something before.
        const auto place = static_cast<size_t>(row * Cells + i);
        m_itemList[i].SetItemElement(place < m_places.size() ? m_places[place] : ItemElement::Item());
    }
}

} // namespace game
