// A finger (or the mouse) and what it has under it.
#pragma once

#include "engine/scene/Object.hpp"

namespace engine {

class EventCamera;

struct Touch {
    int finger = 0;
    Vector2 position{0};   // pixels from the bottom left, like all here
    Vector2 moved{0};      // since the last frame
    Vector2 movedTotal{0}; // since it went down
    double pressTime = 0;  // real time
    bool mayClick = true;  // a listener can take the click away
    bool dragging = false;
    Ref<Object> pressed;
    Ref<Object> dragged;
    Ref<Object> hovered;     // differs from the pressed one while the finger moves
    Ref<EventCamera> camera; // through which it touched

    // The one that a notice is about; nullptr at other times.
    static Touch* Current();
    static constexpr float DragDistance = 10; // beyond it there is no click
};

} // namespace engine
