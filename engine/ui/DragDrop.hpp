// Marks where dragged things can be. What is dragged, and how, is up to the game's own drag items.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/TouchListener.hpp"

namespace engine {

// Dragged objects hang below the one that is running, over everything else.
class DragDropRoot final : public Component {
public:
    static Object* Find();
};

// Things dropped on it or below become children of the target.
class DragDropContainer final : public Component {
public:
    Ref<Object> target; // its own object when absent
    static void Describe(Fields& fields);
};

// Turns a target about the upright axis while its object is dragged.
class SpinWithDrag final : public Component, public TouchListener {
public:
    Ref<Object> target;
    float speed = 1; // 1: half a turn over 360 pixels

    void OnDrag(Vector2 pixels) override;
    static void Describe(Fields& fields);
};

} // namespace engine
