// The lottery: a wheel with twelve prizes, which the account wins one by one. Four places of it are rare and multiply
// their prize.
#pragma once

#include "game/core/Singleton.hpp"
#include "game/save/ItemData.hpp"

namespace game {

class LotteryManager : public SingletonObject<LotteryManager> {
public:
    void InitLotteryEveryday(); // fills the wheel if it is empty
    void ClearLottery();        // empties it; the countdown to the next filling starts anew

    int32_t GetPrice() const; // lottery coins; whoever has too few pays 50 diamonds

    // Pays, and takes a prize off the wheel: a record of its own that is in no list yet, with the place it came from.
    // Absent when the wheel is empty, which the player is told, or when he cannot pay.
    engine::Ref<ItemData> Doit();
};

} // namespace game
