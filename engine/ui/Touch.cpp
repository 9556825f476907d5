#include "engine/ui/Touch.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Pictures.hpp"
#include "engine/input/Input.hpp"
#include "engine/ui/EventCamera.hpp"
#include "engine/ui/TouchListener.hpp"
#include "engine/ui/UiRoot.hpp"

#include <algorithm>
#include <list>

namespace engine {

namespace {

struct State {
    std::list<Touch> fingers; // a list: listeners may hold on to one while others come and go
    Touch mouse;              // while no button is down
    Touch tapped;             // the last finger that came and went without moving, unless it came late
    double tappedAt = -1;
    double lastTapAt = -1;  // also one that came late
    std::string met;        // by that one
    double metOtherAt = -1; // when one last met something else
    Ref<Object> selected;
    Touch* current = nullptr;
};
State& Get() {
    static State state;
    return state;
}

// Calls one function of every listener on the object, controls first.
template <class Function>
void Notify(Touch& touch, const Ref<Object>& object, const Function& function) {
    if (!object) {
        return;
    }
    std::vector<std::pair<Ref<Component>, TouchListener*>> listeners;
    for (const auto& component : object->Components()) {
        if (auto* const listener = dynamic_cast<TouchListener*>(component.get())) {
            listeners.emplace_back(component.get(), listener);
        }
    }
    std::ranges::stable_partition(listeners, [](const auto& each) { return dynamic_cast<Control*>(each.second); });
    Touch* const before = std::exchange(Get().current, &touch);
    for (const auto& [component, listener] : listeners) {
        if (component && component->Running()) {
            Guarded([&] { function(*listener); });
        }
    }
    Get().current = before;
}

bool Refuses(const Object& object) {
    return std::ranges::any_of(object.Components(), [](const auto& component) {
        const auto* const control = dynamic_cast<const Control*>(component.get());
        return control && control->Refuses();
    });
}

void Hover(Touch& touch, const Ref<Object>& object) {
    const Ref<Object> before = touch.hovered;
    if (before == object) {
        return;
    }
    touch.hovered = object;
    Notify(touch, before, [](TouchListener& listener) { listener.OnHover(false); });
    Notify(touch, object, [](TouchListener& listener) { listener.OnHover(true); });
}

void LookUnder(Touch& touch) {
    const EventCamera::Hit hit = EventCamera::Under(touch.position);
    if (hit.camera) {
        touch.camera = hit.camera;
    }
    Hover(touch, hit.object);
}

// The last tap that was heard, if one on this would quickly follow it. Who hammers on without a pause means the same
// thing still, until he has had the time to see what has come there.
const Touch* TapBefore(Vector2 position, const std::string& target) {
    constexpr float Near = 30;     // units: no finger comes down twice on the same spot
    constexpr double Notice = 1.0; // seconds
    const State& state = Get();
    const bool near = glm::distance(position, state.tapped.position) <= Near * UiRoot::PixelsPerUnit();
    const double cameAt = target == state.met ? state.metOtherAt : state.lastTapAt; // or later
    const bool hammers = Touch::SoonAfter(state.lastTapAt) && Clock::RealTime() < cameAt + Notice;
    return near && (hammers || Touch::SoonAfter(state.tappedAt)) ? &state.tapped : nullptr;
}

// With the names of all above: a list that was filled anew has the same button there.
std::string NameOf(const Object* object) {
    std::string name;
    for (; object; object = object->Parent()) {
        name += object->Name() + '/';
    }
    return name;
}

void Press(Touch& touch) {
    touch.pressed = touch.hovered;
    touch.pressedAt = touch.pressed ? touch.pressed->GetTransform().Position() : Vector3(0);
    touch.target = NameOf(touch.pressed.Get());
    const Touch* const before = TapBefore(touch.position, touch.target);
    const bool same = before && before->target == touch.target;
    touch.again = same && !before->again && Touch::SoonAfter(Get().tappedAt); // a third quick tap begins anew
    touch.late = before && !same;
    EventCamera::Select(touch.pressed.Get());
    Notify(touch, touch.pressed, [](TouchListener& listener) { listener.OnPress(true); });
}

bool HasMoved(const Touch& touch) {
    return glm::length(touch.movedTotal) > Touch::DragDistance * UiRoot::PixelsPerUnit();
}

void Move(Touch& touch) {
    touch.movedTotal += touch.moved;
    if (!touch.dragged && touch.pressed && HasMoved(touch)) {
        touch.mayClick = false;
        touch.dragged = touch.pressed;
        Notify(touch, touch.dragged, [](TouchListener& listener) { listener.OnDragStart(); });
    }
    if (touch.dragged && touch.moved != Vector2(0)) {
        Notify(touch, touch.dragged, [&](TouchListener& listener) { listener.OnDrag(touch.moved); });
    }
}

void Click(Touch& touch, const Ref<Object>& object) {
    if (!Refuses(*object)) {
        Notify(touch, object, [](TouchListener& listener) { listener.OnClick(); });
    }
}

// What it pressed may have moved away from under it: screens fly in, on slow machines in leaps.
bool HasLeft(const Touch& touch) {
    const bool sameSpot = touch.pressed->GetTransform().Position() == touch.pressedAt;
    return !sameSpot && !HasMoved(touch) && EventCamera::Reaches(touch.pressed.Get());
}

void Release(Touch& touch) {
    if (!HasMoved(touch)) {
        if (Get().met != touch.target) {
            Get().met = touch.target;
            Get().metOtherAt = Get().lastTapAt;
        }
        Get().lastTapAt = Clock::RealTime();
        if (!touch.late) {
            Get().tapped = touch;
            Get().tappedAt = Clock::RealTime();
        }
    }
    Notify(touch, touch.pressed, [](TouchListener& listener) { listener.OnPress(false); });
    const Ref<Object> target = touch.hovered;
    if (touch.dragged) {
        if (target && target != touch.dragged) {
            Notify(touch, target, [&](TouchListener& listener) {
                if (touch.dragged) {
                    listener.OnDrop(*touch.dragged);
                }
            });
        }
        Notify(touch, touch.dragged, [](TouchListener& listener) { listener.OnDragEnd(); });
    } else if (touch.mayClick && !touch.late && touch.pressed && (target == touch.pressed || HasLeft(touch))) {
        Click(touch, Ref(touch.pressed));
    }
}

void Handle(const Input::Touch& input) {
    State& state = Get();
    const bool began = input.phase == Input::Phase::Began;
    auto found = std::ranges::find(state.fingers, input.finger, &Touch::finger);
    if (found == state.fingers.end()) {
        if (!began) {
            return;
        }
        // The mouse has hovered already.
        found = state.fingers.insert(found, input.finger == 0 ? std::exchange(state.mouse, {}) : Touch());
        found->finger = input.finger;
    }
    Touch& touch = *found;
    touch.position = input.position;
    touch.moved = input.moved;
    LookUnder(touch);
    if (began) {
        const bool alone = state.fingers.size() == 1;
        if (alone || !touch.camera || touch.camera->manyFingers) {
            Press(touch);
        }
    }
    Move(touch);
    if (input.phase == Input::Phase::Ended) {
        Release(touch);
        Hover(touch, nullptr);
        state.fingers.erase(found);
    }
}

void HoverWithMouse() {
    constexpr int64_t LookAgain = 6; // frames: something may have come under a mouse at rest
    Touch& mouse = Get().mouse;
    if (mouse.position != Input::PointerPosition() || Clock::Frame() % LookAgain == 0) {
        mouse.position = Input::PointerPosition();
        LookUnder(mouse);
    }
}

void TurnWheel(float lines) {
    bool used = false;
    Touch* const touch = Touch::Find(0) ? Touch::Find(0) : &Get().mouse;
    for (Ref<Object> object = EventCamera::Under(Input::PointerPosition()).object; object && !used;
         object = object->Parent()) {
        Notify(*touch, object, [&](TouchListener& listener) { used = used || listener.OnWheel(lines); });
    }
}

} // namespace

Touch* Touch::Current() {
    return Get().current;
}

// It may have come at any time since the last picture.
bool Touch::SoonAfter(double moment) {
    constexpr double Quick = 0.4; // seconds from the one to the other
    const double pause = Clock::RealTime() - moment;
    return pause >= 0 && pause <= Quick + Pictures::Delta();
}

Touch* Touch::Find(int finger) {
    const auto found = std::ranges::find(Get().fingers, finger, &Touch::finger);
    return found == Get().fingers.end() ? nullptr : &*found;
}

void Touch::Click(Object& object) {
    engine::Click(Current() ? *Current() : Get().mouse, &object);
}

void Touch::LetGo(const Object& object) {
    for (Touch& touch : Get().fingers) {
        touch.mayClick = touch.mayClick && !(touch.pressed && touch.pressed->IsBelow(object));
    }
}

bool Touch::MayTap(Vector2 position) {
    const std::string target = NameOf(EventCamera::Under(position).object);
    const Touch* const before = TapBefore(position, target);
    return !before || before->target == target;
}

void Touch::HandleAll() {
    for (const Input::Touch& input : std::vector(Input::Touches())) {
        Handle(input);
    }
    if (Get().fingers.empty()) {
        HoverWithMouse();
    }
    if (Input::Wheel() != 0) {
        TurnWheel(Input::Wheel());
    }
}

Object* EventCamera::Selected() {
    return Get().selected.Get();
}

void EventCamera::Select(Object* object) {
    const Ref<Object> before = Get().selected;
    if (before.Get() == object) {
        return;
    }
    Touch* const touch = Touch::Current() ? Touch::Current() : &Get().mouse;
    Get().selected = object;
    Notify(*touch, before, [](TouchListener& listener) { listener.OnSelect(false); });
    Notify(*touch, object, [](TouchListener& listener) { listener.OnSelect(true); });
}

} // namespace engine
