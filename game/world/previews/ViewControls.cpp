/*
 * Components that turn touches, drags, the wheel and keys into changes of size, place or messages.
 * ZoomControl, TaplyDragY and SimulateGamepad ask for input in each update, while EasyDragCamera
 * is called by its widget. The classes derived from DragOwner share s_dragOwner, so a TaplyDragY
 * moves only while it is the one registered there. EasyDragCamera does not take part in this.
 */
#include "game/world/previews/ViewControls.hpp"

#include "engine/input/Input.hpp"
#include "engine/ui/Tween.hpp"
#include "engine/ui/UiRoot.hpp"

namespace game {

namespace Input = engine::Input;
using engine::Vector2;
using engine::Vector3;

REGISTER_COMPONENT(ZoomControl);
REGISTER_COMPONENT(TaplyDragY);
REGISTER_COMPONENT(EasyDragRole);
REGISTER_COMPONENT(EasyDragCamera);
REGISTER_COMPONENT(SimulateGamepad);

// --- ZoomControl ---

void ZoomControl::OnStart() {
    // Both limits are counted from this size. Only x is read, so the object should be scaled
    // evenly.
    m_initialScale = GetTransform().LocalScale().x;
}

void ZoomControl::OnUpdate() {
    const std::vector<Input::Touch>& fingers = Input::Touches();
    // At least two fingers have to be down, and one of the first two must have moved in this
    // frame; further fingers are ignored.
    if (fingers.size() < 2 || (fingers[0].phase != Input::Phase::Moved && fingers[1].phase != Input::Phase::Moved)) {
        return;
    }
    const float distance = glm::distance(fingers[0].position, fingers[1].position);
    // Only the direction of the change counts: a wide and a narrow movement both give one step of
    // ScaleSpeed.
    const bool spreads = distance > std::exchange(m_oldDistance, distance);
    const Vector3 scale = GetTransform().LocalScale();
    // The limit is tested before the step, so the size can pass it by one step. From 1 with the
    // default values, nine steps give about 2.36, still below 2.5, and the tenth gives about 2.59.
    if (spreads && scale.x < m_initialScale * MaxScale) {
        GetTransform().SetLocalScale(scale * (1 + ScaleSpeed));
    } else if (!spreads && scale.x > m_initialScale * MinScale) {
        GetTransform().SetLocalScale(scale * (1 - ScaleSpeed));
    }
}

void ZoomControl::Describe(engine::Fields& fields) {
    fields.Add("ScaleSpeed", &ZoomControl::ScaleSpeed);
    fields.Add("MaxScale", &ZoomControl::MaxScale);
    fields.Add("MinScale", &ZoomControl::MinScale);
}

// --- drags anywhere ---

namespace {

// Null while drags belong to nobody.
engine::Ref<DragOwner> s_dragOwner;

} // namespace

void DragOwner::OnEnable() {
    s_dragOwner = this;
}

void DragOwner::OnDisable() {
    s_dragOwner = nullptr;
}

// Compared by identity: an owner that was replaced stays enabled, but its drags stop.
bool DragOwner::HasDrags() const {
    return s_dragOwner.Get() == this;
}

void TaplyDragY::OnStart() {
    m_worldCamera = GetObject().Get<engine::Camera>();
    engine::Object& root = GetObject().Root();
    m_boxBounds = root.Get<engine::BoxCollider>();
    // A box that the root already has is used again, and its centre and size are overwritten
    // below.
    if (!m_boxBounds) {
        m_boxBounds = &root.Add<engine::BoxCollider>();
    }
    m_boxBounds->SetCentre({0, 0, 40});
    m_boxBounds->SetSize({46, 100, 1});
}

void TaplyDragY::OnUpdate() {
    const Vector2 pointer = Input::PointerPosition();
    // Losing the drags in the middle of one ends it. Getting them back does not resume it; that
    // takes a new press.
    if (!HasDrags() || !Input::PointerIsDown()) {
        m_drag = {};
    } else if (Input::PointerWentDown()) {
        BeginDrag(pointer);
    } else if (m_drag) {
        constexpr float Share = 0.67f; // of the way, each frame
        const Vector3 now = GetTransform().Position();
        // Reckoned from the start of the drag, not from the last frame, so the smoothing below
        // does not distort the goal. The camera goes against the pointer: from height 20, a
        // pointer y grown by 50 at 0.02 metres per pixel gives 19.
        const float height = m_drag->height - (pointer.y - m_drag->pointer.y) * m_drag->metresPerPixel;
        // A height outside the band is not clamped; the camera just stays for this frame. With the
        // default limit of 23 and the camera at 10, a goal of 12 is refused (22) and one of 14 is
        // accepted (24).
        if (height >= m_bottomMaxValue && height <= m_topMaxValue && height + now.y > m_limitValue) {
            // On the way from 20 to 19 the first frame reaches 19.33 and the second about 19.11.
            GetTransform().SetPosition({now.x, now.y + (height - now.y) * Share, now.z});
        }
    }
}

void TaplyDragY::BeginDrag(Vector2 pointer) {
    constexpr float Farthest = 1000, Depth = 10;
    // Only a press whose ray meets the box starts a drag, so a press beside it has no effect until
    // the pointer goes down again.
    if (m_worldCamera && m_boxBounds && m_boxBounds->Hit(m_worldCamera->RayThrough(pointer), Farthest)) {
        const float metres =
            glm::distance(m_worldCamera->ScreenToWorld({100, 0, Depth}), m_worldCamera->ScreenToWorld({800, 0, Depth}));
        m_drag = Drag{pointer, GetTransform().Position().y, metres / 100};
    }
}

void TaplyDragY::MoveTo(Vector3 start) {
    constexpr float Seconds = 0.3f;
    // The present place is read as the goal before the object is set back to the start, from where
    // the tween begins.
    const Vector3 end = GetTransform().LocalPosition();
    GetTransform().SetLocalPosition(start);
    auto& glide = engine::TweenPosition::Begin(GetObject(), Seconds, end);
    glide.easing = engine::Tween::Easing::EaseIn;
    glide.onFinished.Add(
        *this, "",
        [finished = std::exchange(onFristDragFinshed, {})] {
            if (finished) {
                finished();
            }
        },
        engine::Listeners<>::Times::Once);
}

void TaplyDragY::Describe(engine::Fields& fields) {
    fields.Add("m_bottomMaxValue", &TaplyDragY::m_bottomMaxValue);
    fields.Add("m_topMaxValue", &TaplyDragY::m_topMaxValue);
    fields.Add("m_limitValue", &TaplyDragY::m_limitValue);
}

// --- EasyDragCamera ---

void EasyDragCamera::OnDrag(Vector2 pixels) {
    // Pixels become units of the UI, so that the same drag goes equally far at each resolution.
    Move(pixels / engine::UiRoot::PixelsPerUnit());
}

bool EasyDragCamera::OnWheel(float lines) {
    constexpr float Line = 100; // units, about as far as lists go
    // Two lines of the wheel move the object by -200 in y, within the same limits as a drag.
    Move({0, -Line * lines});
    return true;
}

void EasyDragCamera::Move(Vector2 way) {
    if (dragTrans) {
        const Vector2 from(rect.x, rect.y), to = from + Vector2(rect.width, rect.height);
        const Vector2 place = Vector2(dragTrans->GetTransform().LocalPosition()) + way;
        // A place beyond the edge is cut off and the excess forgotten: with x from 0 to 300, a
        // move of 50 from 290 ends at 300, and a move back takes effect at once. The rectangle
        // needs a width and height of zero or more, and z becomes 0 with each move.
        dragTrans->GetTransform().SetLocalPosition({glm::clamp(place, from, to), 0});
    }
}

void EasyDragCamera::Describe(engine::Fields& fields) {
    fields.Add("dragTrans", &EasyDragCamera::dragTrans);
}

// --- SimulateGamepad ---

void SimulateGamepad::OnUpdate() {
    constexpr struct {
        const char* key;
        const char* message;
        const char* pressed;
        const char* released = nullptr; // nothing is told then
    } Keys[] = {
        {"Up", "ReceiveLeftStickMessage", "0,1", "0,0"},    {"Down", "ReceiveLeftStickMessage", "0,-1", "0,0"},
        {"Left", "ReceiveLeftStickMessage", "-1,0", "0,0"}, {"Right", "ReceiveLeftStickMessage", "1,0", "0,0"},
        {"Keypad 0", "ReceiveButtomDownMessage", "19"}, // the cross, upwards
        {"Keypad 1", "ReceiveButtomDownMessage", "99"}, // X, Y, A, B
        {"Keypad 2", "ReceiveButtomDownMessage", "100"},    {"Keypad 3", "ReceiveButtomDownMessage", "96"},
        {"Keypad 4", "ReceiveButtomDownMessage", "97"},     {"Keypad 5", "ReceiveButtomDownMessage", "4"}, // back
        {"Keypad 6", "ReceiveButtomDownMessage", "108"},                                                   // start
        {"Keypad 7", "ReceiveButtomDownMessage", "102"}, // at the shoulders
        {"Keypad 8", "ReceiveButtomDownMessage", "103"},    {"1", "ReceivePressureMessage", "104,1", "104,0"},
        {"2", "ReceivePressureMessage", "105,1", "105,0"},
    };
    // Only changes are told, so a held key is not repeated. Each stick key speaks for itself: Up
    // and then Right tells "0,1" and then "1,0", not a diagonal, and letting go of either tells
    // "0,0".
    for (const auto& [key, message, pressed, released] : Keys) {
        if (Input::KeyWentDown(key)) {
            GetObject().Tell(message, std::string(pressed));
        } else if (released && Input::KeyWentUp(key)) {
            GetObject().Tell(message, std::string(released));
        }
    }
}

} // namespace game
