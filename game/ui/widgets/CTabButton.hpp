// "(TabButton)": switches to a page.
#pragma once

#include "game/ui/widgets/CToggle.hpp"

namespace game {

class CTabButton final : public CToggle {
public:
    void SetClickDelegate(Handler<CTabButton&> clickDelegate = {}, uint32_t uisoundid = 0);
    void SetStateChange(Handler<CTabButton&, bool> stateChange);

    void SetEnable(bool enable) { // what it shows follows when it is back in use
        CToggle::SetEnable(enable);
        ToggleObj();
    }

    bool ToggleValue() const { return Value(); }
    void SetToggleValue(bool on) { SetValue(on); }
};

} // namespace game
