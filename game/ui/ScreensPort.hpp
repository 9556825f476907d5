// What screens ask of others: of the program above them, and of scenes and screens that are still to come.
#pragma once

#include <cstdint>
#include <functional>

namespace game {

struct ScreensPort {
    struct {
        std::function<void()> SplashedCompleted = [] {}; // the start may go on to the title
    } ResourceManager;

    struct {
        std::function<void(bool pause)> Pause = [](bool) {}; // the hero as well
        std::function<bool()> IsGameOver = [] { return false; };
        std::function<void()> Release = [] {};
    } BattleScene;
    struct {
        std::function<void(bool pause)> PauseAvatarMove = [](bool) {};
        std::function<void()> ChangeAI = [] {}; // as ForverData.AutoSkill says
    } Avatar;
    struct {
        std::function<void()> EnterScene = [] {}; // the town
    } CHomeLoading;
};

inline ScreensPort screensPort;

} // namespace game
