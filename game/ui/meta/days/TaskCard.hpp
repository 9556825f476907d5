// A card of a long list of things to do: how far it is, and a button for the reward.
#pragma once

#include "game/ui/framework/widgets/CBaseComponent.hpp"
#include "game/ui/framework/widgets/CButton.hpp"
#include "game/ui/framework/widgets/CLabel.hpp"

namespace game {

class TaskCard : public CBaseComponent {
protected:
    TaskCard(CPanel& panel, Handler<> claim);

    void ShowProgress(int32_t process, int32_t target, bool hasReward);

private:
    Bound<CLabel> lab_process{this, "(Label)process"};
    Bound<CButton> btn_getAward{this, "(Button)getaward"};
};

} // namespace game
