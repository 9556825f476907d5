// A cell with a reward: its icon in the frame of its quality, and how many there are. What a piece of equipment will be
// is still open.
#pragma once

#include "game/ui/widgets/Bound.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class ChallengeAward : public WidgetHolder {
public:
    static constexpr const char* Component = "(Button)component_award";

    // So many of an item, or a piece of equipment of that quality. Those of the tower (eBattleType) grow with its rune.
    ChallengeAward(CPanel& panel, int32_t itemID, int32_t arg, int32_t battleType, Handler<> onClick = {});

private:
    Bound<CUITexture> tex_icon{this, "(Texture)awardicon"};
    Bound<CLabel> lab_num{this, "(Label)awardnum"};
    Bound<CSprite> spr_quality{this, "(Sprite)awardbg"};
    Bound<CUITexture> tex_qualityBg{this, "(Texture)qualitybg"};
    Bound<CSprite> spr_question{this, "(Sprite)question"};
    Bound<CButton> btn_award{this, Component};
};

} // namespace game
