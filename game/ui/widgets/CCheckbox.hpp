// "(Toggle)": a switch, or one of several choices.
#pragma once

#include "game/ui/widgets/CToggle.hpp"

namespace game {

class CCheckbox final : public CToggle {
public:
    // Hears of every change, also one made by code or by another of the group. None leaves the layout's group.
    void SetStateChange(Handler<CCheckbox&, bool> onStateChange, eToggleGroup group = eToggleGroup::None);
    // One of several, of which one is always on: hears when it is chosen.
    void SetChoice(eToggleGroup group, Handler<> chosen);
    // Taps only; the state has changed already. A sound of 0 is the usual one.
    void SetClickDelegate(Handler<CCheckbox&> clickDelegate = {}, uint32_t uisoundid = 0);
    void SetDurationPressDelegate(Handler<CCheckbox&, bool> durationPressDelegate);

    bool IsChecked() const { return Value(); }
    void SetIsChecked(bool checked) { SetValue(checked); }
    bool StartState() const; // its value when it first appears
    void SetStartState(bool on);
    void SetMayBeNone(bool may); // off: one of its group stays on, whatever is tapped

    int Depth() const;        // of the picture that is shown while on
    void SetDepth(int depth); // that picture lies 1 over it, the text 2

    bool IsStartCheck = true; // until the state handler has run once
};

} // namespace game
