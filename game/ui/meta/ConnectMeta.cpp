/*
 * Puts functions into the slots of corePort, uiPort, featuresPort, savePort and worldPort, so that
 * their users reach these screens through the slot alone. Each function asks GetInst() for its
 * screen when it is called, not while the slots are filled. ConnectMeta() has to run before the
 * first use of a slot, and running it again only puts equal functions in place.
 */
#include "game/ui/meta/ConnectMeta.hpp"

#include "game/core/CorePort.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/save/SavePort.hpp"
#include "game/ui/ScreensPort.hpp"
#include "game/ui/framework/UIPort.hpp"
#include "game/ui/meta/AchieveUnLockMediator.hpp"
#include "game/ui/meta/GuideManager.hpp"
#include "game/ui/meta/LevelUpMediator.hpp"
#include "game/ui/meta/LoadingCircleMediator.hpp"
#include "game/ui/meta/MainMediator.hpp"
#include "game/ui/meta/SplashMediator.hpp"
#include "game/ui/meta/SystemOpenMediator.hpp"
#include "game/ui/meta/offers/RechargeMediator.hpp"
#include "game/world/WorldPort.hpp"

namespace game {

void ConnectMeta() {
    corePort.MainMediator.OpenLoadingScreen = [](std::function<void()> opened) {
        // opened is moved into the inner callback, since Open() may run that after this function
        // has returned. ShowMainMenu(false) comes first, so the menu is already switched off when
        // opened() runs.
        MainMediator::GetInst().Open([opened = std::move(opened)] {
            MainMediator::GetInst().ShowMainMenu(false);
            opened();
        });
    };
    uiPort.SplashMediator.Open = [] {
        SplashMediator::GetInst().Open();
        if (!SplashMediator::GetInst().IsOpen()) { // its panel is missing or damaged; the title comes all the same
            screensPort.ResourceManager.SplashedCompleted();
        }
    };
    featuresPort.SystemOpenMediator.SetOpen = [](int32_t openID) { SystemOpenMediator::GetInst().SetOpen(openID); };
    featuresPort.AchieveUnLockMediator.UnLockAchievement = [](int32_t achieveID) {
        AchieveUnLockMediator::GetInst().UnLockAchievement(achieveID);
    };
    savePort.LevelUpMediator.ShowLevelUp = [] { LevelUpMediator::GetInst().Open(); }; // once, while it is open
    savePort.RechargeMediator.IsOpen = [] { return RechargeMediator::GetInst().IsOpen(); };
    savePort.RechargeMediator.OpenFromMediator = [](BaseMediator* from, bool close) {
        RechargeMediator::GetInst().OpenFromMediator(from, close);
    };
    worldPort.GuideManager.IsGuide = [] { return GuideManager::GetInst().IsGuide(); };
    uiPort.LoadingCircleMediator.Close = [] { LoadingCircleMediator::GetInst().Close(); };
}

} // namespace game
