// The one door to the channel that the game is sold through: login, purchases, adverts and the back key.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/platform/BaseSDK.hpp"

namespace game {

class SDKManager : public SingletonObject<SDKManager> {
public:
    void Init(); // once at the start: the channel that entrySettings names
    eSDKType SDKType() const { return m_sdkType; }

    void Login(); // when the title is reached first
    bool isLogined() const { return m_currSDk && m_currSDk->isLogined(); }

    // Buys what a row of the shop table offers. The callback runs once the goods are handed over; the next purchase
    // replaces it. The game never waits for the answer.
    void Pay(int32_t shopID, std::function<void()> callback = {});
    bool CanPay() const { return m_currSDk != nullptr; } // somebody is there to take the money

    void QuitGame();       // the back key
    bool CheckPressExit(); // true once after the game itself has asked the player whether to quit

    // --- adverts ---

    bool HasVideoAd() const { return m_currSDk && m_currSDk->HasVideoAd(); } // on two channels
    void ShowVideoAd();
    bool IsCanPlayAd() const { return false; } // no channel has any instead of a price…
    void ShowAd() {}                           // …or unasked

private:
    std::unique_ptr<BaseSDK> m_currSDk; // nothing on channels without a host
    eSDKType m_sdkType = eSDKType::None;
    bool m_bPressExit = false;
};

} // namespace game
