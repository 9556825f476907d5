/*
 * Turns touch notices and the enabled state into what a button looks like, and scales a target
 * under a finger. The button's handlers work out a state and give it to SetState, which calls
 * ShowState only when it differs from the last one. ShowState then brings picture, colour, text
 * colour and face into line, and its flags keep a swap or step from being done twice. The scaling
 * part keeps its own normal scale and shares nothing with the button.
 */
#include "engine/ui/Button.hpp"

#include "engine/ui/Sprite.hpp"
#include "engine/ui/Touch.hpp"
#include "engine/ui/Tween.hpp"

namespace engine {

REGISTER_COMPONENT(Button);
REGISTER_COMPONENT(ButtonScale);

Widget* Button::Target() {
    if (!m_target) {
        m_target = GetObject().GetBelow<Widget>();
    }
    return m_target.Get();
}

// Colors() hands out pointers to const, so the cast is what lets its one table serve reading and
// writing.
void Button::SetStateColor(State state, Color color) {
    *const_cast<Color*>(Colors()[static_cast<size_t>(state)]) = color;
}

void Button::ShowState(bool atOnce) {
    Widget* const target = Target();
    if (!target) {
        return;
    }
    if (auto* const sprite = dynamic_cast<Sprite*>(target)) {
        // Same order as State and Colors(): the state is the index into both.
        constexpr const char* Endings[] = {"", "-hovered", "-pressed", "-disabled"};
        sprite->SetVariant(Endings[static_cast<size_t>(m_state)]);
    }
    // Compared with the colour given last, not with the one on show, so equal state colours start
    // no tween.
    if (const Color color = StateColor(m_state); color != m_given.value_or(m_normal)) {
        TweenColor::Begin(target->GetObject(), atOnce ? 0 : m_seconds, color);
        m_given = color;
    }
    Widget* const text = m_face ? m_face->Get<Widget>() : nullptr;
    // The two colours change places: with white text and grey in m_otherText, disabling shows grey
    // and keeps white for the way back.
    if (text && m_otherText.a > 0 && m_textOff != (m_state == State::Disabled)) {
        m_textOff = !m_textOff;
        const Color shown = text->GetColor();
        text->SetColor(m_otherText);
        m_otherText = shown;
    }
    if (m_face && m_sunk != (m_state == State::Pressed)) {
        m_sunk = !m_sunk;
        // A step rather than a fixed place: with a sink of 4 the face goes 4 down and later 4 up,
        // from wherever it is then.
        const Vector3 step(0, m_sunk ? -m_sink : m_sink, 0);
        m_face->GetTransform().SetLocalPosition(m_face->GetTransform().LocalPosition() + step);
    }
}

void Button::SetState(State state, bool atOnce) {
    if (state != m_state) {
        m_state = state;
        ShowState(atOnce);
    }
}

void Button::OnPress(bool down) {
    const Touch* const touch = Touch::Current();
    const bool over = touch && touch->hovered.Get() == &GetObject();
    SetState(down ? State::Pressed : over ? State::Hovered : State::Normal);
}

// A finger that leaves the button and comes back finds it pressed again.
void Button::OnHover(bool over) {
    const Touch* const touch = Touch::Current();
    const bool down = touch && touch->pressed.Get() == &GetObject();
    SetState(!over ? State::Normal : down ? State::Pressed : State::Hovered);
}

void Button::OnWake() {
    if (!Enabled()) {
        // The state starts as Normal, so a button that wakes disabled has to be told.
        SetState(State::Disabled, true);
    }
}

void Button::OnEnable() {
    SetState(State::Normal, true);
}

void Button::OnDisable() {
    // When it stops while still enabled itself, it rests as Normal, not as out of use.
    SetState(Enabled() ? State::Normal : State::Disabled, true);
}

void Button::Describe(Fields& fields) {
    fields.Add("target", &Button::m_target);
    fields.Add("face", &Button::m_face);
    fields.Add("sink", &Button::m_sink);
    fields.Add("disabled text", &Button::m_otherText);
    fields.Add("seconds", &Button::m_seconds);
    fields.Add("normal", &Button::m_normal);
    fields.Add("hovered", &Button::m_hovered);
    fields.Add("pressed", &Button::m_pressed);
    fields.Add("disabled", &Button::m_disabled);
}

// --- scale ---

void ButtonScale::ScaleTo(Vector3 factor) {
    // Zero means not taken yet. Scales are multiplied from this one, so they do not pile up: 2
    // pressed by 1.1 is 2.2 however often.
    if (m_normal == Vector3(0)) {
        m_normal = Target().GetTransform().LocalScale();
    }
    TweenScale::Begin(Target(), seconds, m_normal * factor);
}

void ButtonScale::OnPress(bool down) {
    m_down = down;
    const Touch* const touch = Touch::Current();
    const bool over = touch && touch->hovered.Get() == &GetObject();
    ScaleTo(down ? pressed : over ? hovered : Vector3(1));
}

void ButtonScale::OnHover(bool over) {
    // While pressed, the pressed scale stays even if the finger leaves; OnPress picks the next one
    // at release.
    if (!m_down) {
        ScaleTo(over ? hovered : Vector3(1));
    }
}

void ButtonScale::OnDisable() {
    if (m_normal != Vector3(0)) {
        // The tween goes first, or it could write over the scale restored below.
        if (auto* const running = Target().Get<TweenScale>()) {
            running->DestroyNow();
        }
        Target().GetTransform().SetLocalScale(m_normal);
        // The next touch takes the scale afresh, so a change made in between counts.
        m_normal = Vector3(0);
    }
}

void ButtonScale::Describe(Fields& fields) {
    fields.Add("target", &ButtonScale::target);
    fields.Add("hovered", &ButtonScale::hovered);
    fields.Add("pressed", &ButtonScale::pressed);
    fields.Add("seconds", &ButtonScale::seconds);
}

} // namespace engine
