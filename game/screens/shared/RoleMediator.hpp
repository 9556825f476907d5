// The hero's portrait in a corner of the fight and of the town: picture, level and experience, health and energy. A tap
// opens the hero's screen; a red point says that he can learn a skill there, or wear something better.
#pragma once

#include "game/screens/shared/LifeBars.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class RoleMediator : public WidgetHolder, public LifeBars {
public:
    // On the panel of a screen with the layout's "herostatus".
    RoleMediator(CPanel& panel, Handler<> onTap);

    void Show(); // the hero as it is now
    void UpdateExp();

private:
    Bound<CButton> btn_playerInfo{this, "(Button)playerinfo"};
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CLabel> lab_name{this, "(Label)playername"};
    Bound<CUITexture> tex_icon{this, "(Texture)headicon"};
    Bound<CSprite> tex_exp{this, "(Sprite)exp"};
    Bound<CSprite> spr_new{this, "(Sprite)playerinfonew"};
};

} // namespace game
