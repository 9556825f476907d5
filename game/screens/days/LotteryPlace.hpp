// One of the wheel's places: its prize, and a light for when the arrow points there.
#pragma once

#include "game/save/ItemData.hpp"
#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class LotteryPlace : public WidgetHolder {
public:
    LotteryPlace(CPanel& panel, int index); // of the wheel's layout, clockwise from the top

    void ShowPrize(const engine::Ref<ItemData>& prize); // an absent one has been won
    void Light(bool on);                                // ticks when that is news
    void Flash();                                       // for two seconds

private:
    Bound<CButton> lotterItemButton;
    Bound<CSprite> itemEffectBg;
    Bound<CLabel> itemNumLabel;
    Bound<CUITexture> itemTextureIcon;
};

} // namespace game
