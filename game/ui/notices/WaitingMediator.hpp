// "One moment…", while the shop answers. A tap closes it.
#pragma once

#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CButton.hpp"

namespace game {

class WaitingMediator : public BaseMediator, public SingletonObject<WaitingMediator> {
public:
    WaitingMediator() : BaseMediator("panel_ui_waiting") {}

    void ResetLabelLanguage() override;
    void AddEvent() override;

private:
    Bound<CButton> btn_close{this, "(Button)screenClick"};
};

} // namespace game
