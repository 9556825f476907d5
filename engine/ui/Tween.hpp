// Changes something of its object over time. A tween stays on the object and is used again by the next start.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Listeners.hpp"

namespace engine {

class Tween : public Component {
public:
    enum class Easing : uint8_t { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
    Easing easing = Easing::Linear;
    Curve curve = Curve::Line(0, 0, 1, 1); // over the eased time; its values are not clamped
    enum class Style : uint8_t { Once, Loop, PingPong };
    Style style = Style::Once;
    float duration = 1; // seconds
    float delay = 0;
    bool realTime = true; // runs on while the game is paused or slow
    int group = 0;

    // When a tween that runs once has ended. It is disabled by then, so it can be started again here.
    Listeners<> onFinished;
    static Tween* Current(); // whose end is being told

    void Play(bool forward = true);           // on from where it stands
    void Restart();                           // from the beginning, delay included; runs if it is enabled
    float Factor() const { return m_factor; } // 0 to 1
    void Show(float factor);                  // that moment

    void OnUpdate() override;
    void OnDisable() override { m_waiting = true; }

protected:
    virtual void Apply(float part) = 0; // 0: from, 1: to, also beyond
    static void DescribeTween(Fields& fields);

private:
    void Advance(float step);

    float m_factor = 0;
    double m_startTime = 0;
    bool m_waiting = true; // has not begun to count its delay
    bool m_forward = true;
};

template <class Derived, class T>
class TweenOf : public Tween {
public:
    T from{};
    T to{};

    // Finds or adds the tween on the object and starts it from the current value.
    static Derived& Begin(Object& object, float seconds, T end) {
        Derived& tween = object.GetOrAdd<Derived>();
        tween.duration = seconds;
        tween.from = tween.Value();
        tween.to = end;
        tween.Restart();
        tween.SetEnabled(true);
        return tween;
    }
    static void Describe(Fields& fields) {
        DescribeTween(fields);
        fields.Add("from", &TweenOf::from);
        fields.Add("to", &TweenOf::to);
    }
};

#define TWEEN_KIND(Name, Type)                                                                                         \
    class Name final : public TweenOf<Name, Type> {                                                                    \
    public:                                                                                                            \
        Type Value() const;                                                                                            \
                                                                                                                       \
    private:                                                                                                           \
        void Apply(float part) override;                                                                               \
    }

TWEEN_KIND(TweenAlpha, float);      // of a panel, else of a widget
TWEEN_KIND(TweenColor, Color);      // of a widget
TWEEN_KIND(TweenPosition, Vector3); // local, like the next two
TWEEN_KIND(TweenScale, Vector3);
TWEEN_KIND(TweenRotation, Vector3); // angles
TWEEN_KIND(TweenWidth, int);        // of a widget
TWEEN_KIND(TweenHeight, int);

#undef TWEEN_KIND

} // namespace engine
