/*
 * Fills the slots of the ports and then builds the scene's first object. StartGame() runs
 * ConnectFloors() before it makes that object, so its components find every slot connected.
 * ConnectApp() supplies the slots that lead to the classes of game/app; where a lambda needs an
 * instance it fetches it when it is called, so connecting asks for none.
 */
#include "game/app/Start.hpp"

#include "engine/scene/Scene.hpp"
#include "game/app/CBattleSceneLoading.hpp"
#include "game/app/CHomeLoading.hpp"
#include "game/app/ClientMain.hpp"
#include "game/app/ResourceManager.hpp"
#include "game/battle/ConnectBattle.hpp"
#include "game/core/CorePort.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/ConnectEffects.hpp"
#include "game/features/ConnectFeatures.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/platform/ConnectPlatform.hpp"
#include "game/platform/PlatformPort.hpp"
#include "game/screens/ConnectScreens.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/screens/battle/ConnectBattleScreens.hpp"
#include "game/ui/ConnectFramework.hpp"
#include "game/ui/UIPort.hpp"
#include "game/ui/dev/CornerTaps.hpp"
#include "game/world/ConnectWorld.hpp"

namespace game {

namespace {

void ConnectApp() {
    corePort.ClientMain.SetGameState = [](eGameState state) { ClientMain::GetInst()->SetGameState(state); };
    // Without MyLog::bDebug the url is dropped here.
    corePort.ClientMain.AddDownLoadError = [](const std::string& url) {
        if (MyLog::bDebug) {
            MyLog::LogError(url);
        }
    };
    uiPort.ResourceManager.StartDownload = [] { ResourceManager::GetInst().StartDownload(); };
    screensPort.ResourceManager.SplashedCompleted = [] { ResourceManager::GetInst().SplashedCompleted(); };
    // The caller names no map; the one to enter is fixed here.
    screensPort.CHomeLoading.EnterScene = [] { CHomeLoading::GetInst().EnterScene(DEFINE::HOME_MAP_ID, true); };
    featuresPort.CBattleSceneLoading.EnterScene = [](int32_t mapID) {
        CBattleSceneLoading::GetInst().EnterScene(static_cast<uint32_t>(mapID), true);
    };
    platformPort.ClientMain.SetNetTime = [](int64_t dateTime) { ClientMain::GetInst()->SetNetTime(dateTime); };
}

} // namespace

void ConnectFloors() {
    ConnectFramework();
    ConnectFeatures();
    ConnectEffects();
    ConnectBattle();
    ConnectWorld();
    ConnectBattleScreens();
    ConnectScreens();
    ConnectPlatform();
    ConnectApp();
}

void StartGame() {
    ConnectFloors();
    engine::Object& entry = engine::Object::Make("ClientMain");
    // MyLog comes first and ClientMain last, so the log and both mediators are already on the
    // object when ClientMain joins it.
    entry.Add<MyLog>();
    entry.Add<TriggerSrvMediator>();
    entry.Add<TriggerLogMediator>();
    entry.Add<ClientMain>();
}

} // namespace game
