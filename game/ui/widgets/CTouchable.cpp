/*
 * Gives a widget the components for touch when they are first needed, and hangs the handlers on
 * them. A long press takes two: UIPressingItem has the times and ButtonEvent the callback. The
 * three drag setters share the one component that Drag() finds or adds. Their callbacks pass the
 * press through DragState, where a subclass can put its own state instead.
 */
#include "game/ui/widgets/CTouchable.hpp"

#include "engine/physics/Collider.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/widgets/ButtonEvent.hpp"
#include "game/ui/widgets/UIDragDropItemExtend.hpp"
#include "game/ui/widgets/UIPressingItem.hpp"

namespace game {

// The header only declares the component types, so the body stands here, where they are complete.
template <class T>
T* CTouchable::GetOrAdd() {
    return ElementObj() ? &ElementObj()->GetOrAdd<T>() : nullptr;
}

ButtonEvent* CTouchable::Event() {
    return GetOrAdd<ButtonEvent>();
}

UIPressingItem* CTouchable::MyPressing() {
    return GetOrAdd<UIPressingItem>();
}

engine::BoxCollider* CTouchable::MyCollider() {
    return GetOrAdd<engine::BoxCollider>();
}

void CTouchable::EnabledEvent(bool click) {
    // Looks without adding: switching touch off must not give a collider to a widget that has
    // none. Switching it on does add one.
    const bool known = ElementObj() && ElementObj()->Get<engine::BoxCollider>();
    if (click || known) {
        if (engine::BoxCollider* const area = MyCollider()) {
            area->SetEnabled(click);
        }
    }
}

// --- holding ---

void CTouchable::SetPressTime(float pressTime, float intervalTime) {
    if (UIPressingItem* const press = MyPressing()) {
        press->pressTime = pressTime;
        press->intervalTime = intervalTime;
    }
}

void CTouchable::BindLongPress(Handler<bool> pressed) {
    if (ButtonEvent* const event = Event()) {
        // Called only to have the component added, for a widget whose SetPressTime was never
        // called.
        MyPressing();
        event->DurationPressCallBack = std::move(pressed);
    }
}

void CTouchable::HoldForTip(Handler<> show, Handler<> hide) {
    SetPressTime(0.2f, UIPressingItem::Once);
    BindLongPress([show = std::move(show), hide = std::move(hide)](bool pressed) { pressed ? show() : hide(); });
}

// --- dragging ---

UIDragDropItemExtend* CTouchable::Drag() {
    // Has to be asked before GetOrAdd, after which a new component looks like one from the layout.
    // Only a new one is made vertical; a restriction that was already set is kept.
    const bool isNew = ElementObj() && !ElementObj()->Get<UIDragDropItemExtend>();
    UIDragDropItemExtend* const drag = GetOrAdd<UIDragDropItemExtend>();
    if (isNew) {
        drag->restriction = UIDragDropItemExtend::Restriction::Vertical;
    }
    return drag;
}

UIDragDropItemExtend* CTouchable::GetDragComponent() const {
    auto* const drag = ElementObj() ? ElementObj()->Get<UIDragDropItemExtend>() : nullptr;
    if (!drag) {
        MyLog::LogError("Drag Drop Item component is null ");
    }
    return drag;
}

void CTouchable::SetDragDropStart(Handler<bool, engine::Object*> start) {
    if (UIDragDropItemExtend* const drag = Drag()) {
        // The callback lies in the drag component, so `drag` exists whenever it runs. The widget
        // behind `this` has to live as long. The press is read anew at each call.
        drag->DragDropStartCallBack = [this, drag, start = std::move(start)](engine::Object* clone) {
            start(DragState(drag->PressValue()), clone);
        };
    }
}

void CTouchable::SetDragDropMove(Handler<bool, engine::Vector3> move) {
    if (UIDragDropItemExtend* const drag = Drag()) {
        drag->DragDropMoveCallBack = [this, drag, move = std::move(move)](engine::Vector3 delta) {
            move(DragState(drag->PressValue()), delta);
        };
    }
}

void CTouchable::SetDragDropRelease(Handler<bool, engine::Object*> release) {
    if (UIDragDropItemExtend* const drag = Drag()) {
        drag->DragDropReleaseCallBack = [this, drag, release = std::move(release)](engine::Object* surface) {
            release(DragState(drag->PressValue()), surface);
        };
    }
}

} // namespace game
