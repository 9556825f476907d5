/*
 * Carries an object from the start of a drag to its drop. OnDragStart picks the object itself or a
 * copy, switches its touch area off and puts it below the drag root; OnDrag moves it, and
 * OnDragEnd puts it down or destroys the copy. m_moving is set only in between, and without it the
 * later steps do nothing. The notUse flags skip the component's own part of a step, but its
 * callback still runs.
 */
#include "game/ui/widgets/UIDragDropItemExtend.hpp"

#include "engine/base/Clock.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Template.hpp"
#include "engine/ui/Button.hpp"
#include "engine/ui/DragDrop.hpp"
#include "engine/ui/ScrollView.hpp"
#include "engine/ui/Touch.hpp"
#include "engine/ui/UiRoot.hpp"
#include "engine/ui/Widget.hpp"

namespace game {

using engine::Object;
using engine::Touch;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr double HoldTime = 1; // seconds, for PressAndHold

// While something is dragged it neither scrolls its list nor hides what it is dropped on.
void SetTouchable(Object& object, bool touchable) {
    if (auto* const area = object.Get<engine::BoxCollider>()) {
        area->SetEnabled(touchable);
    }
    if (auto* const scroll = object.Get<engine::DragScroll>()) {
        scroll->SetEnabled(touchable);
    }
}

void PutBelow(Object& object, Object* parent) {
    object.SetParent(parent);
    Vector3 place = object.GetTransform().LocalPosition();
    place.z = 0;
    object.GetTransform().SetLocalPosition(place);
}

} // namespace

void UIDragDropItemExtend::OnPress(bool down) {
    m_pressed = down;
    m_pressTime = engine::Clock::RealTime();
}

bool UIDragDropItemExtend::MayStart() const {
    // Without a touch both distances are 0, which passes the horizontal and the vertical test
    // alike, as does an exact diagonal.
    const Vector2 moved = Touch::Current() ? glm::abs(Touch::Current()->movedTotal) : Vector2(0);
    switch (restriction) {
    case Restriction::None:
        return true;
    case Restriction::Horizontal:
        return moved.x >= moved.y;
    case Restriction::Vertical:
        return moved.y >= moved.x;
    case Restriction::PressAndHold:
        return engine::Clock::RealTime() - m_pressTime >= HoldTime;
    }
    return true;
}

void UIDragDropItemExtend::OnDragStart() {
    if (m_moving || !MayStart()) {
        return;
    }
    Object* clone = nullptr;
    if (cloneOnDrag) {
        clone = &engine::Copy(GetObject(), GetObject().Parent());
        // The copy brings a drag component of its own, which must not answer to drags as well.
        clone->Get<UIDragDropItemExtend>()->Destroy();
    }
    m_moving = clone ? clone : &GetObject();
    DragDropStartCallBack(clone);
    // m_moving is asked again because the callback may have ended the drag, for instance by
    // disabling this component, which runs OnDragEnd.
    if (!notUseWiskStart && m_moving) {
        // Has to be noted before PutBelow changes the parent; Drop returns the object there when
        // it finds no container.
        m_oldParent = m_moving->Parent();
        SetTouchable(*m_moving, false);
        if (Object* const top = engine::DragDropRoot::Find()) {
            PutBelow(*m_moving, top);
        }
    }
}

void UIDragDropItemExtend::OnDrag(Vector2 pixels) {
    if (!m_moving) {
        return;
    }
    // Turns screen pixels into units of the layout: at 2 pixels a unit, 10 pixels move it by 5.
    // The callback gets units too.
    const Vector3 delta(pixels / engine::UiRoot::PixelsPerUnit(), 0);
    if (!notUseWiskMove) {
        engine::Transform& place = m_moving->GetTransform();
        place.SetLocalPosition(place.LocalPosition() + delta);
    }
    DragDropMoveCallBack(delta);
}

void UIDragDropItemExtend::OnDragEnd() {
    // Emptied before anything else, so that a callback that disables this component does not end
    // the same drag twice.
    const engine::Ref<Object> moved = std::exchange(m_moving, nullptr);
    if (!moved) {
        return;
    }
    Object* const surface = Touch::Current() ? Touch::Current()->hovered.Get() : nullptr;
    if (!notUseWiskReleace) {
        Drop(*moved, surface);
    }
    DragDropReleaseCallBack(surface);
}

void UIDragDropItemExtend::Drop(Object& object, Object* surface) {
    // Anything but the own object is the copy. It is never put into a container; what happens with
    // the surface is left to the release callback.
    if (&object != &GetObject()) {
        if (!notDestroyImmediate) {
            object.Destroy();
        }
        return;
    }
    Object* const container = surface ? engine::DragDropContainer::Above(*surface) : nullptr;
    PutBelow(object, container ? container : m_oldParent.Get());
    SetTouchable(object, true);
}

void UIDragDropItemExtend::OnDisable() {
    // Being disabled in the middle of a drag counts as a release, with the drop and the callback.
    OnDragEnd();
    m_pressed = false;
}

} // namespace game
