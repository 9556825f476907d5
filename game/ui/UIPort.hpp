// What screens ask of floors above them, by the manager or screen that answers. Whoever owns an operation fills its
// slot; until then nothing happens.
#pragma once

#include <cstdint>
#include <functional>

namespace engine {
class Camera;
}

namespace game {

class BaseMediator;

struct UIPort {
    struct {
        // Blurs what a camera shows, as a backdrop; replaces the last one.
        std::function<void(engine::Camera& camera, int layer)> CreateFastBlur = [](engine::Camera&, int) {};
        std::function<void()> CloseFastBlur = [] {};
        std::function<engine::Camera*()> GetCamera = []() -> engine::Camera* { return nullptr; }; // that is blurred
    } ImageEffectManager;

    // The player's money, and the shop that sells more of it.
    struct {
        std::function<int32_t()> Gold = [] { return 0; };
        std::function<int32_t()> Diamond = [] { return 0; };
    } ForverData;
    struct {
        std::function<bool()> IsOpen = [] { return false; };
        std::function<bool()> SellsDiamonds = [] { return true; }; // somebody is there to take the money
        // With `close` that screen makes way, and comes back afterwards.
        std::function<void(BaseMediator* from, bool close)> OpenFromMediator = [](BaseMediator*, bool) {};
    } RechargeMediator;

    struct {
        std::function<void()> Open = [] {};
    } SplashMediator;
    struct {
        std::function<void()> Close = [] {};
    } LoadingCircleMediator;

    struct {
        std::function<void()> StartDownload = [] {}; // reads the tables
    } ResourceManager;
};

inline UIPort uiPort;

} // namespace game
