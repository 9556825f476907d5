#include "game/platform/ConnectPlatform.hpp"

#include "engine/app/Journey.hpp"
#include "engine/base/Text.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
#include "game/platform/PaymentMediator.hpp"
#include "game/platform/PlatformSettings.hpp"
#include "game/platform/SDKManager.hpp"
#include "game/platform/SocialSDK.hpp"

namespace game {

namespace {

// Takes the first word off the text.
std::string NextWord(std::string& text) {
    const std::string word = text.substr(0, text.find(' '));
    text.erase(0, word.size() + 1);
    return word;
}

bool Reward(std::string arguments) {
    SocialReward reward;
    reward.typeID = NextWord(arguments);
    reward.value = MyConvert_Convert::ToSingle(NextWord(arguments));
    reward.name = arguments;
    // The town, which would set these, may not have been entered yet.
    SocialSDK::IsEnabled = true;
    SocialSDK::RewardsDispatched = OnHuddleRewards;
    SocialSDK::RewardsDispatched({reward});
    return true;
}

void AddJourneySteps() {
    engine::Journey::AddStep("pay", [](const std::string& shopID) {
        SDKManager::GetInst().Pay(MyConvert_Convert::ToInt32(shopID));
        return true;
    });
    engine::Journey::AddStep("host", [](std::string text) {
        const std::string message = NextWord(text);
        engine::Host::Send(message, text);
        return true;
    });
    engine::Journey::AddStep("reward", Reward);
}

void DecidePayment(const PaymentFields& payment, const std::function<void(DesktopHost::Outcome)>& answer) {
    if (platformSettings.payment) {
        answer(*platformSettings.payment);
    } else {
        PaymentMediator::GetInst().Ask(payment, answer);
    }
}

void AttachHost() {
    const Channel* const channel = Channel::Find(entrySettings.SdkType);
    engine::Host::Attach(channel ? std::make_unique<DesktopHost>(*channel, DecidePayment) : nullptr);
}

} // namespace

void ConnectPlatform() {
    AttachHost();
    AddJourneySteps();
}

} // namespace game
