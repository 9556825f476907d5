/*
 * Holds an on/off state, fades between the looks for both, and makes the toggles of a group
 * exclude each other. SetValue decides whether a change is allowed; Switch carries it out, puts
 * the others off, then updates look, linked objects and listeners in that order. ToggleSlide only
 * previews a side through ShowAs while the finger moves and leaves the real change to a click at
 * the end.
 */
#include "engine/ui/Toggle.hpp"

#include "engine/scene/Object.hpp"
#include "engine/ui/FingerPoint.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "engine/ui/Touch.hpp"
#include "engine/ui/Tween.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(Toggle);
REGISTER_COMPONENT(ToggleSlide);
REGISTER_COMPONENT(ToggledObjects);

void Toggle::SetValue(bool on) {
    // In a group the last one on stays on unless none is allowed: with A on and B off, putting A
    // off does nothing, while putting B on reaches A through Switch, past this test.
    const bool mayGoOff = (m_group == 0 && m_groupInLayout == 0) || m_mayBeNone || !OthersOn().empty();
    if (on != Value() && (on || mayGoOff)) {
        Switch(on);
    }
}

// Before the start the value goes into m_startsOn, which OnStart takes over. It is written before
// the others go off, so their listeners already see this one on.
void Toggle::Switch(bool on) {
    (m_started ? m_value : m_startsOn) = on;
    if (on) {
        for (const Ref<Toggle>& other : OthersOn()) {
            // The list was made before any listener ran, and one may have changed or destroyed
            // this toggle since.
            if (other && other->Value()) {
                other->Switch(false);
            }
        }
        if (!Value()) {
            return; // somebody who was told has chosen again
        }
    }
    Show(on, m_fadeSeconds);
    if (const ToggledObjects* const objects = GetObject().Get<ToggledObjects>(); objects && Enabled()) {
        objects->Apply(on); // one out of use keeps what it shows; whoever is told finds them there
    }
    Tell(onChange);
}

bool Toggle::Excludes(const Toggle& other) const {
    if (m_group != 0 || other.m_group != 0) {
        // A shared group on either side decides alone: 2 against 0 is no match, even with equal
        // layout groups.
        return m_group == other.m_group;
    }
    return m_groupInLayout != 0 && m_groupInLayout == other.m_groupInLayout &&
           GetObject().GetAbove<RecordTransform>() == other.GetObject().GetAbove<RecordTransform>();
}

std::vector<Ref<Toggle>> Toggle::OthersOn() const {
    std::vector<Ref<Toggle>> others;
    for (Toggle* const other : AllRunning()) {
        if (other != this && other->Value() && Excludes(*other)) {
            others.emplace_back(other);
        }
    }
    return others;
}

void Toggle::ShowAs(bool on) {
    Show(on, m_fadeSeconds);
}

void Toggle::Show(bool on, float seconds) {
    const auto fade = [&](const Ref<Widget>& widget, float alpha) {
        if (widget) {
            TweenAlpha::Begin(widget->GetObject(), Running() ? seconds : 0, alpha);
        }
    };
    fade(m_onWidget, on ? 1.0f : 0.0f);
    fade(m_offWidget, on ? 0.0f : 1.0f);
}

void Toggle::OnClick() {
    SetValue(!Value());
}

void Toggle::OnStart() {
    m_value = m_startsOn;
    m_started = true;
    Show(m_value, 0);
}

void Toggle::OnEnable() {
    Listed::OnEnable();
    if (Value() && !OthersOn().empty()) {
        Switch(false); // another one was chosen while it was hidden
    }
}

void Toggle::Describe(Fields& fields) {
    fields.Add("on widget", &Toggle::m_onWidget);
    fields.Add("off widget", &Toggle::m_offWidget);
    fields.Add("group", &Toggle::m_groupInLayout);
    fields.Add("on", &Toggle::m_startsOn);
    fields.Add("may be none", &Toggle::m_mayBeNone);
    fields.Add("fade seconds", &Toggle::m_fadeSeconds);
}

// --- sliding ---

void ToggleSlide::OnPress(bool down) {
    const Toggle* const toggle = GetObject().Get<Toggle>();
    const Widget* const knob = toggle ? toggle->OnWidget() : nullptr;
    const std::optional<Vector2> finger = down && knob ? FingerOn(knob->GetTransform()) : std::nullopt;
    if (down) {
        // Only a finger that lands on the knob arms the slide; any other press clears m_side.
        // Letting go changes nothing here, because OnDragEnd still needs it.
        m_side = finger && knob->LocalRect().Contains(*finger) ? std::optional(toggle->Value()) : std::nullopt;
    }
}

void ToggleSlide::OnDrag(Vector2 /*pixels*/) {
    if (!m_side) {
        return;
    }
    Toggle& toggle = *GetObject().Get<Toggle>();
    const Rect rect = toggle.OnWidget()->LocalRect();
    const std::optional<Vector2> finger = FingerOn(toggle.OnWidget()->GetTransform());
    const bool right = finger && finger->x > rect.x + rect.width / 2;
    // Only a crossing of the middle changes the look, so the fade is not begun anew on each move.
    if (right != *m_side) {
        m_side = right;
        toggle.ShowAs(right);
    }
}

void ToggleSlide::OnDragEnd() {
    const Toggle& toggle = *GetObject().Get<Toggle>();
    // Pressed while on and let go at the left, the two differ and a click is sent; back on the old
    // side, or with the slide not armed, none is.
    if (std::exchange(m_side, {}).value_or(toggle.Value()) != toggle.Value()) {
        Touch::Click(GetObject());
    }
}

void ToggleSlide::OnDisable() {
    Toggle* const toggle = GetObject().Get<Toggle>();
    if (std::exchange(m_side, {}) && toggle) {
        toggle->ShowAs(toggle->Value());
    }
}

// --- linked objects ---

void ToggledObjects::Apply(bool on) const {
    const auto set = [](const std::vector<Ref<Object>>& objects, bool active) {
        // Works on a copy, as the list may change while SetActive runs.
        for (const Ref<Object>& object : std::vector(objects)) {
            if (object) {
                object->SetActive(active);
            }
        }
    };
    set(activate, on);
    set(deactivate, !on);
}

void ToggledObjects::OnStart() {
    if (const Toggle* const toggle = GetObject().Get<Toggle>()) {
        Apply(toggle->Value());
    }
}

void ToggledObjects::Describe(Fields& fields) {
    fields.Add("activate", &ToggledObjects::activate);
    fields.Add("deactivate", &ToggledObjects::deactivate);
}

} // namespace engine
