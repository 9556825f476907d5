// What the core asks of floors above it. Whoever owns an operation fills its slot; until then nothing happens.
#pragma once

#include "game/core/GameState.hpp"

#include <functional>
#include <string>

namespace engine {
class Object;
}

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

    // Effects: what an object must not bring along from its last use. Its particles turn white again when it goes back
    // to its pool; its trails (TrailRenderCleanTrail) start anew when it is shown.
    std::function<void(engine::Object& object)> ResetParticleColors = [](engine::Object&) {};
    std::function<void(engine::Object& object)> CleanTrails = [](engine::Object&) {};

    // The last steps before the title: HUDTextMediator.PreloadUI, TouchEffect2.Init, AvatarDataManager.LoadForverData.
    std::function<void()> PreloadHUDText = [] {};
    std::function<void()> InitTouchEffect = [] {};
    std::function<void()> LoadForverData = [] {};
};

inline CorePort corePort;

} // namespace game
