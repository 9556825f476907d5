// Tarot cards: the account has three at a time. They are dealt face down, and only turned ones have an effect.
#pragma once

#include "game/core/Singleton.hpp"

#include <cstdint>

namespace game {

class TarotManager : public SingletonObject<TarotManager> {
public:
    // Three new cards instead of the old ones. The countdown to the next deal starts anew.
    void CreateTarot();
    // Two or three turned cards of one suit (a CardGroup from 100 on) make each other so many times as strong.
    void TurnCard(int32_t tarotID);

    // What the turned cards give of this kind (eTarotEffectType): the amounts, or the percentages of the base.
    double GetTarotAttr(double baseAttr, int32_t type, bool bValue) const;
    // A price with both: first the amounts, then the percentages of the sum, each cut to a whole number. Never below 0.
    int32_t CorrectPrice(int64_t price, int32_t type) const;

    bool IsAnyOpen() const;
};

} // namespace game
