/*
 * Turns the game's wishes into named calls to the host and deals with the host's answers. The
 * channel's row decides which calls are made and with what text. Pay remembers the article and the
 * callback, since the answer that comes back through PayResult names neither; Grant then uses
 * both. Adverts take the same way out and return through ShowVideoAdFinished.
 */
#include "game/platform/BaseSDK.hpp"

#include "engine/base/Barrier.hpp"
#include "engine/base/Text.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/Common.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/features/News.hpp"
#include "game/features/player/Player.hpp"
#include "game/platform/ExternalInterface.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

namespace game {

using engine::Concat;
using ExternalInterface::callJavaMethod;

void BaseSDK::Init() {
    MyLog::Log(*m_channel.analyticsID ? Concat("Analytics: started for channel ", m_channel.analyticsID)
                                      : Concat("Analytics: not used on ", m_channel.name));
    if (m_channel.hasInit) {
        callJavaMethod("Init");
    }
}

void BaseSDK::Login() {
    // A text in the row is empty where the channel lacks the thing, so its first character is the
    // test.
    if (*m_channel.login) {
        callJavaMethod(m_channel.login);
    }
}

void BaseSDK::Pay(int32_t shopID, std::function<void()> callback) {
    // Stored before anything is sent, and even if nothing is: Grant works from these two, also in
    // a derived class that calls it without waiting for an answer.
    m_nShopID = shopID;
    m_payCallback = std::move(callback);
    const ShopContent* const article = HolderManager::m_ShopHolder.GetStaticInfo(shopID);
    // An unknown article, or a channel without a payment text, sends nothing to the host.
    if (article && *m_channel.payment) {
        const std::string text = m_channel.PaymentText(*article);
        MyLog::Log(Concat(engine::ToLower(m_channel.name), " callJavaMethod pay:", text));
        callJavaMethod("Pay", text);
    }
}

void BaseSDK::ShowVideoAd() {
    if (HasVideoAd()) {
        callJavaMethod(m_channel.video);
    }
}

void BaseSDK::Quit() {
    switch (m_channel.quit) {
    case Channel::Quit::Ask:
        PopQuit([] { engine::Platform::RequestQuit(); });
        break;
    case Channel::Quit::Host:
        callJavaMethod("Quit");
        break;
    case Channel::Quit::AskThenHost:
        // The host is called only from the dialog's callback, so a player who does not agree stays
        // in the game.
        PopQuit([] { callJavaMethod("Quit"); });
        break;
    case Channel::Quit::Never:
        break;
    }
}

void BaseSDK::PopQuit(std::function<void()> onOk) {
    Ask(Common::GetText(Texts::AskToLeaveGame), std::move(onOk));
}

// --- answers ---

void BaseSDK::PayResult(const std::string& result) {
    // Every other text, such as "0", grants nothing and reports nothing.
    if (result == "1") {
        Grant();
        ReportPayment(m_nShopID);
    }
}

void BaseSDK::ShowVideoAdFinished(const std::string& result) {
    constexpr int32_t Points = 30;
    if (result == "1") {
        // Added before the news goes out, so that whoever hears it and reads the total finds the
        // points in it.
        Account().TotalAdvertisingSponsor += Points;
        UIManager::GetInst().Tell(News::Support);
        Succeed(Common::GetTextS(Texts::PointsForAdvert, Points));
    }
}

void BaseSDK::Grant() {
    // The player's account of the purchase comes first; the callback of the screen may be empty.
    Player().PayCallBack(m_nShopID);
    if (m_payCallback) {
        engine::Guarded(m_payCallback); // whatever a screen does, the payment is dealt with
    }
}

void BaseSDK::ReportPayment(int32_t shopID) {
    const ShopContent* const article = HolderManager::m_ShopHolder.GetStaticInfo(shopID);
    // Each list is checked before its front is read, as front() of an empty vector is undefined.
    if (article && !article->Price.empty() && !article->GetItem.empty() && !article->GetItem.front().list.empty()) {
        MyLog::Log(Concat("Analytics: paid ", article->Price.front(), " for ", article->GetItem.front().list.front()));
    }
}

bool BaseSDK::IsSold(int32_t shopID) {
    return HolderManager::m_ShopHolder.GetStaticInfo(shopID) != nullptr;
}

} // namespace game
