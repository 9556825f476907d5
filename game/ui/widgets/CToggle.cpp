/*
 * Keeps a toggle and its linked objects in step. SetValue goes from the toggle to the objects,
 * ToggleObj(bool) from the objects to the toggle, and both leave the objects alone while the
 * toggle is disabled or missing. Clicks arrive through the ButtonEvent, changes of state through
 * the toggle's own onChange.
 */
#include "game/ui/widgets/CToggle.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/ui/Label.hpp"
#include "game/core/DEFINE.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/widgets/ButtonEvent.hpp"

namespace game {

// --- text ---

std::string CToggle::Text() const {
    const engine::Label* const label = ElementObj() ? UITool::GetUILabel(*ElementObj()) : nullptr;
    return label ? label->Text() : std::string();
}

void CToggle::SetText(const std::string& text) {
    if (engine::Label* const label = ElementObj() ? UITool::GetUILabel(*ElementObj()) : nullptr) {
        label->SetText(text);
    }
}

// --- value ---

bool CToggle::Value() const {
    const engine::Toggle* const toggle = MyCheckBox();
    return toggle && toggle->Value();
}

void CToggle::SetValue(bool value) {
    if (engine::Toggle* const toggle = MyCheckBox()) {
        toggle->SetValue(value);
        // A disabled toggle takes the value too, but its objects do not follow. They need another
        // ToggleObj() once it is enabled again.
        ToggleObj();
    }
}

void CToggle::ToggleObj() {
    const engine::ToggledObjects* const linked = MyToggleObj();
    if (linked && Enable()) {
        linked->Apply(Value());
    }
}

void CToggle::ToggleObj(bool bShow) {
    const engine::ToggledObjects* const linked = MyToggleObj();
    if (linked && Enable()) {
        for (const engine::Ref<engine::Object>& object : linked->activate) {
            if (object) {
                object->SetActive(bShow);
            }
        }
        // The length of the list decides, not what was shown: a list with nothing but null entries
        // still switches the toggle. MyCheckBox() needs no check here, since Enable() is true only
        // with a toggle.
        if (!linked->activate.empty()) {
            MyCheckBox()->SetValue(bShow);
        }
    }
}

bool CToggle::Enable() const {
    const engine::Toggle* const toggle = MyCheckBox();
    return toggle && toggle->Enabled();
}

void CToggle::SetEnable(bool enable) {
    if (engine::Toggle* const toggle = MyCheckBox()) {
        toggle->SetEnabled(enable);
    }
}

bool CToggle::EnalbeCollider() const {
    const auto* const area = ElementObj() ? ElementObj()->Get<engine::BoxCollider>() : nullptr;
    return area && area->Enabled();
}

// --- handlers ---

void CToggle::BindClick(Handler<> click, uint32_t uisoundid) {
    if (ButtonEvent* const event = Event()) {
        event->ClickCallback = std::move(click);
        // An id of 0 stands for the usual check box sound, not for silence.
        event->m_audioSoundId = uisoundid != 0 ? uisoundid : DEFINE::UI_CHECKBOX_SOUNDID;
    }
}

void CToggle::BindChange(Handler<bool> change) {
    if (engine::Toggle* const toggle = MyCheckBox()) {
        // The value is read when the change is reported, not when the handler is bound.
        toggle->onChange.Add(*this, "", [this, change = std::move(change)] { change(Value()); });
    }
}

} // namespace game
