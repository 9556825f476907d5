/*
 * Shows the current combo as up to four digit sprites under a title, with a bar that drains as
 * time runs out. CreateComboWord starts the timer, Update draws what is left of it, and
 * OnComboBreakFinish stops it and fades everything out. A running timer is the sign that a combo
 * is alive, and the end of a fade checks it before hiding the block.
 */
#include "game/screens/battle/ComboCounter.hpp"

#include "engine/base/Text.hpp"
#include "game/core/DEFINE.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

namespace {

void Appear(CSprite& sprite) {
    sprite.GetTweenAlpha().Stop(sprite.ElementObj()); // the last count may still fade
    sprite.SetAlpha(1);
}

} // namespace

ComboCounter::ComboCounter(CPanel& panel) : WidgetHolder(panel) {
    for (size_t i = 0; i < comboSprites.size(); ++i) {
        // The sprites are named combo_00 to combo_03.
        comboSprites[i] = std::make_unique<Bound<CSprite>>(this, engine::Concat("(Sprite)combo_0", i));
    }
    Hide();
}

engine::Object* ComboCounter::Block() const {
    // The block is whatever holds the title. Without a title there is none, and callers must be
    // ready for null.
    return comboTitle->ElementObj() ? comboTitle->ElementObj()->Parent() : nullptr;
}

void ComboCounter::Hide() {
    m_tCombo_Timer.Release();
    if (engine::Object* const block = Block()) {
        block->SetActive(false);
    }
}

void ComboCounter::CreateComboWord(int32_t combo) {
    constexpr int32_t FirstShown = 3;
    if (combo < FirstShown || !Block()) {
        return;
    }
    Block()->SetActive(true);
    m_tCombo_Timer.SetTimer(DEFINE::AVATAR_COMBO_TIME);
    // Four sprites can hold no more than 9999, so higher counts stay there.
    const std::string digits = engine::ToText(std::min(combo, 9999));
    for (size_t i = 0; i < comboSprites.size(); ++i) {
        CSprite& sprite = **comboSprites[i];
        // A count of 127 fills the first three sprites with combo_1, combo_2 and combo_7 and
        // switches the fourth off.
        sprite.SetActive(i < digits.size());
        Appear(sprite);
        if (i < digits.size()) {
            sprite.SetSprite(engine::Concat("combo_", digits[i]));
        }
    }
    Appear(*comboTitle);
    // They pop.
    if (engine::Object* const first = (*comboSprites[0])->ElementObj()) {
        UITweenControl<engine::TweenScale> pop;
        // The digits' common parent is scaled from 1.6 down to 1, so they pop together.
        pop.Begin(first->Parent(), {1.6f, 1.6f, 1}, engine::Vector3(1), 0.2f, 0,
                  AnimationCurveTool::CurveBaseType::SubCurve);
    }
}

void ComboCounter::OnComboBreakFinish() {
    // Without a running timer there is nothing to fade, and a second call does not start the fade
    // over.
    if (!m_tCombo_Timer.IsStart()) {
        return;
    }
    m_tCombo_Timer.Release();
    constexpr float Fade = 0.5f;
    for (const auto& digit : comboSprites) {
        (*digit)->GetTweenAlpha().Begin((*digit)->ElementObj(), 1, 0, Fade);
    }
    comboTitle->GetTweenAlpha().Begin(comboTitle->ElementObj(), 1, 0, Fade);
    comboTitle->GetTweenAlpha().SetFinishDelegate([this] {
        // A new combo may have begun during the half second of fading; its timer then runs and the
        // block must stay.
        if (!m_tCombo_Timer.IsStart()) {
            Hide();
        }
    });
}

void ComboCounter::Update() {
    if (m_tCombo_Timer.IsStart()) {
        m_csComFloor->SetFillAmount(std::clamp(m_tCombo_Timer.GetLeftTime() / DEFINE::AVATAR_COMBO_TIME, 0.0f, 1.0f));
    }
}

} // namespace game
