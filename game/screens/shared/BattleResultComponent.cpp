/*
 * Fills a reward card from a single item. The constructor sets what stays the same for the card,
 * while InitBattleResult replaces everything that depends on the item, so one card can take
 * another item later.
 */
#include "game/screens/shared/BattleResultComponent.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/ScrollView.hpp"
#include "game/core/Common.hpp"
#include "game/screens/tips/ItemLook.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/ui/UITool.hpp"

namespace game {

BattleResultComponent::BattleResultComponent(CPanel& panel) : WidgetHolder(panel), m_panel(panel) {
    constexpr float IconScale = 0.54f;
    mIcon->SetLocalScale(engine::Vector3(IconScale));
    // The button may have no element; then the icon is still scaled and only the drag scrolling is
    // left out.
    if (engine::Object* const touched = mItemClick->ElementObj()) {
        touched->GetOrAdd<engine::DragScroll>();
    }
}

void BattleResultComponent::InitBattleResult(const engine::Ref<ItemData>& item, Handler<> click) {
    mItemName->SetText(Common::GetText(ItemLook::Name(*item)));
    // A count of 0 or less clears the label; 3 reads "X3".
    mItemCount->SetText(item->Num() > 0 ? engine::Concat("X", item->Num()) : "");
    UITool::ShowQuality(*mFrame, *mBackGround, ItemLook::Quality(*item), UITool::QualityFrame::Card);
    UITool::LoadIconTexture(*mIcon, UITool::IconOf(item->ItemID()), eResType::ItemOrEquip, true);
    mItemClick->SetClickDelegate(std::move(click), 0, false, false);
    ItemTipMediator::ShowWhileHeld(*mItemClick, item);
}

} // namespace game
