// The channels that need more than their row.
#include "engine/base/Text.hpp"
#include "engine/host/Platform.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/platform/ExternalInterface.hpp"
#include "game/platform/HuaweiSDK.hpp"

#include <nlohmann/json.hpp>

namespace game {

namespace {

// Counts as logged in only after the host has reported it, where the base class says yes from the
// start.
class QQSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;
    bool isLogined() const override { return m_bLogined; }
    void LoginSuccess(const std::string&) override { m_bLogined = true; }

private:
    bool m_bLogined = false;
};

// Who is not logged in yet gets the login instead of the purchase.
class OppoSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;
    void LoginSuccess(const std::string&) override { m_bLogined = true; }
    void Pay(int32_t shopID, std::function<void()> callback) override {
        if (m_bLogined) {
            BaseSDK::Pay(shopID, std::move(callback));
        } else {
            // The purchase and its callback are not kept: after the login the player has to buy
            // again.
            Login();
        }
    }

private:
    bool m_bLogined = false;
};

// Everything is free.
class MMSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;
    void Pay(int32_t shopID, std::function<void()> callback) override {
        // The base class comes first, because it stores the article and the callback that Grant
        // needs. The row of this channel has no payment text, so the host hears nothing.
        BaseSDK::Pay(shopID, std::move(callback));
        Grant();
    }
};

// The row asks the player and then calls the host's "Quit"; the host answers with Loginout, and
// only that ends the game.
class MeizuSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;
    void Loginout(const std::string&) override { engine::Platform::RequestQuit(); }
};

// Answers only when the payment succeeded.
class GooglePlaySDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;
    void PayResult(const std::string&) override {
        // The text is ignored, since an answer alone means success. Only the remembered article is
        // checked against the shop table; an unknown one grants nothing.
        if (IsSold(m_nShopID)) {
            Grant();
        }
    }
};

class YijieSDK final : public BaseSDK {
public:
    using BaseSDK::BaseSDK;
    void PayResult(const std::string& answer) override { // {"result": "0", "customParams": ""}; "0" when paid
        // With false as the last argument a broken text throws nothing but gives a discarded
        // value, which is no object and so counts as not paid.
        const auto json = nlohmann::json::parse(answer, nullptr, false);
        // The key must be looked for first, as reading a missing one from a constant object is
        // undefined. The value must be the text "0"; the number 0 is not equal to it.
        const bool paid = json.is_object() && json.contains("result") && json["result"] == "0";
        MyLog::Log(engine::Concat("------------PayResult=", paid ? "paid" : "not paid"));
        if (paid) {
            Grant();
        }
    }
    // The row's Quit::Never leaves the back key without effect in BaseSDK, so the game ends here,
    // whatever the result says.
    void ExitResult(const std::string& result) override {
        MyLog::Log("ExitResult: result:" + result);
        MyLog::Log("ExitResult: the game quits");
        engine::Platform::RequestQuit();
    }
};

} // namespace

// A type needs a row in the table to get a bridge at all. One that has a row but no class of its
// own is served by BaseSDK.
std::unique_ptr<BaseSDK> BaseSDK::Make(eSDKType type) {
    const Channel* const channel = Channel::Find(type);
    if (!channel) {
        return nullptr;
    }
    switch (type) {
    case eSDKType::Huawei:
        return std::make_unique<HuaweiSDK>(*channel);
    case eSDKType::QQ:
        return std::make_unique<QQSDK>(*channel);
    case eSDKType::Oppo:
        return std::make_unique<OppoSDK>(*channel);
    case eSDKType::MM:
        return std::make_unique<MMSDK>(*channel);
    case eSDKType::Meizu:
        return std::make_unique<MeizuSDK>(*channel);
    case eSDKType::GooglePlay:
        return std::make_unique<GooglePlaySDK>(*channel);
    case eSDKType::Yijie:
        return std::make_unique<YijieSDK>(*channel);
    default:
        return std::make_unique<BaseSDK>(*channel);
    }
}

} // namespace game
