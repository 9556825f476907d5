/*
 * Scrolls the content of a clipping panel by finger, wheel, momentum, spring and scroll bars.
 * DragScroll relays touches to the view; Drag only notes where the finger is, and the late update
 * moves the content, by FollowFinger during a drag or by Glide while momentum is left. Springs run
 * in a component of their own and clear the momentum when they start, so the two do not compete.
 * Move shifts the content and marks the bars as old for a late update to refresh. CenterOnChild
 * waits until a drag or glide ends and springs the nearest row to the middle.
 */
#include "engine/ui/ScrollView.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Pictures.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/FingerPoint.hpp"
#include "engine/ui/Touch.hpp"

#include <algorithm>
#include <cmath>

namespace engine {

REGISTER_COMPONENT(ScrollView);
REGISTER_COMPONENT(DragScroll);
REGISTER_COMPONENT(CenterOnChild);

namespace {

constexpr float Near = 0.1f;         // units that nobody sees
constexpr float SlowestGlide = 10;   // units a second
constexpr float FastestCrawl = 100;  // the finger still hits the row that it means
constexpr float WheelStep = 0.2f;    // of the window, for each line
constexpr float WheelBraking = 12;   // of momentum, a second
constexpr float OutsideBraking = 25; // beyond the ends
constexpr float FreshMomentum = 20;  // how fast the finger's old speed is forgotten, a second

bool IsZero(Vector3 way) {
    return glm::length(way) < Near;
}

} // namespace

// Moves the content of the scroll view on the same object to a place. It is a component of its own because it goes on
// while the scroll view is disabled.
class ContentSpring final : public Component {
public:
    void Start(Vector3 target, float strength) {
        m_target = target;
        m_strength = strength;
        m_running = true;
    }
    void Stop() { m_running = false; }
    bool IsRunning() const { return m_running; }

    void OnLateUpdate() override {
        ScrollView* const view = m_running ? GetObject().Get<ScrollView>() : nullptr;
        if (!view) {
            return;
        }
        Vector3 way = m_target - GetTransform().LocalPosition();
        // The share taken depends on the time passed, so the course is the same at other frame
        // rates: strength 13 at 1/60 s takes 1 - exp(-0.217) = 0.195 of the way.
        const Vector3 step = way * (1 - std::exp(-m_strength * Clock::RealDelta()));
        // Such an approach would not arrive by itself, so the last stretch below Near is taken
        // whole. The spring ends before the calls below, which lets AdjustSpring start a new one.
        if (IsZero(way - step)) {
            m_running = false;
        } else {
            way = step;
        }
        view->Move(way);
        view->AdjustSpring(way);
    }

private:
    Vector3 m_target{0};
    float m_strength = 0;
    bool m_running = false;
};

// --- moving ---

void ScrollView::MoveRelative(Vector3 relative) {
    Move(relative);
}

void ScrollView::Move(Vector3 relative) {
    GetTransform().SetLocalPosition(GetTransform().LocalPosition() + relative);
    Panel& panel = GetPanel();
    // The window shifts by the opposite amount in the content's space: content raised by 30 gets
    // an offset 30 lower, and the window stands still on the screen.
    panel.SetClipOffset(panel.ClipOffset() - Vector2(relative));
    m_barsOld = true;
}

Vector3 ScrollView::Along(Vector3 way) const {
    return {movement == Movement::Vertical ? 0 : way.x, movement == Movement::Horizontal ? 0 : way.y, 0};
}

void ScrollView::SpringTo(Vector3 localPosition, float strength) {
    m_momentum = Vector3(0);
    GetObject().GetOrAdd<ContentSpring>().Start(localPosition, strength);
}

void ScrollView::SpringToMiddle(Vector3 point, float strength) {
    SpringTo(GetTransform().LocalPosition() + Along(Window().centre - point), strength);
}

void ScrollView::StopSpring() {
    if (ContentSpring* const spring = GetObject().Get<ContentSpring>()) {
        spring->Stop();
    }
}

bool ScrollView::Springing() const {
    const ContentSpring* const spring = GetObject().Get<ContentSpring>();
    return spring && spring->IsRunning();
}

// --- where the content is ---

Panel& ScrollView::GetPanel() const {
    return GetObject().GetOrAdd<Panel>();
}

Bounds ScrollView::Window() const {
    const Panel& panel = GetPanel();
    const Panel::Region region = panel.FinalClipRegion();
    // Soft edges do not count: a region 400 wide with a softness of 10 has a half width of 190
    // here.
    const Vector2 half = glm::max(region.size / 2.0f - panel.ClipSoftness(), Vector2(0));
    return {{region.centre, 0}, {half, 0}};
}

Bounds ScrollView::ContentBounds() const {
    Bounds bounds;
    bool any = false;
    for (const Widget* const widget : GetObject().GetAllBelow<Widget>(Object::Find::Active)) {
        const Rect rect = widget->LocalRect();
        const Matrix toView = GetTransform().WorldToLocal() * widget->GetTransform().LocalToWorld();
        for (const Vector2 corner : {Vector2(0, 0), Vector2(1, 0), Vector2(0, 1), Vector2(1, 1)}) {
            const Vector2 point = Vector2(rect.x, rect.y) + corner * Vector2(rect.width, rect.height);
            const Vector3 inView = toView * Vector4(point, 0, 1);
            // The box starts at the first corner; started at the origin it would take in that
            // point even with no widget near it.
            if (!std::exchange(any, true)) {
                bounds.centre = inView;
            }
            bounds.Include(inView);
        }
    }
    return bounds;
}

// Returns the correction to add to a step not yet made. A negative low is a gap at the left or
// bottom, a positive high one at the right or top: with the window from -100 to 100 and content
// from -90 to 300, low is -10, so the content goes left by 10.
Vector3 ScrollView::WayBack(Vector3 relative) const {
    const Bounds content = ContentBounds();
    const Bounds window = Window();
    Vector3 way(0);
    for (int axis = 0; axis < 2; ++axis) {
        const float low = window.Min()[axis] - content.Min()[axis] - relative[axis];
        const float high = window.Max()[axis] - content.Max()[axis] - relative[axis];
        if (content.extents[axis] <= window.extents[axis]) { // stands at its beginning
            way[axis] = axis == 0 ? low : high;
        } else if (low < 0 || high > 0) {
            way[axis] = low < 0 ? low : high;
        }
    }
    way = Along(way);
    return content.extents == Vector3(0) || IsZero(way) ? Vector3(0) : way;
}

bool ScrollView::RestrictWithinBounds(bool atOnce) {
    const Vector3 way = WayBack();
    if (way == Vector3(0)) {
        return false;
    }
    m_momentum = Vector3(0);
    if (atOnce) {
        MoveRelative(way);
    } else {
        SpringTo(GetTransform().LocalPosition() + way);
    }
    return true;
}

void ScrollView::ResetPosition() {
    // A spring left running would pull the content away again.
    StopSpring();
    m_momentum = Vector3(0);
    const Bounds content = ContentBounds();
    if (content.extents != Vector3(0)) {
        const Bounds window = Window();
        MoveRelative(Along({window.Min().x - content.Min().x, window.Max().y - content.Max().y, 0}));
    }
}

Vector2 ScrollView::Scroll() const {
    const Bounds content = ContentBounds();
    const Bounds window = Window();
    // Content 1000 high in a window of 400 has 600 of room; with its top 150 above the window's,
    // the scroll is 150 / 600 = 0.25. Content that fits gives 0.
    const Vector3 room = 2.0f * (content.extents - window.extents);
    const Vector2 gone(window.Min().x - content.Min().x, content.Max().y - window.Max().y);
    return {room.x > 0 ? std::clamp(gone.x / room.x, 0.0f, 1.0f) : 0,
            room.y > 0 ? std::clamp(gone.y / room.y, 0.0f, 1.0f) : 0};
}

void ScrollView::SetScroll(Vector2 scroll) {
    StopSpring();
    m_momentum = Vector3(0);
    const Vector2 room = glm::max(2.0f * Vector2(ContentBounds().extents - Window().extents), Vector2(0));
    // More scroll moves the content left or up: from 0.25 to 0.5 with 600 of room it rises by 150.
    const Vector2 way = (scroll - Scroll()) * room;
    MoveRelative(Along({-way.x, way.y, 0}));
}

// --- fingers and momentum ---

void ScrollView::Press(bool down) {
    const Object* const parent = GetObject().Parent();
    // Read in the parent's space, because the view's own space moves along with the content.
    const std::optional<Vector2> finger = parent ? FingerOn(parent->GetTransform()) : std::nullopt;
    if (down && Running() && finger) {
        // Who catches a moving list holds it and does not mean the row under the finger.
        m_dragging = Springing() || glm::length(m_momentum) > FastestCrawl;
        if (m_dragging) {
            Touch::Current()->mayClick = false;
        }
        // Only now, since the test above asks for the spring and the momentum that are cleared
        // here.
        StopSpring();
        m_momentum = Vector3(0);
        m_pressed = true;
        m_finger = Vector3(*finger, 0);
        m_grip = m_finger - GetTransform().LocalPosition();
    } else if (!down && m_pressed) {
        m_pressed = false;
        const Touch* const touch = Touch::Current();
        const bool windowLeft = touch && touch->position.x < 0;
        if (m_dragging && touch && touch->moved != Vector2(0) && !windowLeft) {
            FollowFinger(); // in the same frame: all of a flick on slow machines
        }
        // A press that never became a drag ends here and tells nobody. The flag falls first, so
        // listeners find Dragging() false.
        if (!std::exchange(m_dragging, false)) {
            return;
        }
        if (dragEffect == DragEffect::None) {
            m_momentum = Vector3(0);
        }
        if (restrictWithinPanel && Springs()) {
            RestrictWithinBounds(false);
        }
        onDragFinished.Tell();
    }
}

void ScrollView::Drag() {
    const std::optional<Vector2> finger = m_pressed ? FingerOn(GetObject().Parent()->GetTransform()) : std::nullopt;
    const auto allSeen = [this] {
        const Vector3 more = Along(ContentBounds().extents - Window().extents);
        return more.x <= 0 && more.y <= 0;
    };
    if (finger && (m_dragging || !dragOnlyWhenNeeded || !allSeen())) {
        m_dragging = true;
        m_finger = Vector3(*finger, 0);
    }
}

void ScrollView::FollowFinger() {
    const Vector3 before = GetTransform().LocalPosition();
    // Measured from the grip instead of the last step, so errors do not add up and the content
    // finds the finger again after an end held it back.
    Vector3 way = Along(m_finger - m_grip - before);
    if (restrictWithinPanel) {
        // With springs the content goes half as far beyond its ends as the finger: 60 too far
        // gives 60 - 30 = 30, and in the next frame the remaining 30 minus half of 60 is 0, so it
        // rests there. Without springs the whole excess is taken back.
        way += WayBack(way) * (Springs() ? 0.5f : 1.0f);
    }
    if (way != Vector3(0)) {
        MoveRelative(way);
    }
    const bool isKnown = way != Vector3(0) || !Pictures::CatchesUp(); // else the finger may move on
    if (const float seconds = Pictures::Delta(); seconds > 0 && isKnown) {
        const Vector3 speed = (GetTransform().LocalPosition() - before) / seconds;
        // At 1/60 s the old momentum keeps a weight of exp(-0.33) = 0.72, which evens out jerky
        // steps. A finger held still lets it fade, except in frames that catch up.
        m_momentum = Lerp(speed, m_momentum, std::exp(-FreshMomentum * seconds));
        m_wheeling = false;
    }
}

void ScrollView::SetCurrentMomentum(Vector3 momentum) {
    m_momentum = momentum;
    m_wheeling = false;
}

Vector3 ScrollView::MomentumWay() const {
    // Momentum that fades with exp(-b * t) covers momentum / b in all: an amount of 35 brakes with
    // 100 / 35 = 2.86, so 1000 units a second carry 350 units.
    return m_momentum / (m_wheeling ? WheelBraking : 100 / std::max(momentumAmount, 1.0f));
}

void ScrollView::Glide() {
    const bool outside = restrictWithinPanel && Springs() && WayBack() != Vector3(0);
    const float braking = outside ? OutsideBraking : m_wheeling ? WheelBraking : 100 / std::max(momentumAmount, 1.0f);
    const float left = std::exp(-braking * Clock::RealDelta());
    // This is the exact way under fading speed during the frame, so the sum over a glide does not
    // depend on the frame rate.
    Vector3 way = m_momentum * (1 - left) / braking;
    m_momentum *= left;
    if (restrictWithinPanel && !Springs()) {
        const Vector3 back = WayBack(way);
        way += back;
        m_momentum = back == Vector3(0) ? m_momentum : Vector3(0);
    }
    MoveRelative(way);
    // Beyond the ends a glide gives up at 100 units a second instead of 10 and leaves the rest to
    // a spring; onStopped is told only when no spring starts here. The momentum is cleared first
    // because Recenter reads it through MomentumWay.
    if (glm::length(m_momentum) < (outside ? 10 * SlowestGlide : SlowestGlide)) {
        m_momentum = Vector3(0);
        if (!outside || !RestrictWithinBounds(false)) {
            onStopped.Tell();
        }
    }
}

bool ScrollView::Wheel(float lines) {
    if (!Running() || m_pressed) {
        return false;
    }
    const Vector3 window = Window().extents * 2.0f * WheelStep;
    Vector3 way = movement == Movement::Horizontal ? Vector3(window.x, 0, 0) : Vector3(0, -window.y, 0);
    // A line is worth 80 units in a window 400 high. What is left of an earlier turn is added,
    // while a finger's momentum is replaced.
    way = way * lines + (m_wheeling ? MomentumWay() : Vector3(0));
    way += restrictWithinPanel ? WayBack(way) : Vector3(0);
    // At an end the correction cancels the step, and false lets the caller know that nothing
    // moved.
    if (IsZero(way)) {
        return false;
    }
    StopSpring();
    m_wheeling = true;
    m_momentum = way * WheelBraking;
    return true;
}

// --- the frame ---

void ScrollView::OnStart() {
    for (const Ref<ScrollBar>& bar : {m_horizontalBar, m_verticalBar}) {
        if (bar) {
            bar->onChange.Add(*this, "scroll", [this] { FollowBars(); });
        }
    }
}

void ScrollView::OnLateUpdate() {
    if (m_dragging) {
        FollowFinger();
    } else if (m_momentum != Vector3(0)) {
        Glide();
    }
    const bool hasSize = GetTransform().Scale() != Vector3(0); // a screen may grow from nothing
    // Until the scale is set the bars stay marked as old, since ContentBounds cannot invert a
    // matrix of scale zero.
    if (m_barsOld && hasSize && (m_horizontalBar || m_verticalBar)) {
        m_barsOld = false;
        UpdateBars();
    }
}

void ScrollView::OnDisable() {
    m_pressed = false;
    m_dragging = false;
    m_momentum = Vector3(0);
}

void ScrollView::ContentChanged() {
    m_barsOld = true;
}

void ScrollView::UpdateBars() {
    const Vector3 content = ContentBounds().extents;
    const Vector3 window = Window().extents;
    const Vector2 scroll = Scroll();
    // SetValue may tell onChange, and FollowBars would then stop the very spring or momentum that
    // moved the content.
    m_updatingBars = true;
    for (int axis = 0; axis < 2; ++axis) {
        const Ref<ScrollBar>& bar = axis == 0 ? m_horizontalBar : m_verticalBar;
        if (bar) {
            bar->GetObject().SetActive(content[axis] > window[axis] + Near);
            bar->SetBarSize(content[axis] > 0 ? window[axis] / content[axis] : 1);
            bar->SetValue(scroll[axis]);
        }
    }
    m_updatingBars = false;
}

void ScrollView::FollowBars() {
    if (!m_updatingBars) {
        const Vector2 scroll = Scroll();
        // A direction without a bar keeps the scroll it has.
        SetScroll(
            {m_horizontalBar ? m_horizontalBar->Value() : scroll.x, m_verticalBar ? m_verticalBar->Value() : scroll.y});
    }
}

void ScrollView::Describe(Fields& fields) {
    fields.Add("movement", &ScrollView::movement, {"horizontal", "vertical", "free"});
    fields.Add("drag effect", &ScrollView::dragEffect, {"none", "momentum", "momentum and spring"});
    fields.Add("restrict within panel", &ScrollView::restrictWithinPanel);
    fields.Add("drag only when needed", &ScrollView::dragOnlyWhenNeeded);
    fields.Add("momentum amount", &ScrollView::momentumAmount);
    fields.Add("horizontal bar", &ScrollView::m_horizontalBar);
    fields.Add("vertical bar", &ScrollView::m_verticalBar);
}

// --- who relays touches ---

ScrollView* DragScroll::View() const {
    return scrollView ? scrollView.Get() : GetObject().GetAbove<ScrollView>();
}

void DragScroll::OnPress(bool down) {
    if (ScrollView* const view = View()) {
        view->Press(down);
    }
}

void DragScroll::OnDrag(Vector2 /*pixels*/) {
    if (ScrollView* const view = View()) {
        view->Drag();
    }
}

bool DragScroll::OnWheel(float lines) {
    ScrollView* const view = View();
    return view && view->Wheel(lines);
}

void DragScroll::Describe(Fields& fields) {
    fields.Add("scroll view", &DragScroll::scrollView);
}

// --- one row in the middle ---

void CenterOnChild::CenterOn(Object& child) {
    m_centered = &child;
    if (ScrollView* const view = GetObject().GetAbove<ScrollView>()) {
        view->SpringToMiddle(view->GetTransform().ToLocal(child.GetTransform().Position()), strength);
    }
}

void CenterOnChild::Recenter() {
    ScrollView* const view = GetObject().GetAbove<ScrollView>();
    if (!view) {
        return;
    }
    // The content has yet to move by MomentumWay, so the row that will reach the middle lies that
    // far back: with 120 units upward to go, it is now 120 below the centre.
    const Vector3 middle = view->Window().centre - view->MomentumWay();
    const auto distance = [&](const Object& child) {
        return glm::distance(Vector2(view->GetTransform().ToLocal(child.GetTransform().Position())), Vector2(middle));
    };
    Object* nearest = nullptr;
    for (const auto& child : GetObject().Children()) {
        if (child->Active() && (!nearest || distance(*child) < distance(*nearest))) {
            nearest = child.get();
        }
    }
    if (nearest) {
        CenterOn(*nearest);
    }
}

void CenterOnChild::OnEnable() {
    if (ScrollView* const view = GetObject().GetAbove<ScrollView>()) {
        const auto recenter = [this] {
            if (Running()) {
                Recenter();
            }
        };
        view->onDragFinished.Add(*this, "center", recenter);
        view->onStopped.Add(*this, "center", recenter);
        Recenter();
    }
}

void CenterOnChild::Describe(Fields& fields) {
    fields.Add("strength", &CenterOnChild::strength);
}

} // namespace engine
