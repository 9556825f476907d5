// Runes: rows of FuwenContent, each made from a red, a green and a blue stone of the bag. An active one has an effect
// for its hero.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>
#include <string>
#include <vector>

namespace game {

class FuwenManager : public SingletonObject<FuwenManager> {
public:
    // What the active runes give of this kind (eFuwenType); 0 without any. Units as the runes' rows have them.
    int32_t CheckFuwenEffect(int32_t type) const;

    // --- making and clearing them ---

    int32_t CheckActive(const std::vector<int32_t>& stones) const; // the rune they make, not active yet; or 0
    bool ActiveFuwen(int32_t fuwenID);                             // takes its stones
    int32_t GetClearCost(int32_t fuwenID) const;                   // diamonds
    enum class Clearing { Done = 0, TooFewDiamonds = -1, NotActive = -2 };
    Clearing ClearFuwen(int32_t fuwenID); // gives its stones back
    void ForceActiveEquipFuwen();         // all that make better equipment, for nothing

    // --- the screen ---

    // The next stone of that quality in the bag, by id and round again; 0 when there is none.
    int32_t GetNextFuwen(uint8_t quality, int32_t currItemID) const;
    std::string GetFuwenDescribe(int32_t fuwenID) const;

    // --- the shop with three stones ---

    static constexpr int32_t GetRefreshCost() { return 50; } // diamonds
    // Pays for new offers. True when all three are of one quality: then they are the hero's at once.
    bool RefreshShop();
};

} // namespace game
