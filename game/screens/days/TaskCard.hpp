// A card of a long list of things to do: what it is about, how far it is, and a button for the reward.
#pragma once

#include "game/ui/widgets/CBaseComponent.hpp"
#include "game/ui/widgets/CButton.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class TaskCard : public CBaseComponent {
protected:
    TaskCard(CPanel& panel, Handler<> claim);

    void ShowIcon(const std::string& icon); // of the row's column
    void ShowProgress(int32_t process, int32_t target, bool hasReward);

private:
    Bound<CUITexture> tex_icon{this, "(Texture)icon"};
    Bound<CLabel> lab_process{this, "(Label)process"};
    Bound<CButton> btn_getAward{this, "(Button)getaward"};
};

} // namespace game
