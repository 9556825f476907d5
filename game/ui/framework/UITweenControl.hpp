// The one way to start a tween of an interface: UITweenControl<engine::TweenAlpha> and so on. One controller may drive
// several objects, one after the other. Tweens run in real time, so also while the game is paused.
#pragma once

#include "engine/ui/Tween.hpp"
#include "game/core/AnimationCurveTool.hpp"
#include "game/ui/framework/Handler.hpp"

#include <optional>

namespace game {

template <class T>
class UITweenControl : public engine::Referable { // T: one of the tweens in engine/ui/Tween.hpp
public:
    using Value = decltype(T::from);
    using CurveBaseType = AnimationCurveTool::CurveBaseType;
    using Easing = engine::Tween::Easing;
    using Style = engine::Tween::Style;

    // From the start, whatever the tween was doing. A duration of 0 or less counts as 1 second. All else stays as it
    // was last time.
    T& Begin(engine::Object& go, Value start, Value end, float duration) {
        T& tween = AddTweener(go);
        tween.duration = duration > 0 ? duration : 1;
        tween.from = start;
        tween.to = end;
        tween.Restart();
        tween.SetEnabled(true);
        return tween;
    }
    // `curve` wins over the type. `index` is the tween's group.
    T& Begin(engine::Object& go, Value start, Value end, float duration, float delay,
             CurveBaseType curveType = CurveBaseType::VariableCurve, Easing method = Easing::Linear,
             Style style = Style::Once, int index = 0, const std::optional<engine::Curve>& curve = {}) {
        T& tween = AddTweener(go);
        tween.curve = curve ? *curve : AnimationCurveTool::BaseCurve(curveType);
        tween.easing = method;
        tween.delay = delay;
        tween.realTime = true;
        tween.group = index;
        tween.style = style;
        return Begin(go, start, end, duration);
    }
    void Stop(engine::Object& go) {
        if (T* const found = go.Get<T>()) {
            found->SetEnabled(false);
        }
    }

    // Of the tween begun last; there is one at a time.
    void SetFinishDelegate(Handler<> finishDelegate, bool oneShot = true) {
        if (m_tween) {
            m_tween->onFinished.Add(
                *this, "", [finishDelegate = std::move(finishDelegate)] { finishDelegate(); },
                oneShot ? engine::Listeners<>::Times::Once : engine::Listeners<>::Times::Always);
        }
    }
    void RemoveEventDelegate() {
        if (m_tween) {
            m_tween->onFinished.Remove(*this, "");
        }
    }

    T* Tween() const { return m_tween.Get(); }
    engine::Object* GetTarget() const { return m_tween ? &m_tween->GetObject() : nullptr; }

private:
    T& AddTweener(engine::Object& go) {
        T& tween = go.GetOrAdd<T>();
        m_tween = &tween;
        return tween;
    }
    engine::Ref<T> m_tween; // found or added last
};

} // namespace game
