// The one way to start a tween of an interface: UITweenControl<engine::TweenAlpha> and so on. One controller may drive
// several objects, one after the other. Tweens run in real time, so also while the game is paused.
//
//     spr_mark->GetTweenAlpha().Begin(spr_mark->ElementObj(), 0, 1, 0.12f, 0);
#pragma once

#include "engine/ui/Tween.hpp"
#include "game/core/curves/AnimationCurveTool.hpp"
#include "game/ui/widgets/Handler.hpp"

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
    // was last time. Nothing happens without an object.
    void Begin(engine::Object* go, Value start, Value end, float duration) {
        m_tween = go ? &go->GetOrAdd<T>() : nullptr;
        if (m_tween) {
            m_tween->duration = duration > 0 ? duration : 1;
            m_tween->from = start;
            m_tween->to = end;
            m_tween->Play();
            m_tween->Restart();
        }
    }
    // `curve` wins over the type. `index` is the tween's group.
    void Begin(engine::Object* go, Value start, Value end, float duration, float delay,
               CurveBaseType curveType = CurveBaseType::VariableCurve, Easing method = Easing::Linear,
               Style style = Style::Once, int index = 0, const std::optional<engine::Curve>& curve = {}) {
        if (go) {
            T& tween = go->GetOrAdd<T>();
            tween.curve = curve ? *curve : AnimationCurveTool::BaseCurve(curveType);
            tween.easing = method;
            tween.delay = delay;
            tween.realTime = true;
            tween.group = index;
            tween.style = style;
        }
        Begin(go, start, end, duration);
    }
    void Stop(engine::Object* go) {
        if (T* const found = go ? go->Get<T>() : nullptr) {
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
    engine::Ref<T> m_tween; // found or added last
};

} // namespace game
