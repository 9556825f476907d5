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

    // 0, or -1: no such node, or learned already, -2: too few stones, -3: others come before it, -4: it is one of those
    // of which only one can be learned.
    int32_t LearnNewRoad(int32_t roadID);
    // Gives its stones back. 0, or -1: no such node, or not learned, -2: the first one, or others need it, -3: too few
    // diamonds.
    int32_t ForgetRoad(int32_t roadID);
    static int32_t ForgetCost(const GodRoadContent& content); // diamonds

    // What all learned nodes give of this kind (eGodRoadExtraType): a sum; 1 for DoubleMiss; for Relice the relic that
    // the hero carries (ReliceContent). 0 without any.
    int32_t GetExtraArg(int32_t type) const;
};

} // namespace game
