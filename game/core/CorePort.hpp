// What the core asks of floors above it. Whoever owns an operation fills its slot; until then nothing happens.
#pragma once

#include "game/core/GameState.hpp"

#include <functional>
#include <string>

namespace game {

enum class eLanguageType;

struct CorePort {
    // ClientMain
    std::function<void(eGameState state)> SetGameState = [](eGameState) {};
    std::function<void(const std::string& url)> AddDownLoadError = [](const std::string&) {};

    // MainMediator: covers the screen, without its title menu, then calls back.
    std::function<void(std::function<void()> opened)> OpenLoadingScreen = [](const auto& opened) { opened(); };

    // RainOrSnow: the sounds of the weather.
    std::function<void(bool enabled)> OpenOrCloseAll = [](bool) {};

    // UITool: the materials of masked icons.
    std::function<void()> ReleaseShieldMaterial = [] {};

    // UIManager: the fonts, when the two languages are written with different ones.
    std::function<void(eLanguageType current, eLanguageType next)> ResetFont = [](eLanguageType, eLanguageType) {};
};

inline CorePort corePort;

} // namespace game
