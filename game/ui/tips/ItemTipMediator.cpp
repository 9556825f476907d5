#include "game/ui/tips/ItemTipMediator.hpp"

#include "engine/input/Input.hpp"
#include "engine/render/Painter.hpp"
#include "game/core/Common.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/framework/widgets/CTouchable.hpp"

namespace game {

REGISTER_SCREEN(ItemTipMediator);
REGISTER_SCREEN(ItemTipsLeftMediator);
REGISTER_SCREEN(ItemTipsRightMediator);

namespace {

float PointerPart() { // of the screen's width
    return engine::Input::PointerPosition().x / static_cast<float>(std::max(engine::Painter::Width(), 1));
}

} // namespace

void ItemTipMediator::ShowWhileHeld(CTouchable& widget, const Item& item, bool ShowCompare) {
    widget.HoldForTip([item, ShowCompare] { GetInst().SetItemInfo(item, ShowCompare); }, [] { CloseAll(); });
}

void ItemTipMediator::SetItemInfo(const Item& item, bool ShowCompare) {
    if (!item) {
        return;
    }
    Open([this, item] { SetItemDetail(item, 0); });
    const EquipContent* const row = ShowCompare && IsEquipID(item->ItemID())
                                        ? HolderManager::m_EquipHolder.GetStaticInfo(item->ItemID())
                                        : nullptr;
    if (row) {
        CompareWithWorn(*row);
    }
}

void ItemTipMediator::CloseAll() {
    GetInst().Close();
    ItemTipsLeftMediator::GetInst().Close();
    ItemTipsRightMediator::GetInst().Close();
}

// --- what is worn ---

void WornItemTip::SetItemInfo(const Item& worn, int posIndex, const std::string& caption) {
    Open([=, this] {
        SetItemDetail(worn, posIndex);
        lab_hasEquip->SetText(caption);
    });
}

void ItemTipMediator::CompareWithWorn(const EquipContent& row) {
    static const std::map<int32_t, int32_t> places = {{eEquipType::Head, eEquipPos::Head},
                                                      {eEquipType::Foot, eEquipPos::Foot},
                                                      {eEquipType::Necklace, eEquipPos::Necklace},
                                                      {eEquipType::Hallows, eEquipPos::Hallows}};
    if (row.EquipType == eEquipType::Ring) {
        CompareWithRings();
        return;
    }
    const auto place = places.find(row.EquipType);
    const Item worn = place == places.end() ? Item() : ItemManager::GetInst().GetEquip(place->second);
    if (worn) {
        ItemTipsLeftMediator::GetInst().SetItemInfo(worn, PointerPart() <= 0.5f ? 1 : -1, Common::GetText(2000103));
    }
}

// One on each side of the tip, or both where there is room.
void ItemTipMediator::CompareWithRings() {
    const Item left = ItemManager::GetInst().GetEquip(eEquipPos::Ring1);
    const Item right = ItemManager::GetInst().GetEquip(eEquipPos::Ring2);
    const float part = PointerPart();
    int leftIndex = -1;
    int rightIndex = 1;
    if (part <= 1.0f / 3) {
        leftIndex = 1;
        rightIndex = left ? 2 : 1;
    } else if (part >= 2.0f / 3) {
        leftIndex = right ? -2 : -1;
        rightIndex = -1;
    }
    const auto caption = [](int32_t side) { return Common::GetText(2000103) + "(" + Common::GetText(side) + ")"; };
    if (left) {
        ItemTipsLeftMediator::GetInst().SetItemInfo(left, leftIndex, caption(2000104));
    }
    if (right) {
        ItemTipsRightMediator::GetInst().SetItemInfo(right, rightIndex, caption(2000105));
    }
}

} // namespace game
