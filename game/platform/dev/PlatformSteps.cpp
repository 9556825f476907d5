// What journeys can do with the platform, besides the steps in engine/app/Journey.hpp:
//
//   pay 1001                 buys a row of the shop table
//   host PayResult 1         an answer of the host
//   reward TYPE AMOUNT NAME  a reward of the social SDK; only records need a name
#include "engine/app/Journey.hpp"
#include "engine/host/Host.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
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

bool Pay(const std::string& shopID) {
    SDKManager::GetInst().Pay(MyConvert_Convert::ToInt32(shopID));
    return true;
}

bool Answer(std::string text) {
    const std::string message = NextWord(text);
    engine::Host::Send(message, text);
    return true;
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

[[maybe_unused]] const bool added = [] {
    engine::Journey::AddStep("pay", Pay);
    engine::Journey::AddStep("host", Answer);
    engine::Journey::AddStep("reward", Reward);
    return true;
}();

} // namespace

} // namespace game
