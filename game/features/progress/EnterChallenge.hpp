#pragma once

#include <cstdint>
#include <functional>

namespace game {

struct ChallengeContent;

// What an entry costs is taken with the first blow of the fight, or with its end. Whoever never came so far has lost
// nothing: the program ended behind the loading screen, or he turned back.
struct EntryPrice {
    std::function<void()> pay;
    int32_t itemID = 0; // of what goes then, and cannot be sold before

    static void Take(); // once
    static void Forget();
    static bool IsOwed();
    static bool IsTaken(); // whoever leaves now has paid for nothing
    static bool IsPledged(int32_t itemID);
};

// From the town into the challenge's battle, behind the loading screen. Back in town the hero stands where it stood.
// Finish all changes of the save before.
void EnterChallenge(const ChallengeContent& challenge, EntryPrice price = {});

} // namespace game
