/*
 * Draws one place for equipment and lets a double tap empty it. Refresh fetches the worn piece and
 * passes it to SetEquipInfo, which either draws the piece or leaves the rest to ShowEmpty. The
 * "better" mark and the glow are separate: after a change CheckBetter has to be called again, and
 * CreateParticle belongs after SetEquipInfo, which releases the glow.
 */
#include "game/screens/shared/EquipComponent.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/Touch.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/CUIEffectLoading.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

namespace {

constexpr const char* Atlas = "atlas_ui_singlegame";

struct EmptyPlace {
    const char* picture;
    float alpha;
};

EmptyPlace EmptyPlaceOf(int32_t equipPos) {
    switch (equipPos) {
    case eEquipPos::Head:
        return {"floor_noitem_helm", 1};
    case eEquipPos::Necklace:
        return {"floor_noitem_necklace", 1};
    case eEquipPos::Foot:
        return {"floor_noitem_shoe", 1};
    case eEquipPos::Hallows:
        return {"stamp_daofeng", 0.5f};
    // Every position not listed gets the ring, including the 0 of a card.
    default:
        return {"floor_noitem_ring", 1};
    }
}

} // namespace

EquipComponent::EquipComponent(CPanel& panel, int32_t equipPos) : WidgetHolder(panel), m_equipPos(equipPos) {
    btn_equip->SetClickDelegate(
        [this] {
            // With no piece there the tap isn't even tested.
            if (m_itemData && engine::Touch::Again()) {
                // A copy of the handle goes in, so replacing m_itemData during the call doesn't
                // change what UnEquip was given.
                ItemManager::GetInst().UnEquip(Item(m_itemData));
            }
        },
        0, false, false);
}

void EquipComponent::Refresh() {
    SetEquipInfo(ItemManager::GetInst().GetEquip(m_equipPos));
}

bool EquipComponent::CheckBetter() {
    const auto better = ItemManager::GetInst().GetBetter(m_equipPos);
    spr_better->SetActive(bool(better));
    return bool(better);
}

void EquipComponent::SetEquipInfo(const Item& item) {
    m_itemData = item;
    btn_equip->ReleaceParticle();
    // Stands before the early return, so an absent item is handed over as well.
    ItemTipMediator::ShowWhileHeld(*btn_equip, item, false);
    // An item without an icon is drawn as an empty place too, but it stays in m_itemData.
    const std::string icon = item ? UITool::IconOf(item->ItemID()) : "";
    tex_icon->SetActive(!icon.empty());
    tex_quality_bg->SetActive(!icon.empty());
    spr_defaultBg->SetActive(icon.empty());
    if (icon.empty()) {
        ShowEmpty();
        return;
    }
    UITool::ShowQuality(*spr_quality, *tex_quality_bg, ItemLook::Quality(*item));
    UITool::LoadIconTexture(*tex_icon, icon, eResType::ItemOrEquip, true);
    ItemLook::ShowHole(*item, *tex_jewel, *spr_hole);
    // Equipment shows its level, anything else how many there are.
    lab_equipLevel->SetText(IsEquipID(item->ItemID()) ? ItemLook::Level(*item) : engine::ToText(item->Num()));
}

// Resets what an earlier piece may have left in the frame, level, jewel and hole, because the same
// component is filled again and again.
void EquipComponent::ShowEmpty() {
    const EmptyPlace place = EmptyPlaceOf(m_equipPos);
    UITool::ShowQuality(*spr_quality, *tex_quality_bg, eItemQuality::Normal);
    UITool::LoadSprite(*spr_defaultBg, Atlas, place.picture);
    spr_defaultBg->SetAlpha(place.alpha);
    lab_equipLevel->SetText("");
    tex_jewel->SetActive(false);
    spr_hole->SetActive(false);
}

void EquipComponent::CreateParticle() {
    constexpr uint32_t Glow = 10002703;
    constexpr float Scale = 1.3f;
    // Releasing first keeps repeated calls from piling up glows.
    btn_equip->ReleaceParticle();
    btn_equip->CreateParticle(
        Glow, [](CUIEffectLoading& glow) { glow.EffectObj()->GetTransform().SetLocalScale(engine::Vector3(Scale)); });
}

// Fades the button's element from 1 to 0 once the delay has passed. Nothing in this class brings
// it back to 1.
void EquipComponent::FadeOut(float delay, float seconds) {
    btn_equip->GetTweenAlpha().Begin(btn_equip->ElementObj(), 1, 0, seconds, delay);
}

} // namespace game
