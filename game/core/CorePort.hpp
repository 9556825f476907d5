// What the core asks of floors above it, by the manager or screen that answers. Whoever owns an operation fills its
// slot; until then nothing happens.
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
    struct {
        std::function<void(eGameState state)> SetGameState = [](eGameState) {};
        std::function<void(const std::string& url)> AddDownLoadError = [](const std::string&) {};
    } ClientMain;

    struct {
        // Covers the screen, without its title menu, then calls back.
        std::function<void(std::function<void()> opened)> OpenLoadingScreen = [](const auto& opened) { opened(); };
    } MainMediator;

    struct {
        // The fonts, when the two languages are written with different ones.
        std::function<void(eLanguageType current, eLanguageType next)> ResetFont = [](eLanguageType, eLanguageType) {};
    } UIManager;
    struct {
        std::function<void()> ReleaseShieldMaterial = [] {}; // of masked icons
    } UITool;

    struct {
        std::function<void(bool enabled)> OpenOrCloseAll = [](bool) {}; // the sounds of the weather
    } RainOrSnow;

    // Effects: what an object must not bring along from its last use. Its particles turn white again when it goes back
    // to its pool; its trails start anew when it is shown.
    std::function<void(engine::Object& object)> ResetParticleColors = [](engine::Object&) {};
    std::function<void(engine::Object& object)> CleanTrails = [](engine::Object&) {};

    // The last steps before the title.
    struct {
        std::function<void()> PreloadUI = [] {};
    } HUDTextMediator;
    struct {
        std::function<void()> Init = [] {};
    } TouchEffect2;
    struct {
        std::function<void()> LoadForverData = [] {};
    } AvatarDataManager;
};

inline CorePort corePort;

} // namespace game
