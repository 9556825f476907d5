/*
 * Shows a share of 0 to 1 as a bar, can let it climb frame by frame, and can pulse its
 * foreground's colour. The bar component itself holds the current value: SetValueWithAnim reads it
 * back, adds one step and writes it through SetValue. Its owner calls that once a frame for as
 * long as isValueChange is set; arrival clears the flag, stops the pulse and calls fillFineshed.
 */
#include "game/ui/widgets/CProgressBar.hpp"

#include "engine/base/Clock.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "engine/ui/Sprite.hpp"
#include "engine/ui/Tween.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(ProgressBar, CProgressBar);

void CProgressBar::SetValue(float sliderValue) {
    if (engine::ProgressBar* const bar = MySlider()) {
        // 1.3 is shown as 1, and -0.2 as 0 with the foreground hidden.
        bar->SetValue(std::clamp(sliderValue, 0.0f, 1.0f));
        if (bar->Foreground()) {
            bar->Foreground()->GetObject().SetActive(sliderValue > 0);
        }
    }
}

float CProgressBar::GetValuePercent() const {
    const engine::ProgressBar* const bar = MySlider();
    return bar ? bar->Value() : 0;
}

void CProgressBar::SetValueWithAnim(float targetValue, float speed) {
    const float value = GetValuePercent();
    // At 0.5, with a speed of 0.6 and a frame of 0.05 seconds, the next value is 0.53.
    const float next = value + engine::Clock::Delta() * speed;
    // A full bar is seen on the call after it was filled, so it stands full for a frame before it
    // drops to 0. The handler runs before the count goes down and still sees the old looptimes.
    if (looptimes > 0 && value >= 1) {
        fillFineshed();
        SetValue(0);
        --looptimes;
    } else if (looptimes > 0 || targetValue > value) {
        // While runs remain, the target is ignored. The last step may pass the target; the next
        // call then sets it exactly. The target must not exceed 1, because the value stops there
        // and would not reach it.
        SetValue(next);
    } else {
        SetValue(targetValue);
        SetFGColorEnable(false);
        // Cleared before the handler, so that the handler can set it again for a new climb.
        // Further calls at the target would call the handler again.
        isValueChange = false;
        fillFineshed();
    }
}

// --- the foreground's colour ---

void CProgressBar::SetFGColorTo(engine::Color startColor, engine::Color endColor, float duc) {
    if (engine::Sprite* const bar = GetForeground()) {
        auto& pulse = bar->GetObject().GetOrAdd<engine::TweenColor>();
        pulse.from = startColor;
        pulse.to = endColor;
        pulse.style = engine::Tween::Style::PingPong;
        pulse.duration = duc;
        pulse.Play();
        pulse.Restart();
    }
}

void CProgressBar::SetFGColorEnable(bool falg) {
    if (engine::Sprite* const bar = GetForeground()) {
        bar->GetObject().GetOrAdd<engine::TweenColor>().SetEnabled(falg);
        // The default colour is put back in both cases, after the tween has been switched, so a
        // stopped pulse leaves no tint.
        bar->SetColor({});
    }
}

// --- parts ---

engine::Sprite* CProgressBar::GetForeground() const {
    // A dynamic_cast of a null pointer gives null, so a bar without a foreground is covered too.
    return MySlider() ? dynamic_cast<engine::Sprite*>(MySlider()->Foreground()) : nullptr;
}

engine::Sprite* CProgressBar::GetBackground() const {
    return MySlider() ? dynamic_cast<engine::Sprite*>(MySlider()->Background()) : nullptr;
}

engine::Vector2 CProgressBar::GetSize() const {
    const engine::Sprite* const bar = GetForeground();
    return bar ? engine::Vector2(bar->Width(), bar->Height()) : engine::Vector2(0);
}

} // namespace game
