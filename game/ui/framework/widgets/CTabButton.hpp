// "(TabButton)": switches to a page.
#pragma once

#include "game/ui/framework/widgets/CToggle.hpp"

namespace game {

// A toggle with the interface of a tab: its value is the toggle's own, and both handlers receive
// the tab button itself, so one handler can serve several tabs.
class CTabButton final : public CToggle {
public:
    void SetClickDelegate(Handler<CTabButton&> clickDelegate = {}, uint32_t uisoundid = 0);
    void SetStateChange(Handler<CTabButton&, bool> stateChange);

    bool ToggleValue() const { return Value(); }
    void SetToggleValue(bool on) { SetValue(on); }
};

} // namespace game
