/*
 * Announces found items one at a time from a queue. AddItemList appends, and starts the chain only
 * if the strip is not open; each turn then shows the front entry, slides it in, lets it rest,
 * slides it out, removes it and calls PlayAnimationCurve again. An empty queue closes the strip.
 * Clear may empty the queue at any point, so the callbacks check it again before they use it.
 */
#include "game/screens/battle/BattleGetItemMediiator.hpp"

#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/TextColors.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

void BattleGetItemMediiator::AddItemList(int32_t itemID, uint8_t byQuality, int32_t num) {
    const ItemContent* const row = ItemRow(itemID);
    // Equipment has no row in this table and so passes the test; consumables are not announced.
    if (row && row->Sort == eItemType::ConsumeItem) {
        return;
    }
    getItemList.push_back({itemID, byQuality, num});
    // While the strip is open, the running chain reaches the new entry by itself; a second start
    // would disturb the slide.
    if (!IsOpen()) { // the end of a fight may have closed it halfway
        PlayAnimationCurve();
    }
}

void BattleGetItemMediiator::PlayAnimationCurve() {
    if (getItemList.empty()) {
        Close();
        return;
    }
    Open([this] {
        if (getItemList.empty()) {
            Close();
            return;
        }
        constexpr float Rest = 0.5f;
        const BattleGetItem item = getItemList.front();
        const ItemContent* const row = ItemRow(item.itemID);
        const EquipContent* const equip = EquipRow(item.itemID);
        // Looked up among items first, then equipment; an ID in neither gives text 0.
        const int32_t name = row ? row->Name : equip ? equip->Name : 0;
        pickText->SetText(engine::Concat(Common::GetText(Texts::YouGet), "  ",
                                         InQualityColor(Common::GetText(name), item.quality), "  X", item.num));
        Slide(Aside(), 0, 0, [this] {
            Slide(0, -Aside(), Rest, [this] { // also while a screen stops the fight
                // The entry stays in the queue until its strip has left, so a strip closed halfway
                // is shown again from the start.
                if (!getItemList.empty()) {
                    getItemList.pop_front();
                }
                PlayAnimationCurve();
            });
        });
    });
}

void BattleGetItemMediiator::Slide(float from, float to, float delay, Handler<> then) {
    UITweenControl<engine::TweenPosition>& move = Panel()->GetTweenPosition();
    move.Begin(Panelobj(), {from, 0, 0}, {to, 0, 0}, 0.5f, delay,
               to == 0 ? AnimationCurveTool::CurveBaseType::SubCurve : AnimationCurveTool::CurveBaseType::AddCurve);
    move.SetFinishDelegate(std::move(then));
}

float BattleGetItemMediiator::Aside() const {
    // Half the screen plus half the strip: at widths of 1280 and 400 the centre lies at 840, so
    // the strip's near edge just touches the screen's edge at 640.
    return (UIManager::GetInst().GetScreenSize().x + backgroundSprite->GetSpriteSize().x) / 2;
}

} // namespace game
