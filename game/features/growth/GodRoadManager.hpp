// The god road: a tree of talents (GodRoadContent) that the hero learns for stones, and forgets for diamonds.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

struct GodRoadContent;

class GodRoadManager : public SingletonObject<GodRoadManager> {
public:
    bool IsRoadActive(int32_t roadID) const;       // learned
    bool IsRoadConditionCan(int32_t roadID) const; // those that must come before it are learned

    enum class Learning {
        Done = 0,
        Impossible = -1, // there is no such node, or it is learned already
        TooFewStones = -2,
        OthersFirst = -3,
        OnlyOne = -4, // of its kind, and the hero has one
    };
    Learning LearnNewRoad(int32_t roadID);
    enum class Forgetting {
        Done = 0,
        NotLearned = -1,
        Needed = -2, // by others, or it is the first one
        TooFewDiamonds = -3,
    };
    Forgetting ForgetRoad(int32_t roadID);                    // gives its stones back
    static int32_t ForgetCost(const GodRoadContent& content); // diamonds

    // What all learned nodes give of this kind (eGodRoadExtraType): a sum; 1 for DoubleMiss; for Relice the relic that
    // the hero carries (ReliceContent). 0 without any.
    int32_t GetExtraArg(int32_t type) const;
};

} // namespace game
