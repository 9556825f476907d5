/*
 * Plays the host's part: Call takes a method by name, does what it stands for and sends the answer
 * back as a message. A payment goes another way: its text is read back into fields, the cashier
 * decides on it, and the callback sends the answer in the channel's own form. For Huawei an order
 * is also written to a file, so that a later "CheckOrder" can find a payment whose answer was
 * lost.
 */
#include "game/platform/DesktopHost.hpp"

#include "engine/assets/FileRequest.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/Common.hpp"
#include "game/core/texts/MobileTextStream.hpp"
#include "game/features/shops/MoneyPrice.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"

#include <algorithm>

namespace game {

using engine::Concat;

namespace {

// The channel's own book of orders: a line for each that is begun, and one more when it is paid.
namespace Orders {

constexpr auto File = "host-orders.txt";

void Write(const std::string& line) {
    MobileTextStream::CreateFile(engine::Folders::Persistent(), File, line, false);
}

std::string Begin() {
    const std::string requestID = Concat("D", engine::Clock::UtcTicks());
    Write(requestID);
    return requestID;
}

void MarkPaid(const std::string& requestID) {
    Write(requestID + " paid");
}

bool IsPaid(const std::string& requestID) {
    const auto lines = MobileTextStream::LoadFile(engine::Folders::Persistent(), File);
    // The whole line must match, so an order that was only begun, with its id alone on the line,
    // is not taken for paid.
    return std::ranges::find(lines, requestID + " paid") != lines.end();
}

} // namespace Orders

// What the text leaves out, the channel knows by the article's id.
PaymentFields ReadPayment(const Channel& channel, const std::string& text) {
    PaymentFields payment = channel.ReadPaymentText(text);
    const auto shopID = engine::ParseInt32(payment.shopID);
    const ShopContent* const article = shopID ? HolderManager::m_ShopHolder.GetStaticInfo(*shopID) : nullptr;
    // Without a name in the text, the article's own is taken; if the id finds no article either,
    // the whole text is shown, as happens with Samsung's pattern, which has none of the three
    // fields.
    if (payment.name.empty()) {
        payment.name = article ? Common::GetText(article->Name) : text;
    }
    if (article) { // in the money that its card in the game names
        payment.price = MoneyPrice(*article);
    } else if (const auto yuan = engine::ParseInt32(payment.price)) {
        payment.price = MoneyPrice(*yuan);
    }
    return payment;
}

void AnswerPayment(eSDKType type, bool paid) {
    // Yijie expects JSON in which "0" means paid, the reverse of the others. After a refusal it
    // gets "1", Google Play gets nothing, and the rest get "0".
    if (type == eSDKType::Yijie) {
        engine::Host::Send("PayResult", Concat(R"({"result":")", paid ? "0" : "1", R"(","customParams":""})"));
    } else if (paid || type != eSDKType::GooglePlay) { // which takes every answer for a yes
        engine::Host::Send("PayResult", paid ? "1" : "0");
    }
}

} // namespace

void DesktopHost::Call(const std::string& method, const std::string& text) {
    std::string outcome = "done";
    if (method == "Pay") {
        Pay(text);
        // Leaves before the log line below, since the outcome may not be known yet; the cashier's
        // callback logs it.
        return;
    } else if (method == "Login" || method == "Login_YouKe") {
        Send("LoginSuccess", "");
    } else if (method == "CheckOrder") {
        const bool paid = Orders::IsPaid(text);
        outcome = paid ? "paid" : "not paid";
        // A paid order that is looked up gives "2", not the "1" of a payment just made.
        Send("PayResult", paid ? "2" : "0");
    } else if (method == "PlayInterstialVideo" || method == "PlayPlasterVideo") {
        // No advert is shown here: it counts as watched to the end at once.
        Send("ShowVideoAdFinished", "1");
    } else if (method == "Quit" && m_channel.type == eSDKType::Meizu) {
        // MeizuSDK ends the game when it gets this message. The case has to stand before the
        // general "Quit", which would otherwise take it.
        Send("Loginout", "");
    } else if (method == "Quit") {
        engine::Platform::RequestQuit();
    } else if (method != "Init") {
        outcome = "there is no such method";
    }
    engine::Log::Info("Host: ", method, ": ", outcome);
}

void DesktopHost::Pay(const std::string& text) {
    const PaymentFields payment = ReadPayment(m_channel, text);
    std::string requestID;
    if (m_channel.type == eSDKType::Huawei) {
        requestID = Orders::Begin();
        // Sent before the cashier decides, so that the game already knows the order if no answer
        // to the payment follows.
        Send("RecordRequestID", Concat(requestID, "~", payment.shopID));
    }
    // The answer may come much later, so the callback holds copies of the type and the order's id
    // and does not refer to the host object.
    m_cashier(payment, [type = m_channel.type, requestID](Outcome outcome) {
        // In the order of Outcome, whose value is the index: a new outcome needs its name at the
        // same place.
        constexpr const char* Names[] = {"approved", "declined", "no answer", "paid, but the answer is lost"};
        engine::Log::Info("Host: Pay: ", Names[static_cast<size_t>(outcome)]);
        const bool paid = outcome == Outcome::Approve || outcome == Outcome::Lost;
        if (paid && !requestID.empty()) {
            Orders::MarkPaid(requestID);
        }
        // Lost has been marked as paid above but sends nothing, so only "CheckOrder" can reveal
        // it. Silent leaves neither mark nor answer.
        if (outcome == Outcome::Approve || outcome == Outcome::Decline) {
            AnswerPayment(type, paid);
        }
    });
}

} // namespace game
