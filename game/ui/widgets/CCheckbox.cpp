/*
 * Passes the toggle component's events on to handlers that get the widget itself, and reads and
 * writes the toggle's settings. Events are bound through BindChange, BindClick and BindLongPress,
 * while settings go straight to MyCheckBox() and are dropped when it gives nothing. SetChoice is
 * built on SetStateChange, so its changes clear IsStartCheck too.
 */
#include "game/ui/widgets/CCheckbox.hpp"

#include "engine/ui/Label.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(Toggle, CCheckbox);

void CCheckbox::SetStateChange(Handler<CCheckbox&, bool> onStateChange, eToggleGroup group) {
    BindChange([this, handler = std::move(onStateChange)](bool state) {
        handler(*this, state);
        // Cleared after the handler, which therefore still reads true during its first call and
        // can tell that call from later ones.
        IsStartCheck = false;
    });
    engine::Toggle* const toggle = MyCheckBox();
    if (toggle && group != eToggleGroup::None) {
        toggle->SetGroup(static_cast<int>(group));
    }
}

void CCheckbox::SetChoice(eToggleGroup group, Handler<> chosen) {
    // Going off is dropped: when the choice moves from A to B, A stays silent and B calls
    // `chosen`.
    const auto hear = [chosen = std::move(chosen)](CCheckbox&, bool on) {
        if (on) {
            chosen();
        }
    };
    SetStateChange(hear, group);
    SetMayBeNone(false);
}

void CCheckbox::SetClickDelegate(Handler<CCheckbox&> clickDelegate, uint32_t uisoundid) {
    BindClick([this, handler = std::move(clickDelegate)] { handler(*this); }, uisoundid);
}

void CCheckbox::SetDurationPressDelegate(Handler<CCheckbox&, bool> durationPressDelegate) {
    BindLongPress([this, handler = std::move(durationPressDelegate)](bool pressed) { handler(*this, pressed); });
}

bool CCheckbox::StartState() const {
    const engine::Toggle* const toggle = MyCheckBox();
    return toggle && toggle->StartsOn();
}

void CCheckbox::SetStartState(bool on) {
    if (engine::Toggle* const toggle = MyCheckBox()) {
        toggle->SetStartsOn(on);
    }
}

void CCheckbox::SetMayBeNone(bool may) {
    if (engine::Toggle* const toggle = MyCheckBox()) {
        toggle->SetMayBeNone(may);
    }
}

int CCheckbox::Depth() const {
    const engine::Toggle* const toggle = MyCheckBox();
    return toggle && toggle->OnWidget() ? toggle->OnWidget()->Depth() : 0;
}

void CCheckbox::SetDepth(int depth) {
    const engine::Toggle* const toggle = MyCheckBox();
    if (toggle && toggle->OnWidget()) {
        // SetDepth(5) puts the picture at 6 and the text at 7. Depth() reads the picture, so it
        // then answers 6.
        toggle->OnWidget()->SetDepth(depth + 1);
    }
    if (engine::Label* const label = ElementObj() ? UITool::GetUILabel(*ElementObj()) : nullptr) {
        label->SetDepth(depth + 2);
    }
}

} // namespace game
