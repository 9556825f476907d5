/*
 * Connects the ports of lower floors to the screens, so that those floors can open or question a
 * screen without including it. Nearly every slot gets a lambda that fetches the screen's instance
 * when it is called, not while connecting. In the other direction, the splash slot calls up
 * through screensPort when its screen does not open.
 */
#include "game/screens/ConnectScreens.hpp"

#include "game/core/CorePort.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/screens/battle/DropItem.hpp"
#include "game/screens/guide/GuideManager.hpp"
#include "game/screens/guide/SystemOpenMediator.hpp"
#include "game/screens/home/AchieveUnLockMediator.hpp"
#include "game/screens/home/LevelUpMediator.hpp"
#include "game/screens/offers/RechargeMediator.hpp"
#include "game/screens/shared/LoadingCircleMediator.hpp"
#include "game/screens/title/MainMediator.hpp"
#include "game/screens/title/SplashMediator.hpp"
#include "game/ui/UIPort.hpp"
#include "game/world/WorldPort.hpp"

namespace game {

void ConnectScreens() {
    corePort.MainMediator.OpenLoadingScreen = [](std::function<void()> opened) {
        // The inner function owns the callback, so it stays valid even if the screen finishes
        // opening after this call has returned. The menu is switched before the caller hears of
        // it.
        MainMediator::GetInst().Open([opened = std::move(opened)] {
            MainMediator::GetInst().ShowMainMenu(false);
            opened();
        });
    };
    uiPort.SplashMediator.Open = [] {
        SplashMediator::GetInst().Open();
        // This relies on Open having settled by its return whether the screen is open.
        if (!SplashMediator::GetInst().IsOpen()) { // its panel is missing or damaged; the title comes all the same
            screensPort.ResourceManager.SplashedCompleted();
        }
    };
    featuresPort.SystemOpenMediator.SetOpen = [](int32_t openID) { SystemOpenMediator::GetInst().SetOpen(openID); };
    featuresPort.AchieveUnLockMediator.UnLockAchievement = [](int32_t achieveID) {
        AchieveUnLockMediator::GetInst().UnLockAchievement(achieveID);
    };
    featuresPort.LevelUpMediator.ShowLevelUp = [] { LevelUpMediator::GetInst().ShowLevelUp(); };
    uiPort.RechargeMediator.IsOpen = [] { return RechargeMediator::GetInst().IsOpen(); };
    // The answer comes from SDKManager and is asked for anew each time, so it follows any change
    // there.
    uiPort.RechargeMediator.SellsDiamonds = [] { return SDKManager::GetInst().CanPay(); };
    uiPort.RechargeMediator.OpenFromMediator = [](BaseMediator* from, bool close) {
        RechargeMediator::GetInst().OpenFromMediator(from, close);
    };
    worldPort.GuideManager.IsGuide = [] { return GuideManager::GetInst().IsGuide(); };
    uiPort.LoadingCircleMediator.Close = [] { LoadingCircleMediator::GetInst().Close(); };
    // This slot belongs to the mediator itself and not to a port, so its instance is already
    // fetched here.
    FlywordMediator::GetInst().CreateDropItem = [](engine::Vector3 place, const engine::Ref<ItemData>& item) {
        DropItem::Create(place, item);
    };
}

} // namespace game
