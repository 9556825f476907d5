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

    // While something is held.
    struct {
        // type: 0 a skill, 1 the talent of a hero
        std::function<void(int32_t skillUpID, int32_t level, uint8_t type)> SetSkillInfo = [](int32_t, int32_t,
                                                                                              uint8_t) {};
        std::function<void()> Close = [] {};
    } SkillTipMediator;
    struct {
        std::function<void(int32_t attribute)> SetAttrInfo = [](int32_t) {}; // ATTR_STRENGTH…
        std::function<void()> Close = [] {};
    } AttrTipMediator;
};

inline ScreensPort screensPort;

} // namespace game
