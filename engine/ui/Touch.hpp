// A finger that is down, or the mouse, and what it has under it.
//
// The second of two quick taps at one place is meant for what the first one met: if something else has come under the
// finger since, it hears no click, nor those that follow in the next second without a pause.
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
    Vector3 pressedAt{0};    // where that was
    std::string target;      // the names of what is pressed and of all above
    bool again = false;      // the second of two quick taps on the same thing
    bool late = false;       // a quick tap on something else
    Ref<Object> dragged;     // can be replaced by another object, which is dragged from then on
    Ref<Object> hovered;     // differs from the pressed one while the finger moves
    Ref<EventCamera> camera; // through which it touches, or touched last

    // The one that a notice is about; nullptr at other times.
    static Touch* Current();
    static Touch* Find(int finger);                               // nullptr while it is up
    static void Click(Object& object);                            // as if a finger had tapped it
    static void LetGo(const Object& object);                      // whose finger is on it, or below, clicks no more
    static bool Again() { return Current() && Current()->again; } // the notice is about the second of two quick taps
    static bool MayTap(Vector2 position);                         // what lies there now would hear it
    static bool SoonAfter(double moment);                         // a tap now is the second one of two quick ones

    static constexpr float DragDistance = 10; // in units; beyond it there is no click

private:
    friend class WidgetWork;
    static void HandleAll();
};

} // namespace engine
