/*
 * Opens the card of an item and, when comparing, the cards of what the hero wears in the same
 * place. SetItemInfo asks FindWorn for the worn pieces and their places, then hands all cards the
 * same first and last index, so that they are kept on the screen as one row. The three panels are
 * singletons and are closed together.
 */
#include "game/screens/tips/ItemTipMediator.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/input/Input.hpp"
#include "engine/render/Painter.hpp"
#include "game/core/Common.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/widgets/CTouchable.hpp"

namespace game {

REGISTER_SCREEN(ItemTipMediator);
REGISTER_SCREEN(ItemTipsLeftMediator);
REGISTER_SCREEN(ItemTipsRightMediator);

void ItemTipMediator::ShowWhileHeld(CTouchable& widget, const Item& item, bool ShowCompare) {
    widget.HoldForTip([item, ShowCompare] { GetInst().SetItemInfo(item, ShowCompare); }, [] { CloseAll(); });
}

void ItemTipMediator::ShowWhileHeld(CTouchable& widget, int32_t itemID, int32_t number) {
    const Item promised = engine::MakeShared<ItemData>();
    promised->ItemID = itemID;
    promised->Num = IsEquipID(itemID) ? 1 : number;
    promised->Quality = IsEquipID(itemID) ? engine::Saturate<uint8_t>(number) : uint8_t{0};
    ShowWhileHeld(widget, promised);
}

void ItemTipMediator::SetItemInfo(const Item& item, bool ShowCompare) {
    if (!item) {
        return;
    }
    const EquipContent* const row = ShowCompare ? EquipRow(item->ItemID()) : nullptr;
    const Worn worn = row ? FindWorn(*row) : Worn();
    const auto place = [&](int posIndex) {
        // The 0 stands for the item's own card: with worn cards at 1 and 2 the row runs from 0 to
        // 2, with -1 and 1 from -1 to 1.
        const auto [first, last] = std::minmax({0, worn.leftIndex, worn.rightIndex});
        return Place{posIndex, first, last};
    };
    const auto caption = [&](int32_t side) {
        const std::string text = Common::GetText(Texts::IsEquipped);
        return worn.isRing ? text + "(" + Common::GetText(side) + ")" : text;
    };
    Open([this, item, at = place(0)] { SetItemDetail(item, at); });
    if (worn.left) {
        ItemTipsLeftMediator::GetInst().SetItemInfo(worn.left, place(worn.leftIndex), caption(Texts::OnTheLeft));
    }
    if (worn.right) {
        ItemTipsRightMediator::GetInst().SetItemInfo(worn.right, place(worn.rightIndex), caption(Texts::OnTheRight));
    }
}

void ItemTipMediator::CloseAll() {
    GetInst().Close();
    ItemTipsLeftMediator::GetInst().Close();
    ItemTipsRightMediator::GetInst().Close();
}

// --- what is worn ---

void WornItemTip::SetItemInfo(const Item& worn, const Place& place, const std::string& caption) {
    Open([=, this] {
        SetItemDetail(worn, place);
        lab_hasEquip->SetText(caption);
    });
}

// Towards the middle of the screen. Of two rings one stands on each side, if there is room.
ItemTipMediator::Worn ItemTipMediator::FindWorn(const EquipContent& row) {
    static const std::map<int32_t, int32_t> places = {{eEquipType::Head, eEquipPos::Head},
                                                      {eEquipType::Foot, eEquipPos::Foot},
                                                      {eEquipType::Necklace, eEquipPos::Necklace},
                                                      {eEquipType::Hallows, eEquipPos::Hallows}};
    const ItemManager& items = ItemManager::GetInst();
    const float pointer =
        engine::Input::PointerPosition().x / static_cast<float>(std::max(engine::Painter::Width(), 1));
    if (row.EquipType != eEquipType::Ring) {
        const auto place = places.find(row.EquipType);
        const Item worn = place == places.end() ? Item() : items.GetEquip(place->second);
        return {.left = worn, .leftIndex = !worn ? 0 : pointer <= 0.5f ? 1 : -1};
    }
    Worn rings{.left = items.GetEquip(eEquipPos::Ring1), .right = items.GetEquip(eEquipPos::Ring2), .isRing = true};
    const bool both = rings.left && rings.right;
    const bool isLeft = pointer <= 1.0f / 3;
    const bool isRight = pointer >= 2.0f / 3;
    // With two rings and the pointer at 0.2 the cards go to 1 and 2, at 0.8 to -2 and -1, and in
    // the middle to -1 and 1. A single ring never goes further than one card away.
    if (rings.left) {
        rings.leftIndex = isLeft ? 1 : isRight && both ? -2 : -1;
    }
    if (rings.right) {
        rings.rightIndex = isRight ? -1 : isLeft && both ? 2 : 1;
    }
    return rings;
}

} // namespace game
