/*
 * Shows a text through the engine's Label, fitting spacing and wrapping to the language and
 * bringing colours to parts of 0 to 1. Access goes through MyLabel(), which notes the layout's
 * spacing the first time it finds the component; SetText later restores that spacing. Colours pass
 * through ColorTrans, except in SetEffectColor, which has its own fixed scale. Without a
 * component, setters do nothing and getters answer with a default.
 */
#include "game/ui/widgets/CLabel.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(Label, CLabel);

engine::Label* CLabel::MyLabel() const {
    // Component() fills m_uiLabel, so the spacing is read just when the label is first found. This
    // has to come before SetText or SetWordSpace changes it, so use this method and not m_uiLabel
    // directly.
    if (!m_uiLabel && Component(m_uiLabel)) {
        m_spacingX = m_uiLabel->SpacingX();
        m_spacingY = m_uiLabel->SpacingY();
    }
    return m_uiLabel.Get();
}

// --- text ---

std::string CLabel::Text() const {
    const engine::Label* const label = MyLabel();
    return label ? label->Text() : std::string();
}

void CLabel::SetText(const std::string& text) {
    engine::Label* const label = MyLabel();
    if (!label) {
        return;
    }
    const bool isChinese = CGameConfig::GetInst().IsChinese();
    if (isChinese) {
        // Chinese text gets the layout's spacing back in both directions, which undoes an earlier
        // SetWordSpace.
        label->SetSpacing(m_spacingX, m_spacingY);
    } else {
        // Other languages get no extra space between letters. The vertical spacing stays as it is
        // now, so one set by SetWordSpace outlasts the new text.
        label->SetSpacing(0, label->SpacingY());
    }
    label->SetWrapAtSpaces(!isChinese);
    // Turns the two characters backslash and n into one line break: a\nb, four characters in a
    // table, becomes three and fills two lines.
    label->SetText(engine::Replaced(text, "\\n", "\n"));
}

void CLabel::SetWordSpace(int spacingX, int spacingY) {
    if (engine::Label* const label = MyLabel()) {
        label->SetSpacing(spacingX, spacingY);
    }
}

// --- looks ---

engine::Color CLabel::ColorTrans(engine::Color c) {
    // Each part is judged alone: 255 becomes 1, 51 becomes 0.2, and 0.5 stays. Exactly 1 counts as
    // full strength, so 1 out of 255 cannot be expressed. `c` is a copy, and the caller's colour
    // is untouched.
    for (float* const part : {&c.r, &c.g, &c.b, &c.a}) {
        *part = *part > 1 ? *part / 255 : *part;
    }
    return c;
}

engine::Color CLabel::GetColor() const {
    const engine::Label* const label = MyLabel();
    return label ? label->GetColor() : engine::Color();
}

void CLabel::SetColor(engine::Color color) {
    if (engine::Label* const label = MyLabel()) {
        label->SetColor(ColorTrans(color));
    }
}

float CLabel::Alpha() const {
    const engine::Label* const label = MyLabel();
    return label ? label->Alpha() : 0;
}

void CLabel::SetAlpha(float alpha) {
    if (engine::Label* const label = MyLabel()) {
        label->SetAlpha(alpha);
    }
}

int CLabel::Depth() const {
    const engine::Label* const label = MyLabel();
    return label ? label->Depth() : 0;
}

void CLabel::SetDepth(int depth) {
    if (engine::Label* const label = MyLabel()) {
        label->SetDepth(depth);
    }
}

void CLabel::SetEffectType(Effect effect) {
    if (engine::Label* const label = MyLabel()) {
        label->SetEffect(effect);
    }
}

void CLabel::SetEffectColor(engine::Color color) {
    if (engine::Label* const label = MyLabel()) {
        // Divides without looking at the range: 255 becomes 1, but a part given as 1 becomes about
        // 0.004, almost nothing.
        label->SetEffectColor({color.r / 255, color.g / 255, color.b / 255, color.a / 255});
    }
}

void CLabel::SetEffectPartType(Effect effect) {
    if (engine::Label* const label = MyLabel()) {
        label->SetPartialEffect(effect);
    }
}

void CLabel::SetGradient(bool gradient) {
    if (engine::Label* const label = MyLabel()) {
        label->SetGradient(gradient);
    }
}

void CLabel::MulColorSet(bool applygradient, engine::Color colorTop, engine::Color colorBottom,
                         engine::Color effectColor, engine::Color effectPart, engine::Color color, Effect effectStyle,
                         Effect effectPartStyle) {
    if (engine::Label* const label = MyLabel()) {
        label->SetGradient(applygradient);
        label->SetGradientColors(ColorTrans(colorTop), ColorTrans(colorBottom));
        label->SetEffect(effectStyle);
        // Unlike SetEffectColor, this takes parts of either range, as do the other colours of this
        // method.
        label->SetEffectColor(ColorTrans(effectColor));
        label->SetPartialEffect(effectPartStyle);
        label->SetPartialEffectColor(ColorTrans(effectPart));
        label->SetColor(ColorTrans(color));
    }
}

// --- size ---

void CLabel::MakePixelPerfect() {
    if (engine::Label* const label = MyLabel()) {
        label->MakePixelPerfect();
    }
}

engine::Vector2 CLabel::LabelSize() const {
    const engine::Label* const label = MyLabel();
    return label ? engine::Vector2(label->Width(), label->Height()) : engine::Vector2(0);
}

void CLabel::SetLabelSize(engine::Vector2 size) {
    if (engine::Label* const label = MyLabel()) {
        // The engine's label has whole-number sizes, so fractions do not survive.
        label->SetSize(engine::ToInt32(size.x), engine::ToInt32(size.y));
    }
}

engine::Vector2 CLabel::CalculatePrintedSize() const {
    const engine::Label* const label = MyLabel();
    // Measures the present text with the label's present width, so the result can change after
    // SetLabelSize as well as after SetText. LabelSize gives the label's own box instead.
    return label ? label->Measure(label->Text(), static_cast<float>(label->Width())) : engine::Vector2(0);
}

} // namespace game
