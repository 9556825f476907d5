/*
 * Turns typed characters, keys and finger touches into edits of one line of text and shows the
 * part of it that fits the label. Edits run through Put, which asks Checked about each letter and
 * hands over to TextChanged; that renews the UTF-8 value, redraws and tells listeners. Caret moves
 * run through MoveCaret. Both paths end in Show, which builds the extra parts on first use and
 * picks the visible window. Places count letters while the label counts bytes, so positions are
 * converted between them.
 */
#include "engine/ui/TextInput.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Text.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Template.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/FingerPoint.hpp"
#include "engine/ui/Sprite.hpp"

#include <algorithm>
#include <cmath>

namespace engine {

REGISTER_COMPONENT(TextInput);

namespace {

std::u32string Letters(std::string_view text) {
    std::u32string letters;
    for (size_t position = 0; position < text.size();) {
        letters += NextCharacter(text, position);
    }
    return letters;
}

std::string Utf8(std::u32string_view letters) {
    std::string text;
    for (const char32_t letter : letters) {
        AppendCharacter(text, letter);
    }
    return text;
}

bool IsDigit(char32_t letter) {
    return letter >= '0' && letter <= '9';
}
bool IsLatin(char32_t letter) {
    return (letter | 0x20) >= 'a' && (letter | 0x20) <= 'z';
}

bool ControlIsDown() {
    return Input::KeyIsDown("Left Ctrl") || Input::KeyIsDown("Right Ctrl");
}
bool ShiftIsDown() {
    return Input::KeyIsDown("Left Shift") || Input::KeyIsDown("Right Shift");
}

} // namespace

// --- the text and its rules ---

void TextInput::SetValue(const std::string& value) {
    // m_value keeps the old value until TextChanged compares, so setting the same one again tells
    // nobody. With Integer and at most 3 letters, "12a45" becomes "124": the a is refused and the
    // 5 finds no room.
    m_text.clear();
    m_place = m_anchor = 0;
    Put(Letters(value));
}

char32_t TextInput::Checked(char32_t typed) const {
    if (typed < ' ' || typed == 0x7F) {
        return 0;
    }
    if (m_validator) {
        return m_validator(Utf8(m_text), m_place, typed);
    }
    const char32_t before = m_place > 0 ? m_text[m_place - 1] : ' ';
    const bool wordStarts = before == ' ' || before == '\'';
    switch (m_validation) {
    case Validation::Integer:
    case Validation::Float:
        if (typed == '-') {
            return m_place == 0 && !m_text.starts_with(U'-') ? typed : 0;
        }
        if (typed == '.' && m_validation == Validation::Float) {
            return m_text.find(U'.') == m_text.npos ? typed : 0;
        }
        return IsDigit(typed) ? typed : 0;
    case Validation::Alphanumeric:
        return IsDigit(typed) || IsLatin(typed) ? typed : 0;
    case Validation::Username:
        return IsDigit(typed) ? typed : IsLatin(typed) ? typed | 0x20 : 0;
    case Validation::Name: // "Anna de'Medici" becomes "Anna De'Medici"; other scripts have no case
        if (IsLatin(typed)) {
            return wordStarts ? typed & ~char32_t(0x20) : typed | 0x20;
        }
        return typed >= 0x80 || ((typed == ' ' || typed == '\'') && !wordStarts) ? typed : 0;
    default:
        return typed;
    }
}

// Replaces the chosen range and leaves the caret behind what went in. An empty `typed` just
// erases, which is how deleting and cutting work. The chosen letters go first, so they make room
// under the limit.
void TextInput::Put(std::u32string_view typed) {
    const size_t first = std::min(m_place, m_anchor);
    m_text.erase(first, std::max(m_place, m_anchor) - first);
    m_place = first;
    for (const char32_t letter : typed) {
        // Asked anew for each letter, as the text and m_place grow inside the loop and Checked
        // looks at both.
        const bool full = m_maxChars > 0 && m_text.size() >= static_cast<size_t>(m_maxChars);
        if (const char32_t checked = full ? 0 : Checked(letter)) {
            m_text.insert(m_place++, 1, checked);
        }
    }
    m_anchor = m_place;
    TextChanged();
}

void TextInput::TextChanged() {
    std::string value = Utf8(m_text);
    const bool changed = value != m_value;
    m_value = std::move(value);
    // Runs even when the value is the same, because the caret may have moved. Listeners come last
    // and find everything up to date.
    Show();
    if (changed) {
        Tell(onChange);
    }
}

void TextInput::SetPassword(bool password) {
    m_password = password;
    Show();
}

// --- typing ---

void TextInput::SetSelected(bool selected) {
    if (selected != m_selected) {
        EventCamera::Select(selected ? &GetObject() : nullptr);
    }
}

void TextInput::OnSelect(bool selected) {
    if (selected && !onClick.Empty()) {
        Tell(onClick);
        EventCamera::Select(nullptr);
        return;
    }
    m_selected = selected;
    MoveCaret(m_text.size(), false);
}

void TextInput::OnPress(bool down) {
    if (down && m_selected) {
        FollowFinger(false);
    }
}

void TextInput::OnDrag(Vector2 /*pixels*/) {
    if (m_selected) {
        FollowFinger(true);
    }
}

void TextInput::FollowFinger(bool choosing) {
    const std::optional<Vector2> point = m_label ? FingerOn(m_label->GetTransform()) : std::nullopt;
    if (point) {
        // OffsetAt counts bytes in the label's text, which begins at letter m_first. With m_first
        // 4 and the finger behind two letters the caret goes to 6, whatever their size in bytes.
        const std::string before = m_label->Text().substr(0, m_label->OffsetAt(*point));
        MoveCaret(m_first + Letters(before).size(), choosing);
    }
}

void TextInput::MoveCaret(size_t place, bool choosing) {
    // Clamped here, so callers may pass a place one behind the end.
    m_place = std::min(place, m_text.size());
    m_anchor = choosing ? m_anchor : m_place;
    m_blinkStart = Clock::RealTime();
    Show();
}

void TextInput::OnUpdate() {
    if (m_selected) {
        TakeKeys();
    }
    if (m_caret) {
        // Seen in the first half of each second since the last move: after 0.3 s yes, after 1.7 s
        // no.
        const bool seen = std::fmod(Clock::RealTime() - m_blinkStart, 1.0) < 0.5;
        m_caret->GetObject().SetActive(m_selected && seen);
    }
}

void TextInput::TakeKeys() {
    if (!Input::TypedText().empty()) {
        Put(Letters(Input::TypedText()));
    }
    const bool choosing = ShiftIsDown();
    const bool chosen = m_place != m_anchor;
    if (Input::KeyTyped("Left")) {
        // Without Shift an arrow collapses a choice to its end on that side: caret 7 and anchor 3
        // give 3. Subtracting at most m_place keeps the unsigned place from wrapping below 0.
        MoveCaret(chosen && !choosing ? std::min(m_place, m_anchor) : m_place - std::min<size_t>(m_place, 1), choosing);
    }
    if (Input::KeyTyped("Right")) {
        MoveCaret(chosen && !choosing ? std::max(m_place, m_anchor) : m_place + 1, choosing);
    }
    if (Input::KeyTyped("Home")) {
        MoveCaret(0, choosing);
    }
    if (Input::KeyTyped("End")) {
        MoveCaret(m_text.size(), choosing);
    }
    if (Input::KeyTyped("Backspace") || Input::KeyTyped("Delete")) {
        if (!chosen) {
            // With nothing chosen, the neighbouring letter is chosen first and Put then erases it.
            // In "abc" with the caret at 1, Delete chooses the b and leaves "ac"; Backspace at 0
            // chooses nothing and changes nothing.
            MoveCaret(Input::KeyTyped("Delete") ? m_place + 1 : m_place - std::min<size_t>(m_place, 1), true);
        }
        Put({});
    }
    if (ControlIsDown()) {
        if (Input::KeyWentDown("A")) {
            m_anchor = 0;
            MoveCaret(m_text.size(), true);
        }
        const size_t first = std::min(m_place, m_anchor);
        const bool cut = Input::KeyWentDown("X");
        if ((cut || Input::KeyWentDown("C")) && m_place != m_anchor && !m_password) {
            Input::SetClipboard(Utf8(m_text.substr(first, std::max(m_place, m_anchor) - first)));
            if (cut) {
                Put({});
            }
        }
    }
    if (Input::KeyWentDown("Return")) {
        SetSelected(false);
        Tell(onSubmit);
    }
}

// --- what is seen ---

void TextInput::MakeParts() {
    const Ref<Texture> white = MakeShared<Texture>(Image::Plain(1, 1, {}), Filter::Sharp);
    const auto makePart = [&](const char* name, Color color) {
        Object& object = Object::Make(name);
        object.SetLayer(m_label->GetObject().Layer());
        object.SetParent(&m_label->GetObject(), Object::Keep::LocalPose);
        object.SetActive(false);
        PictureBox& part = object.Add<PictureBox>();
        part.SetTexture(white);
        part.SetPivot(Pivot::CenterLeft);
        part.SetColor(color);
        part.SetDepth(m_label->Depth());
        return &part;
    };
    // Copied before the label is changed below and before Show gives it the typed text, so the
    // hint keeps the label's first words and settings.
    m_hint = Copy(m_label->GetObject(), m_label->GetObject().Parent()).Get<Label>();
    m_hint->GetObject().SetName("hint");
    Color quiet = m_label->GetColor();
    quiet.a *= 0.6f;
    m_hint->SetColor(quiet);
    // Typed brackets such as "[-]" must stand as letters and not act as colour tags.
    m_label->SetTags(false);
    m_label->SetMaxLines(1);
    m_label->SetOverflow(Label::Overflow::Clamp);
    m_label->SetWrapAtSpaces(false);
    m_caret = makePart("caret", m_label->GetColor());
    m_choice = makePart("choice", {0.94f, 0.54f, 0.24f, 0.35f});
}

void TextInput::Show() {
    if (Sprite* const frame = GetObject().Get<Sprite>()) {
        frame->SetVariant(m_selected ? "-focus" : "");
    }
    if (!m_label) {
        return;
    }
    if (!m_hint) {
        MakeParts();
    }
    m_hint->SetFont(m_label->GetFont());
    m_hint->GetObject().SetActive(m_text.empty());

    const std::u32string seen = m_password ? std::u32string(m_text.size(), U'*') : m_text;
    const auto fits = [&](size_t first, size_t last) {
        return m_label->Measure(Utf8(seen.substr(first, last - first))).x <= static_cast<float>(m_label->Width());
    };
    // The window is pulled left to the caret, then widened leftwards while everything to the end
    // still fits, which closes the gap after deleting, then pushed right until the caret fits.
    // With ten equal letters, room for four and the caret at 10, m_first ends at 6. It never
    // passes m_place, so the substr below stays in range even if one letter is too wide.
    m_first = std::min(m_first, m_place);
    while (m_first > 0 && fits(m_first - 1, seen.size())) {
        --m_first;
    }
    while (m_first < m_place && !fits(m_first, m_place)) {
        ++m_first;
    }
    m_label->SetText(Utf8(seen.substr(m_first)));
    ShowCaret();
}

void TextInput::ShowCaret() {
    const float size = m_label->PrintedFontSize();
    const auto penAt = [&](size_t place) {
        // A place left of the window counts as its left edge, so a choice that begins out of sight
        // is drawn from there.
        const std::u32string before = Letters(m_label->Text()).substr(0, std::max(place, m_first) - m_first);
        return m_label->PenAt(Utf8(before).size());
    };
    const auto put = [&](PictureBox& part, size_t place, float width) {
        part.SetSize(static_cast<int>(std::lround(width)), static_cast<int>(std::lround(size * 1.1f)));
        part.GetTransform().SetLocalPosition({penAt(place) + Vector2(0, size * 0.35f), 0}); // half a letter up
    };
    const size_t first = std::min(m_place, m_anchor);
    const float chosen = penAt(std::max(m_place, m_anchor)).x - penAt(first).x;
    put(*m_caret, m_place, 2);
    put(*m_choice, first, chosen);
    m_caret->GetObject().SetActive(m_selected);
    m_choice->GetObject().SetActive(m_selected && chosen > 0);
}

void TextInput::OnStart() {
    // Text set before the start stays; otherwise m_value is taken over as it is, without the rules
    // and without onChange.
    if (m_text.empty()) {
        m_text = Letters(m_value);
    }
    Show();
}

void TextInput::OnDisable() {
    // Only a selected field clears the selection, so disabling another one does not take it from
    // whoever is typing.
    if (std::exchange(m_selected, false)) {
        EventCamera::Select(nullptr);
        Show();
    }
}

void TextInput::Describe(Fields& fields) {
    fields.Add("value", &TextInput::m_value);
    fields.Add("max chars", &TextInput::m_maxChars);
    fields.Add("password", &TextInput::m_password);
    fields.Add("validation", &TextInput::m_validation,
               {"none", "integer", "float", "alphanumeric", "username", "name"});
    fields.Add("label", &TextInput::m_label);
}

} // namespace engine
