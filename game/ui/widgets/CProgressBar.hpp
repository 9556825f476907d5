// "(ProgressBar)": health, experience, progress.
#pragma once

#include "engine/ui/ProgressBar.hpp"
#include "game/ui/widgets/CElementBase.hpp"

namespace engine {
class Sprite;
}

namespace game {

class CProgressBar final : public CElementBase {
public:
    void SetValue(float sliderValue); // clamped to 0 to 1; the bar hides at 0
    float GetValuePercent() const;

    // One frame on the way up to the target, at so much a second. Falls to it at once.
    void SetValueWithAnim(float targetValue, float speed);
    int looptimes = 0;          // runs through so often before
    Handler<> fillFineshed;     // after each run, and at the target
    bool isValueChange = false; // for its owner: it is still on its way

    void SetFGColorTo(engine::Color startColor, engine::Color endColor, float duc); // pulses, `duc` seconds each way
    void SetFGColorEnable(bool falg);

    engine::Sprite* GetForeground() const; // nullptr when it is no sprite
    engine::Sprite* GetBackground() const;
    engine::Vector2 GetSize() const; // of the foreground

    engine::ProgressBar* MySlider() const { return Component(m_uiSlider); }

private:
    mutable engine::Ref<engine::ProgressBar> m_uiSlider;
};

} // namespace game
