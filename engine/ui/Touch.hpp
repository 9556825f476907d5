// A finger that is down, or the mouse, and what it has under it.
#pragma once

#include "engine/scene/Object.hpp"

namespace engine {

class EventCamera;

struct Touch {
    int finger = 0;
    Vector2 position{0};   // pixels from the bottom left, like all here
    Vector2 moved{0};      // since the last frame
    Vector2 movedTotal{0}; // since it went down
    bool mayClick = true;  // a listener can take the click away
    Ref<Object> pressed;
    Ref<Object> dragged;     // can be replaced by another object, which is dragged from then on
    Ref<Object> hovered;     // differs from the pressed one while the finger moves
    Ref<EventCamera> camera; // through which it touches, or touched last

    // The one that a notice is about; nullptr at other times.
    static Touch* Current();
    static Touch* Find(int finger); // nullptr while it is up

    static constexpr float DragDistance = 10; // in units; beyond it there is no click

private:
    friend class WidgetWork;
    static void HandleAll();
};

} // namespace engine
