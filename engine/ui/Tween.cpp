#include "engine/ui/Tween.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Widget.hpp"

#include <algorithm>
#include <numbers>

namespace engine {

REGISTER_COMPONENT(TweenAlpha);
REGISTER_COMPONENT(TweenColor);
REGISTER_COMPONENT(TweenPosition);
REGISTER_COMPONENT(TweenScale);
REGISTER_COMPONENT(TweenRotation);
REGISTER_COMPONENT(TweenWidth);
REGISTER_COMPONENT(TweenHeight);

namespace {

constexpr float Pi = std::numbers::pi_v<float>;
Tween* s_current = nullptr;

// Falls and bounces three times, each time lower.
float BounceOut(float t) {
    constexpr float Gravity = 7.5625f;
    struct Bounce {
        float end, middle, height;
    };
    for (const Bounce& bounce :
         {Bounce{0.363636f, 0, 0}, {0.727272f, 0.545454f, 0.75f}, {0.909090f, 0.818181f, 0.9375f}}) {
        if (t < bounce.end) {
            return Gravity * (t - bounce.middle) * (t - bounce.middle) + bounce.height;
        }
    }
    return Gravity * (t - 0.9545454f) * (t - 0.9545454f) + 0.984375f;
}

float Ease(Tween::Easing easing, float t) {
    switch (easing) {
    case Tween::Easing::EaseIn:
        return 1 - std::sin(0.5f * Pi * (1 - t));
    case Tween::Easing::EaseOut:
        return std::sin(0.5f * Pi * t);
    case Tween::Easing::EaseInOut:
        return t - std::sin(2 * Pi * t) / (2 * Pi);
    case Tween::Easing::BounceIn:
        return 1 - BounceOut(1 - t);
    case Tween::Easing::BounceOut:
        return BounceOut(t);
    default:
        return t;
    }
}

template <class T>
T Between(const T& from, const T& to, float part) { // also beyond both
    return from + (to - from) * part;
}
Color Between(const Color& from, const Color& to, float part) {
    return {Between(from.r, to.r, part), Between(from.g, to.g, part), Between(from.b, to.b, part),
            Between(from.a, to.a, part)};
}
int Between(int from, int to, float part) {
    return ToInt32(std::round(Between(static_cast<float>(from), static_cast<float>(to), part)));
}

} // namespace

Tween* Tween::Current() {
    return s_current;
}

void Tween::Play(bool forward) {
    m_forward = forward;
    SetEnabled(true);
}

void Tween::Restart() {
    m_forward = true;
    m_waiting = true;
    Show(0);
}

void Tween::Show(float factor) {
    m_factor = std::clamp(factor, 0.0f, 1.0f);
    Apply(curve.At(Ease(easing, m_factor)));
}

void Tween::OnUpdate() {
    const double now = realTime ? Clock::RealTime() : Clock::GameTime();
    if (m_waiting) {
        m_waiting = false;
        m_startTime = now + static_cast<double>(delay);
    }
    if (now >= m_startTime) {
        const float seconds = realTime ? Clock::RealDelta() : Clock::Delta();
        Advance(duration > 0 ? seconds / duration : 1);
    }
}

void Tween::Advance(float step) {
    float factor = m_factor + (m_forward ? step : -step);
    const bool ended = factor >= 1 || factor <= 0;
    if (ended && style == Style::Once && (factor >= 1) == m_forward) {
        Show(factor);
        SetEnabled(false);
        Tween* const before = std::exchange(s_current, this);
        onFinished.Tell();
        s_current = before;
        return;
    }
    if (style == Style::Loop) {
        factor -= std::floor(factor);
    } else if (ended && style == Style::PingPong) {
        const float beyond = std::fmod(factor >= 1 ? factor - 1 : -factor, 1.0f);
        m_forward = factor < 1;
        factor = m_forward ? beyond : 1 - beyond;
    }
    Show(factor);
}

void Tween::DescribeTween(Fields& fields) {
    fields.Add("easing", &Tween::easing, {"linear", "ease in", "ease out", "ease in out", "bounce in", "bounce out"});
    fields.Add("curve", &Tween::curve);
    fields.Add("style", &Tween::style, {"once", "loop", "ping pong"});
    fields.Add("duration", &Tween::duration);
    fields.Add("delay", &Tween::delay);
    fields.Add("real time", &Tween::realTime);
    fields.Add("group", &Tween::group);
}

// --- the kinds ---

float TweenAlpha::Value() const {
    const Panel* const panel = GetObject().Get<Panel>();
    const Widget* const widget = GetObject().Get<Widget>();
    return panel ? panel->Alpha() : widget ? widget->Alpha() : 1;
}
void TweenAlpha::Apply(float part) {
    const float alpha = Between(from, to, part);
    if (Panel* const panel = GetObject().Get<Panel>()) {
        panel->SetAlpha(alpha);
    } else if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetAlpha(alpha);
    }
}

Color TweenColor::Value() const {
    const Widget* const widget = GetObject().Get<Widget>();
    return widget ? widget->GetColor() : Color();
}
void TweenColor::Apply(float part) {
    if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetColor(Between(from, to, part));
    }
}

Vector3 TweenPosition::Value() const {
    return GetTransform().LocalPosition();
}
void TweenPosition::Apply(float part) {
    GetTransform().SetLocalPosition(Between(from, to, part));
}

Vector3 TweenScale::Value() const {
    return GetTransform().LocalScale();
}
void TweenScale::Apply(float part) {
    GetTransform().SetLocalScale(Between(from, to, part));
}

Vector3 TweenRotation::Value() const {
    return GetTransform().LocalAngles();
}
void TweenRotation::Apply(float part) {
    GetTransform().SetLocalAngles(Between(from, to, part));
}

int TweenWidth::Value() const {
    const Widget* const widget = GetObject().Get<Widget>();
    return widget ? widget->Width() : 0;
}
void TweenWidth::Apply(float part) {
    if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetWidth(Between(from, to, part));
    }
}

int TweenHeight::Value() const {
    const Widget* const widget = GetObject().Get<Widget>();
    return widget ? widget->Height() : 0;
}
void TweenHeight::Apply(float part) {
    if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetHeight(Between(from, to, part));
    }
}

} // namespace engine
