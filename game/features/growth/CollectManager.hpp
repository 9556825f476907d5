// The monster collection: rows of CollectContent, which the hero raises from grade to grade with the souls that such
// monsters leave. Each grade (eItemQuality) has a lasting bonus.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

struct CollectContent;
struct CollectLockContent;

class CollectManager : public SingletonObject<CollectManager> {
public:
    enum class Raising { Done = 0, Unknown = -1, TooFewSouls = -2, Highest = -3 };
    Raising QualityUp(int32_t collectID);

    static int32_t GetQuality(int32_t collectID);                           // 0: it was never raised
    static int32_t GetAttr(const CollectContent& monster, int32_t quality); // its bonus: TechContent, 0 for none
    static const CollectLockContent* GetPage(uint8_t race);                 // ePhyleType; nullptr when there is none

    static int32_t GetNextQuality(int32_t quality); // 0 after the highest one
    // Souls to reach it from the one before; 0 if there is none.
    static int32_t GetNeedNum(int32_t quality, bool isBoss);
    bool ShowRedPoint(uint8_t race) const; // one of that race (ePhyleType) can be raised now; 0: one of all
};

} // namespace game
