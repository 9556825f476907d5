/*
 * Shows one prize on the wheel and the light behind it. Light switches the sprite on and off while
 * Flash animates its alpha, so a place can blink while the wheel keeps it lit.
 */
#include "game/screens/days/LotteryPlace.hpp"

#include "engine/base/Text.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/screens/tips/ItemTipMediator.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

using engine::Concat;

LotteryPlace::LotteryPlace(CPanel& panel, int index)
    : WidgetHolder(panel), lotterItemButton(this, Concat("(Button)", index, "lotteryItemInfo")),
      itemEffectBg(this, Concat("(Sprite)item_effect_bg", index)), itemNumLabel(this, Concat("(Label)item_num", index)),
      itemTextureIcon(this, Concat("(Texture)texture_icon_", index)) {}

void LotteryPlace::ShowPrize(const engine::Ref<ItemData>& prize) {
    // A missing prize and an item ID without a table row are treated alike: the button is hidden.
    const ItemContent* const row = prize ? HolderManager::m_ItemHolder.GetStaticInfo(prize->ItemID()) : nullptr;
    lotterItemButton->SetActive(row != nullptr);
    if (row) {
        UITool::LoadIconTexture(*itemTextureIcon, row->m_icon, eResType::ItemOrEquip);
        itemNumLabel->SetText(Concat("X ", prize->Num()));
        ItemTipMediator::ShowWhileHeld(*lotterItemButton, prize);
    }
}

void LotteryPlace::Light(bool on) {
    constexpr int32_t Tick = 1182; // AudioContent
    // The wheel calls this every frame, so the check limits the tick to real changes, going out as
    // well as lighting up.
    if (itemEffectBg->IsActive() != on) {
        CMusicManager::GetInst().CreateUISound(Tick);
        itemEffectBg->SetActive(on);
    }
}

void LotteryPlace::Flash() {
    constexpr int Times = 10; // there and back makes two
    constexpr float Seconds = 0.2f;
    engine::Curve blink;
    for (int i = 0; i <= Times; ++i) {
        // The keys stand 0.1 apart and alternate between 1 and 0; with eleven of them the last is
        // 1, so the light ends visible.
        blink.Add({static_cast<float>(i) / Times, i % 2 == 0 ? 1.0f : 0.0f});
    }
    using Tween = engine::Tween;
    itemEffectBg->GetTweenAlpha().Begin(itemEffectBg->ElementObj(), 0, 1, Times * Seconds, 0, {}, Tween::Easing::Linear,
                                        Tween::Style::Once, 0, blink);
}

} // namespace game
