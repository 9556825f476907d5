/*
 * Moves numbers, colours, places and poses from one value to another over time. A Begin() function
 * stores both ends and calls Start(), which enables the component; from then on OnUpdate() turns
 * the time of each frame into a factor, Show() sends that through easing and curve, and Apply() of
 * the kind writes the result. The ends have to be stored before Start(), because without a
 * duration it applies the end at once. m_factor is the place before easing, so a tween that is
 * stopped or turned round goes on from there.
 */
#include "engine/ui/Tween.hpp"

#include "engine/audio/Source.hpp"
#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"
#include "engine/render/Renderer.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Widget.hpp"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

// A ball that falls from 0 to 1 and bounces there three times, each time half as long and a quarter as high.
float Bounce(float time) {
    // The first fall takes 4/11 of the time; the bounces take 4/11, 2/11 and 1/11, which adds up
    // to 1. At time 6/11 the ball is at the top of the first bounce: x is 0 and the result 1 - 1/4
    // = 0.75.
    float height = 1;
    float half = 4.0f / 11;
    float middle = 0;
    // The limit on height ends the search at the third bounce, even if rounding puts its end just
    // below 1.
    while (time > middle + half && height > 1.0f / 64) {
        // From one middle to the next it is half of this bounce and half of the next, which is
        // half as long: 1 + 0.5.
        middle += half * 1.5f;
        half /= 2;
        height /= 4;
    }
    const float x = (time - middle) / half;
    return 1 - height * (1 - x * x);
}

// Expects a time from 0 to 1, which Show() sees to. Each easing starts at 0 and ends at 1;
// EaseInOut, for example, has come to about 0.15 after a quarter of the time.
float Eased(Tween::Easing easing, float time) {
    constexpr float Quarter = std::numbers::pi_v<float> / 2;
    switch (easing) {
    case Tween::Easing::EaseIn:
        return 1 - std::cos(time * Quarter);
    case Tween::Easing::EaseOut:
        return std::sin(time * Quarter);
    case Tween::Easing::EaseInOut:
        return (1 - std::cos(time * 2 * Quarter)) / 2;
    case Tween::Easing::BounceIn:
        return Bounce(time);
    case Tween::Easing::BounceOut:
        // BounceIn played backwards and upside down, so the bounces come first.
        return 1 - Bounce(1 - time);
    default:
        return time;
    }
}

} // namespace

void Tween::Play(bool forward) {
    m_forward = forward;
    SetEnabled(true);
}

// Shows the first moment at once, so the object waits there during the delay. Played backwards,
// the beginning is 1. It does not enable a tween that has stopped.
void Tween::Restart() {
    Wait();
    Show(m_forward ? 0.0f : 1.0f);
}

// Leaves group and onFinished as they were.
void Tween::Start(float seconds) {
    easing = Easing::Linear;
    curve = Curve::Line(0, 0, 1, 1);
    style = Style::Once;
    duration = seconds;
    delay = 0;
    realTime = true;
    m_forward = true;
    // Called here too, so that the delay counts anew even for a tween that was running already.
    Wait();
    // Enabling comes before Show(), since TweenShake notes its resting place in OnEnable() and
    // Apply() builds on it.
    SetEnabled(true);
    if (seconds > 0) {
        m_factor = 0;
    } else {
        // The tween stays enabled: its next update finds the factor beyond the end, stops it and
        // tells onFinished, so the caller still has time to add a listener.
        Show(1);
    }
}

void Tween::Show(float factor) {
    // Only the factor is clamped. The curve may lead beyond 0 and 1, and Apply() has to cope with
    // that.
    m_factor = std::clamp(factor, 0.0f, 1.0f);
    Apply(curve.At(Eased(easing, m_factor)));
}

void Tween::OnEnable() {
    Wait();
}

void Tween::Wait() {
    m_elapsed = 0;
    m_startFrame = Clock::Frame();
}

void Tween::OnUpdate() {
    // The delta of this frame belongs to the time before the start and would make the first step
    // too long.
    if (m_startFrame == Clock::Frame()) {
        return; // no time has passed since
    }
    const double delta = static_cast<double>(realTime ? Clock::RealDelta() : Clock::Delta());
    m_elapsed += delta;
    const double running = m_elapsed - static_cast<double>(delay);
    if (running < 0) {
        return;
    }
    // When the delay ends within a frame, only the rest of that frame counts: with a delay of 0.5
    // and 0.52 elapsed, the step is 0.02 seconds, however long the frame was. Without a duration
    // one step covers everything.
    const float step = duration > 0 ? static_cast<float>(std::min(delta, running)) / duration : 1;
    float factor = m_factor + (m_forward ? step : -step);
    const bool beyond = m_forward ? factor >= 1 : factor <= 0;
    if (beyond && style == Style::Loop) {
        // Keeps what went beyond the end, so that loops do not lose time: 1.03 becomes 0.03, and
        // backwards -0.03 becomes 0.97.
        factor -= std::floor(factor);
    } else if (beyond && style == Style::PingPong) {
        // Reflects what went beyond: 1.03 becomes 0.97 on the way back, and -0.03 becomes 0.03 on
        // the way forth.
        factor = m_forward ? 2 - factor : -factor;
        m_forward = !m_forward;
    }
    Show(factor);
    if (beyond && style == Style::Once) {
        // Stops before telling; the other way round it would stop a tween that a listener has just
        // started again.
        SetEnabled(false);
        Tell(onFinished);
    }
}

void Tween::DescribeTween(Fields& fields) {
    // The names stand in the order of the enum's values, here and for the style.
    fields.Add("easing", &Tween::easing, {"linear", "ease in", "ease out", "ease in out", "bounce in", "bounce out"});
    fields.Add("curve", &Tween::curve);
    fields.Add("style", &Tween::style, {"once", "loop", "ping pong"});
    fields.Add("duration", &Tween::duration);
    fields.Add("delay", &Tween::delay);
    fields.Add("real time", &Tween::realTime);
    fields.Add("group", &Tween::group);
}

int Tween::Between(int from, int to, float part) {
    // Rounds to the nearest number where a plain cast would cut off: from 0 to 10, a part of 0.96
    // gives 10, not 9.
    return static_cast<int>(std::lround(Between(static_cast<float>(from), static_cast<float>(to), part)));
}

Color Tween::Between(Color from, Color to, float part) {
    return {Between(from.r, to.r, part), Between(from.g, to.g, part), Between(from.b, to.b, part),
            Between(from.a, to.a, part)};
}

// --- alpha and colour ---

REGISTER_COMPONENT(TweenAlpha);
REGISTER_COMPONENT(TweenColor);

// Looks for panel, widget and renderer in the same order as SetValue(), so that a start reads what
// the steps will write. With none of them it counts as opaque.
float TweenAlpha::Value() const {
    if (const Panel* const panel = GetObject().Get<Panel>()) {
        return panel->Alpha();
    }
    if (const Widget* const widget = GetObject().Get<Widget>()) {
        return widget->Alpha();
    }
    const Renderer* const renderer = GetObject().Get<Renderer>();
    const Ref<Material> material = renderer ? renderer->SharedMaterial() : nullptr;
    return material ? material->GetColor("_Color").a : 1;
}

void TweenAlpha::SetValue(float value) {
    if (Panel* const panel = GetObject().Get<Panel>()) {
        panel->SetAlpha(value);
    } else if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetAlpha(value);
    } else if (Renderer* const renderer = GetObject().Get<Renderer>()) {
        if (const Ref<Material> material = renderer->GetMaterial()) {
            // Reads the colour first to keep red, green and blue.
            Color color = material->GetColor("_Color");
            color.a = value;
            material->SetColor("_Color", color);
        }
    }
}

Color TweenColor::Value() const {
    const Widget* const widget = GetObject().Get<Widget>();
    return widget ? widget->GetColor() : Color();
}

void TweenColor::SetValue(Color value) {
    if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetColor(value);
    }
}

// --- place and size ---

REGISTER_COMPONENT(TweenPosition);
REGISTER_COMPONENT(TweenScale);
REGISTER_COMPONENT(TweenRotation);
REGISTER_COMPONENT(TweenWidth);
REGISTER_COMPONENT(TweenHeight);

Vector3 TweenPosition::Value() const {
    return GetTransform().LocalPosition();
}
void TweenPosition::SetValue(Vector3 value) {
    GetTransform().SetLocalPosition(value);
}

Vector3 TweenScale::Value() const {
    return GetTransform().LocalScale();
}
void TweenScale::SetValue(Vector3 value) {
    GetTransform().SetLocalScale(value);
}

// Three separate angles, which Between() changes one by one, so whole turns are not lost as they
// would be with a quaternion.
Vector3 TweenRotation::Value() const {
    return GetTransform().LocalAngles();
}
void TweenRotation::SetValue(Vector3 value) {
    GetTransform().SetLocalAngles(value);
}

int TweenWidth::Value() const {
    const Widget* const widget = GetObject().Get<Widget>();
    return widget ? widget->Width() : 0;
}
void TweenWidth::SetValue(int value) {
    if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetWidth(value);
    }
}

int TweenHeight::Value() const {
    const Widget* const widget = GetObject().Get<Widget>();
    return widget ? widget->Height() : 0;
}
void TweenHeight::SetValue(int value) {
    if (Widget* const widget = GetObject().Get<Widget>()) {
        widget->SetHeight(value);
    }
}

// --- cameras and sounds ---

REGISTER_COMPONENT(TweenFieldOfView);
REGISTER_COMPONENT(TweenOrthographicSize);
REGISTER_COMPONENT(TweenVolume);

float TweenFieldOfView::Value() const {
    const Camera* const camera = GetObject().Get<Camera>();
    return camera ? camera->settings.fieldOfView : 0;
}
void TweenFieldOfView::SetValue(float value) {
    if (Camera* const camera = GetObject().Get<Camera>()) {
        camera->settings.fieldOfView = value;
    }
}

float TweenOrthographicSize::Value() const {
    const Camera* const camera = GetObject().Get<Camera>();
    return camera ? camera->settings.size : 0;
}
void TweenOrthographicSize::SetValue(float value) {
    if (Camera* const camera = GetObject().Get<Camera>()) {
        camera->settings.size = value;
    }
}

float TweenVolume::Value() const {
    const Source* const source = GetObject().Get<Source>();
    return source ? source->Volume() : 0;
}
void TweenVolume::SetValue(float value) {
    if (Source* const source = GetObject().Get<Source>()) {
        source->SetVolume(value);
    }
}

// --- from object to object ---

REGISTER_COMPONENT(TweenTransform);

// Position and rotation are those in the world, so the two objects may have different parents; the
// scale is the local one.
TweenTransform::Pose TweenTransform::PoseOf(const Object& object) {
    const Transform& transform = object.GetTransform();
    return {transform.Position(), transform.Rotation(), transform.LocalScale()};
}

TweenTransform& TweenTransform::Begin(Object& object, float seconds, Object* from, Object& to) {
    TweenTransform& tween = object.GetOrAdd<TweenTransform>();
    tween.from = from;
    tween.to = &to;
    // Taken before Start(), which may already apply the end.
    tween.m_start = PoseOf(object);
    tween.Start(seconds);
    return tween;
}

// Reads both poses anew at each step, so it follows objects that move meanwhile. Without a target
// the object stays where it is, while the tween runs on.
void TweenTransform::Apply(float part) {
    if (!to) {
        return;
    }
    const Pose begin = from ? PoseOf(*from) : m_start;
    const Pose end = PoseOf(*to);
    Transform& transform = GetTransform();
    transform.SetPosition(Between(begin.position, end.position, part));
    // Takes the shorter way round, unlike TweenRotation.
    transform.SetRotation(glm::slerp(begin.rotation, end.rotation, part));
    transform.SetLocalScale(Between(begin.scale, end.scale, part));
}

void TweenTransform::Describe(Fields& fields) {
    DescribeTween(fields);
    fields.Add("from", &TweenTransform::from);
    fields.Add("to", &TweenTransform::to);
}

// --- shaking ---

TweenShake& TweenShake::Begin(Object& object, float seconds, Vector3 amount) {
    TweenShake& tween = object.GetOrAdd<TweenShake>();
    tween.SetEnabled(false); // back to the middle, if it was shaking
    tween.amount = amount;
    tween.Start(seconds);
    return tween;
}

// The base class restarts the delay. The resting place is noted at each enabling, before a step
// has moved the object.
void TweenShake::OnEnable() {
    Tween::OnEnable();
    m_rest = GetTransform().LocalPosition();
}

// This also undoes whatever else has moved the object since it was enabled.
void TweenShake::OnDisable() {
    GetTransform().SetLocalPosition(m_rest);
}

void TweenShake::Apply(float part) {
    constexpr Vector3 Pace{67, 79, 53}; // radians a second, so that no axis repeats another
    // Counting in seconds keeps the pace the same for any duration: a longer shake swings more
    // often, not more slowly.
    const float seconds = part * duration;
    // At part 0 the sine is 0 and at part 1 the last factor is, so it starts and ends at rest.
    // Halfway, the swing reaches at most half the amount.
    GetTransform().SetLocalPosition(m_rest + amount * glm::sin(Pace * seconds) * (1 - part));
}

// --- plain numbers ---

TweenValue& TweenValue::Begin(Object& object, float seconds, float from, float to, std::function<void(float)> onStep) {
    TweenValue& tween = object.GetOrAdd<TweenValue>();
    tween.m_from = from;
    tween.m_to = to;
    tween.m_onStep = std::move(onStep);
    tween.Start(seconds);
    return tween;
}

// Calls a copy, because a Begin() from within replaces m_onStep while the function is still
// running. An empty function is skipped.
void TweenValue::Apply(float part) {
    if (const std::function<void(float)> onStep = m_onStep) { // it may start the tween anew
        onStep(Between(m_from, m_to, part));
    }
}

} // namespace engine
