// The widgets' part of a frame, called by the frame loop in this order, and by tests.
#pragma once

namespace engine {

class WidgetWork {
public:
    static void FollowWindow();  // roots take the window's size; before the first starts
    static void HandleTouches(); // after the input of the frame is known, before the updates
    static void Draw();          // after the late updates: layouts settle, changed panels rebuild, queues are numbered
};

} // namespace engine
