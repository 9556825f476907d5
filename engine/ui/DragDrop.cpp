/*
 * Finds where a dragged thing hangs and what a drop goes into, and turns an object by sideways
 * drags.
 */
#include "engine/ui/DragDrop.hpp"

#include "engine/ui/Touch.hpp"
#include "engine/ui/UiRoot.hpp"

namespace engine {

REGISTER_COMPONENT(DragDropRoot);
REGISTER_COMPONENT(DragDropContainer);
REGISTER_COMPONENT(SpinWithDrag);

Object* DragDropRoot::Find() {
    return AllRunning().empty() ? nullptr : &AllRunning().back()->GetObject();
}

Object* DragDropContainer::Above(const Object& surface) {
    const DragDropContainer* const container = surface.GetAbove<DragDropContainer>();
    if (!container) {
        return nullptr;
    }
    return container->target ? container->target.Get() : &container->GetObject();
}

void DragDropContainer::Describe(Fields& fields) {
    fields.Add("target", &DragDropContainer::target);
}

void SpinWithDrag::OnDrag(Vector2 pixels) {
    Transform& transform = (target ? *target : GetObject()).GetTransform();
    // Dividing by pixels per unit makes the turn independent of the screen: at speed 1 and 2
    // pixels a unit, 100 pixels to the right give -25 degrees.
    const float degrees = -0.5f * speed * pixels.x / UiRoot::PixelsPerUnit();
    // Multiplied from the left, so the axis stays upright however the target is tilted.
    transform.SetRotation(AngleAxis(degrees, Up) * transform.Rotation());
}

void SpinWithDrag::Describe(Fields& fields) {
    fields.Add("target", &SpinWithDrag::target);
    fields.Add("speed", &SpinWithDrag::speed);
}

} // namespace engine
