// Changes something of its object over time: from + (to − from) × curve(easing(time)), not clamped. A tween stays on
// the object and is used again by the next start.
#pragma once

#include "engine/base/Curve.hpp"
#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/Listeners.hpp"

namespace engine {

class Tween : public Component, public Teller<Tween> {
public:
    // BounceIn bounces when it arrives, BounceOut when it leaves.
    enum class Easing : uint8_t { Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut };
    Easing easing = Easing::Linear;
    Curve curve = Curve::Line(0, 0, 1, 1);
    enum class Style : uint8_t { Once, Loop, PingPong };
    Style style = Style::Once;
    float duration = 1;   // seconds
    float delay = 0;      // each time it starts running; until then the object stays as it is
    bool realTime = true; // runs on while the game is paused or slow
    int group = 0;        // the game's own number for tweens that belong together

    // Told when a tween that runs once has ended. It has stopped by then, so it can be started again here.
    Listeners<> onFinished;

    void Play(bool forward = true);           // on from where it stands
    void Restart();                           // from the beginning, delay included
    float Factor() const { return m_factor; } // where it stands, 0 to 1
    void Show(float factor);                  // that moment, and on from there

    void OnEnable() override;
    void OnUpdate() override;

protected:
    virtual void Apply(float part) = 0; // 0: from, 1: to, also beyond
    void Start(float seconds);          // plain settings, from the beginning
    static void DescribeTween(Fields& fields);

    static float Between(float from, float to, float part) { return from + (to - from) * part; }
    static int Between(int from, int to, float part);
    static Vector3 Between(Vector3 from, Vector3 to, float part) { return from + (to - from) * part; }
    static Color Between(Color from, Color to, float part);

private:
    void Wait();

    float m_factor = 0;
    bool m_forward = true;
    double m_elapsed = 0; // since it started running
    int64_t m_startFrame = 0;
};

// --- the kinds ---

template <class Derived, class T>
class TweenOf : public Tween {
public:
    T from{};
    T to{};

    // Finds or adds the tween on the object and starts it from the current value: once, evenly, without delay, in real
    // time. Change that on the answer. Without a duration the end shows at once.
    static Derived& Begin(Object& object, float seconds, T end) {
        Derived& tween = object.GetOrAdd<Derived>();
        tween.from = tween.Value();
        tween.to = end;
        tween.Start(seconds);
        return tween;
    }
    static void Describe(Fields& fields) {
        DescribeTween(fields);
        fields.Add("from", &TweenOf::from);
        fields.Add("to", &TweenOf::to);
    }

private:
    void Apply(float part) override { static_cast<Derived&>(*this).SetValue(Between(from, to, part)); }
};

#define TWEEN_KIND(Name, Type)                                                                                         \
    struct Name final : TweenOf<Name, Type> {                                                                          \
        Type Value() const;                                                                                            \
        void SetValue(Type value);                                                                                     \
    }

TWEEN_KIND(TweenAlpha, float);      // of a panel, else of a widget, else of what a renderer shows
TWEEN_KIND(TweenColor, Color);      // of a widget
TWEEN_KIND(TweenPosition, Vector3); // local, like the next two
TWEEN_KIND(TweenScale, Vector3);
TWEEN_KIND(TweenRotation, Vector3); // angles as they are: 0 to 720 turns it round twice
TWEEN_KIND(TweenWidth, int);        // of a widget
TWEEN_KIND(TweenHeight, int);
TWEEN_KIND(TweenFieldOfView, float); // of a camera
TWEEN_KIND(TweenOrthographicSize, float);
TWEEN_KIND(TweenVolume, float); // of a sound source

#undef TWEEN_KIND

// From one object's place, rotation and scale to another's.
class TweenTransform final : public Tween {
public:
    Ref<Object> from; // where it stood at the start when absent
    Ref<Object> to;
    static TweenTransform& Begin(Object& object, float seconds, Object* from, Object& to);
    static void Describe(Fields& fields);

private:
    struct Pose {
        Vector3 position{0};
        Quaternion rotation = NoRotation;
        Vector3 scale{1};
    };
    static Pose PoseOf(const Object& object);
    void Apply(float part) override;
    Pose m_start;
};

// Shakes an object about its local position, less and less. It goes back there when it ends or is stopped.
class TweenShake final : public Tween {
public:
    Vector3 amount{0};
    static TweenShake& Begin(Object& object, float seconds, Vector3 amount);

    void OnEnable() override;
    void OnDisable() override;

private:
    void Apply(float part) override;
    Vector3 m_rest{0};
};

// Hands a changing number to whoever started it.
class TweenValue final : public Tween {
public:
    static TweenValue& Begin(Object& object, float seconds, float from, float to, std::function<void(float)> onStep);

private:
    void Apply(float part) override;
    float m_from = 0;
    float m_to = 0;
    std::function<void(float)> m_onStep;
};

} // namespace engine
