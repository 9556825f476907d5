// One award.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

// Binds the four widgets of one award card by name in the panel it is given. It keeps nothing
// else, so HUDAwardMediator makes a temporary one just to fill a card.
class HUDAwardComponent : public WidgetHolder {
public:
    explicit HUDAwardComponent(CPanel& panel) : WidgetHolder(panel) {}
    void SetItemInfo(int32_t itemID, uint8_t quality, int64_t number);

private:
    Bound<CLabel> m_labItemText{this, "(Label)awardnumber"};
    Bound<CUITexture> m_cuiTAwardIcon{this, "(Texture)awardicon"};
    Bound<CUITexture> m_tex_qualityBg{this, "(Texture)qualitybg"};
    Bound<CSprite> m_spr_qualityFloor{this, "(Sprite)qualityfloor"};
};

} // namespace game
