/*
 * Chooses the channel's SDK at the start, passes the game's requests to it and routes the host's
 * messages back to it. Without an SDK most requests do nothing; paying and quitting have their own
 * fallbacks.
 */
#include "game/platform/SDKManager.hpp"

#include "engine/base/Text.hpp"
#include "engine/host/Host.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/notices/WaitingMediator.hpp"

namespace game {

namespace {

// All that the host may say.
constexpr std::pair<const char*, void (BaseSDK::*)(const std::string&)> Answers[] = {
    {"PayResult", &BaseSDK::PayResult},
    {"LoginSuccess", &BaseSDK::LoginSuccess},
    {"RecordRequestID", &BaseSDK::RecordRequestID},
    {"ShowVideoAdFinished", &BaseSDK::ShowVideoAdFinished},
    {"ExitResult", &BaseSDK::ExitResult},
    {"Loginout", &BaseSDK::Loginout},
};

} // namespace

void SDKManager::Init() {
    m_sdkType = entrySettings.SdkType;
    m_currSDk = BaseSDK::Make(m_sdkType);
    // Receivers are registered before the SDK's Init, so an answer that Init brings about finds
    // one.
    for (const auto& [message, answer] : Answers) {
        engine::Host::Receive(message, [this, answer = answer](const std::string& text) {
            if (m_currSDk) {
                (m_currSDk.get()->*answer)(text);
            }
        });
    }
    if (m_currSDk) {
        m_currSDk->Init();
    }
}

void SDKManager::Login() {
    if (m_currSDk) {
        m_currSDk->Login();
    }
}

void SDKManager::Pay(int32_t shopID, std::function<void()> callback) {
    MyLog::Log(engine::Concat("Pay:", shopID));
    if (m_currSDk) {
        // The callback goes to the SDK; without one it is dropped, and just the Appstore channel
        // opens the waiting window.
        m_currSDk->Pay(shopID, std::move(callback));
    } else if (m_sdkType == eSDKType::Appstore) {
        WaitingMediator::GetInst().Open();
    }
}

void SDKManager::ShowVideoAd() {
    if (m_currSDk) {
        m_currSDk->ShowVideoAd();
    }
}

void SDKManager::QuitGame() {
    if (m_currSDk) {
        m_currSDk->Quit();
    } else {
        // Remembered until CheckPressExit reads it, which also resets it.
        m_bPressExit = true;
        BaseSDK::PopQuit([] { engine::Platform::RequestQuit(); });
    }
}

bool SDKManager::CheckPressExit() {
    return std::exchange(m_bPressExit, false);
}

} // namespace game
