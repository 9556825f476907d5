#include "game/ui/meta/ConnectMeta.hpp"

#include "game/core/CorePort.hpp"
#include "game/ui/framework/UIPort.hpp"
#include "game/ui/meta/LoadingCircleMediator.hpp"
#include "game/ui/meta/MainMediator.hpp"
#include "game/ui/meta/SplashMediator.hpp"

namespace game {

void ConnectMeta() {
    corePort.MainMediator.OpenLoadingScreen = [](std::function<void()> opened) {
        MainMediator::GetInst().Open([opened = std::move(opened)] {
            MainMediator::GetInst().ShowMainMenu(false);
            opened();
        });
    };
    uiPort.SplashMediator.Open = [] { SplashMediator::GetInst().Open(); };
    uiPort.LoadingCircleMediator.Close = [] { LoadingCircleMediator::GetInst().Close(); };
}

} // namespace game
