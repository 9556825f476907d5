// The bridge to the channel of this build. Most channels need no more than their row; the others derive from it.
#pragma once

#include "game/platform/Channels.hpp"

#include <functional>
#include <memory>

namespace game {

class BaseSDK {
public:
    static std::unique_ptr<BaseSDK> Make(eSDKType type); // nothing for those without a host

    explicit BaseSDK(const Channel& channel) : m_channel(channel) {}
    virtual ~BaseSDK() = default;

    void Init();
    virtual bool isLogined() const { return true; }
    void Login();
    virtual void Pay(int32_t shopID, std::function<void()> callback); // see SDKManager
    bool HasVideoAd() const { return *m_channel.video != 0; }
    void ShowVideoAd();
    void Quit();

    // Asks the player whether to leave the game.
    static void PopQuit(std::function<void()> onOk);

    // --- answers of the host; most channels know only some ---

    virtual void PayResult(const std::string& result); // "1" when paid
    virtual void LoginSuccess(const std::string&) {}
    virtual void RecordRequestID(const std::string& /*order*/) {}
    virtual void ExitResult(const std::string&) {}
    virtual void Loginout(const std::string&) {}
    void ShowVideoAdFinished(const std::string& result); // "1" when watched to the end

protected:
    void Grant();                              // the last purchase
    static void ReportPayment(int32_t shopID); // to the analytics
    static bool IsSold(int32_t shopID);

    const Channel& m_channel;
    int32_t m_nShopID = 0; // of the last purchase; every answer means this one
    std::function<void()> m_payCallback;
};

} // namespace game
