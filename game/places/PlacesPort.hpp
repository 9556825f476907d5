// What places ask of floors above them, by the class that answers. Whoever owns an operation fills its slot; until then
// nothing happens.
#pragma once

#include <functional>

namespace game {

struct PlacesPort {
    struct {
        std::function<void()> BreakOff = [] {}; // the story that is told here
    } CStoryManage;
    struct {
        std::function<bool()> Stands = [] { return false; }; // the town is there
    } HomeScene;
};

inline PlacesPort placesPort;

} // namespace game
