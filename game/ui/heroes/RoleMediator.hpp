// The hero's portrait in a corner of the fight and of the town: picture, level and experience, health and energy. A tap
// opens the hero's screen.
#pragma once

#include "game/ui/framework/widgets/Bound.hpp"
#include "game/ui/framework/widgets/CButton.hpp"
#include "game/ui/framework/widgets/CLabel.hpp"
#include "game/ui/framework/widgets/CProgressBar.hpp"
#include "game/ui/framework/widgets/CSprite.hpp"
#include "game/ui/framework/widgets/CUITexture.hpp"

namespace game {

class RoleMediator : public WidgetHolder {
public:
    // On the panel of a screen with the layout's "herostatus".
    RoleMediator(CPanel& panel, Handler<> onTap);

    void Show(); // picture, name and experience
    void SetHPValue(int64_t curHP, int64_t maxHP);
    void SetEnergyValue(int32_t curEnergy, int32_t maxEnergy);
    void UpdateExp();

private:
    Bound<CButton> btn_playerInfo{this, "(Button)playerinfo"};
    Bound<CProgressBar> hpProgessBar{this, "(ProgressBar)avatarblood"};
    Bound<CProgressBar> mpProgessBar{this, "(ProgressBar)avatarvigor"};
    Bound<CLabel> lab_avatarHp{this, "(Label)avatarhp"};
    Bound<CLabel> lab_avatarMp{this, "(Label)avatarmp"};
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CLabel> lab_name{this, "(Label)playername"};
    Bound<CUITexture> tex_icon{this, "(Texture)headicon"};
    Bound<CSprite> tex_exp{this, "(Sprite)exp"};
};

} // namespace game
