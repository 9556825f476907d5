// The relic that the hero carries, once the god road has given one. Its three holes are fed with gems, each with its
// own, and climb through the rows of ReliceTechContent. All three full, the relic shows what it can do.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>
#include <vector>

namespace game {

struct ReliceContent;

enum EnumGemHoleType { GemHoleType_red = 0, GemHoleType_green = 1, GemHoleType_yellow = 2 };

struct stGemConsumeInfo {
    uint32_t uiGemId = 0;
    int32_t nNum = 0;
};

class ReliceManager : public SingletonObject<ReliceManager> {
public:
    const ReliceContent* GetRelice() const; // nullptr when the hero carries none
    void SetRelice(int32_t reliceID);       // another one; the levels reached stay

    struct Hole {
        int32_t techID = 0; // its level, ReliceTechContent
        int32_t exp = 0;    // within the level
    };
    Hole GetHole(EnumGemHoleType type) const;
    int32_t GetGem(EnumGemHoleType type) const;  // the item that it eats; 0 without a relic
    int32_t GetNeed(EnumGemHoleType type) const; // gems until its level is complete
    bool IsFull(EnumGemHoleType type) const;
    bool IsAllFull() const;
    // Gems that were paid go into a hole: at most one level at a time, what is left waits for the next one. Other gems
    // than its own count nothing. Answers with the hole as it is now.
    Hole RequestUpRelice(EnumGemHoleType type, const std::vector<stGemConsumeInfo>& gems);

    int32_t GetExtraArg(int32_t fullType) const; // eReliceFullType: its number, or 1; 0 unless the relic is full
};

} // namespace game
