// Stands in for the social SDK, whose panel somebody in the town shows and which hands out rewards. Switched off,
// unless a journey brings a reward.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace game {

struct SocialReward {
    std::string name;   // may say what the record is: "装备ID" or "佣兵ID"
    std::string typeID; // a number, or a record: "2001$3$10$0$1~2"
    double value = 0;   // how much
};

namespace SocialSDK {

inline bool IsEnabled = false;
void ShowPanel(); // the channel's business; here there is nothing to be seen but that
inline std::function<void(const std::vector<SocialReward>& rewards)> RewardsDispatched = [](const auto&) {};

} // namespace SocialSDK

// Hands them over; to be set as RewardsDispatched each time the town is entered. One that cannot be read is skipped.
void OnHuddleRewards(const std::vector<SocialReward>& rewards);

} // namespace game
