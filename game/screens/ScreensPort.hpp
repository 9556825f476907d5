// What screens ask of the program above them.
#pragma once

#include <functional>

namespace game {

struct ScreensPort {
    struct {
        std::function<void()> SplashedCompleted = [] {}; // the start may go on to the title
    } ResourceManager;
    struct {
        std::function<void()> EnterScene = [] {}; // the town
    } CHomeLoading;
};

inline ScreensPort screensPort;

} // namespace game
