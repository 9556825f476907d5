/*
 * Turns a value from 0 to 1 into the size or place of widgets, and a finger's place back into a
 * value. SetValue limits and rounds the value, calls the virtual Redraw, so that each kind of bar
 * draws itself, and then tells onChange. Touches go from OnPress and OnDrag through FollowFinger
 * to the virtual Follow, which ends in SetValue. GetWay gives drawing and touch the same track, so
 * they agree on the direction.
 */
#include "engine/ui/ProgressBar.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/FingerPoint.hpp"
#include "engine/ui/Sprite.hpp"

#include <algorithm>
#include <cmath>

namespace engine {

REGISTER_COMPONENT(ProgressBar);
REGISTER_COMPONENT(Slider);
REGISTER_COMPONENT(ScrollBar);

namespace {
constexpr float ShortestBar = 40; // of a scroll bar, in units
}

// --- progress bar ---

Widget* ProgressBar::Background() const {
    return GetObject().Get<Widget>();
}

void ProgressBar::SetValue(float value) {
    value = value > 0 ? std::min(value, 1.0f) : 0; // also when it is not a number
    if (m_steps > 1) {
        const auto last = static_cast<float>(m_steps - 1);
        // With 5 steps 0.6 becomes round(2.4) / 4 = 0.5. The comparison comes after this, so a
        // drag within one step tells nobody.
        value = std::round(value * last) / last;
    }
    if (value == m_value) {
        return;
    }
    m_value = value;
    Redraw();
    Tell(onChange);
}

void ProgressBar::Redraw() {
    if (!m_foreground) {
        return;
    }
    Sprite* const sprite = m_foreground.As<Sprite>().Get();
    if (sprite && sprite->GetType() == Sprite::Type::Filled) {
        sprite->SetFillAmount(m_value);
        return;
    }
    // Must be read before the first shortening, since the widget then no longer shows its full
    // length.
    if (m_length == 0) {
        m_length = Axis() == 0 ? m_foreground->Width() : m_foreground->Height();
    }
    const int length = static_cast<int>(std::lround(static_cast<float>(m_length) * m_value));
    Axis() == 0 ? m_foreground->SetWidth(length) : m_foreground->SetHeight(length);
}

void ProgressBar::OnStart() {
    Redraw();
}

void ProgressBar::Describe(Fields& fields) {
    fields.Add("value", &ProgressBar::m_value);
    fields.Add("direction", &ProgressBar::m_direction,
               {"left to right", "right to left", "bottom to top", "top to bottom"});
    fields.Add("steps", &ProgressBar::m_steps);
    fields.Add("length", &ProgressBar::m_length);
    fields.Add("foreground", &ProgressBar::m_foreground);
}

// --- slider ---

Slider::Way Slider::GetWay() const {
    const Widget* const track = Background();
    if (!track) {
        return {};
    }
    const Rect rect = track->LocalRect();
    const float low = Axis() == 0 ? rect.x : rect.y;
    const float length = Axis() == 0 ? rect.width : rect.height;
    // Backwards, a track from -100 to 100 starts at 100 with length -200: value 0.25 stands at 50,
    // and FollowFinger turns 50 back into 0.25.
    return Backwards() ? Way{low + length, -length} : Way{low, length};
}

void Slider::PlaceAlong(Object& part, float place) const {
    Vector3 position = part.GetTransform().LocalPosition();
    position[Axis()] = place;
    part.GetTransform().SetLocalPosition(position);
}

void Slider::Redraw() {
    ProgressBar::Redraw();
    if (m_thumb) {
        const Way way = GetWay();
        PlaceAlong(*m_thumb, way.start + way.length * Value());
    }
}

void Slider::FollowFinger() {
    const std::optional<Vector2> point = FingerOn(GetTransform());
    const Way way = GetWay();
    if (point && way.length != 0) {
        Follow(((*point)[Axis()] - way.start) / way.length);
    }
}

void Slider::OnPress(bool down) {
    if (down) {
        FollowFinger();
    } else if (const std::function<void()> finished = onDragFinished) { // it may set another one
        finished();
    }
}

void Slider::OnDrag(Vector2 /*pixels*/) {
    FollowFinger();
}

void Slider::Describe(Fields& fields) {
    ProgressBar::Describe(fields);
    fields.Add("thumb", &Slider::m_thumb);
}

// --- scroll bar ---

void ScrollBar::SetBarSize(float size) {
    size = size > 0 ? std::min(size, 1.0f) : 0;
    if (size != m_barSize) {
        m_barSize = size;
        Redraw();
    }
}

float ScrollBar::ShownSize() const {
    const float length = std::abs(GetWay().length);
    // On a track of 400 the least is 40 / 400 = 0.1; the inner min keeps clamp's lower limit from
    // passing its upper one on a track under 40.
    return length > 0 ? std::clamp(m_barSize, std::min(ShortestBar / length, 1.0f), 1.0f) : 1;
}

void ScrollBar::Redraw() {
    if (!m_foreground) {
        return;
    }
    const Way way = GetWay();
    const float size = ShownSize();
    const int length = static_cast<int>(std::lround(std::abs(way.length) * size));
    Axis() == 0 ? m_foreground->SetWidth(length) : m_foreground->SetHeight(length);
    // The bar moves only through what it leaves free: on a track from 0 to 400, size 0.25 and
    // value 0.5 put it from 150 to 250. A pivot part of 0.5 then places it at 200.
    const float near = way.start + way.length * Value() * (1 - size);
    const float low = std::min(near, near + way.length * size);
    const float pivot = PivotPart(m_foreground->GetPivot())[Axis()];
    PlaceAlong(m_foreground->GetObject(), low + pivot * static_cast<float>(length));
}

void ScrollBar::OnPress(bool down) {
    // Reset first, because Slider::OnPress already leads to Follow, which takes the new grip.
    m_grip.reset();
    Slider::OnPress(down);
}

void ScrollBar::Follow(float part) {
    const float size = ShownSize();
    const float room = 1 - size;
    if (!m_grip) { // beside the bar its middle jumps under the finger
        const float grip = part - Value() * room;
        // Size 0.25 and value 0.5 put the bar from 0.375 to 0.625. A finger at 0.45 gets grip
        // 0.075 and leaves the value alone; one at 0.9 gets 0.125 and gives 1.03, which SetValue
        // limits to 1.
        m_grip = grip >= 0 && grip <= size ? grip : size / 2;
    }
    if (room > 0) {
        SetValue((part - *m_grip) / room);
    }
}

} // namespace engine
