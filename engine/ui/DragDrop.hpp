// Where dragged things can be. What is dragged, and how, is up to the game's own drag items.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/TouchListener.hpp"

namespace engine {

// Dragged objects hang below it, over everything else.
class DragDropRoot final : public Listed<DragDropRoot> {
public:
    static Object* Find(); // the one that came last; nullptr when there is none
};

// What is dropped on it or below becomes a child of the target.
class DragDropContainer final : public Component {
public:
    Ref<Object> target;                          // its own object when absent
    static Object* Above(const Object& surface); // target of the nearest one; nullptr when there is none
    static void Describe(Fields& fields);
};

// Turns a target about the upright axis while its object is dragged.
class SpinWithDrag final : public Component, public TouchListener {
public:
    Ref<Object> target; // its own object when absent
    float speed = 1;    // 1: half a degree for each unit

    void OnDrag(Vector2 pixels) override;
    static void Describe(Fields& fields);
};

} // namespace engine
