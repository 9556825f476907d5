/*
 * Builds the questions and decides whether a purchase has to wait for an answer. An empty string
 * links the two halves: it means no doubt, and the purchase runs at once.
 */
#include "game/screens/shared/Doubts.hpp"

#include "game/core/Common.hpp"
#include "game/features/items/ItemScripts.hpp"
#include "game/screens/tips/AttrTexts.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game {

std::string DoubtOfItem(int32_t itemID) {
    const ItemContent* const row = ItemRow(itemID);
    // An id without a row raises no doubt.
    const int32_t inVain = row ? WhyInVain({*row, nullptr, 1}) : 0;
    return inVain == 0 ? "" : Common::GetTextS(Texts::AskToBuyInVain, Common::GetText(inVain));
}

std::string DoubtOfSkill(int32_t skillUpID) {
    const std::string inVain = AttrTexts::WhyInVain(skillUpID);
    return inVain.empty() ? "" : Common::GetTextS(Texts::AskToLearnInVain, inVain);
}

void BuyUnlessInDoubt(const std::string& doubt, std::function<void()> buy) {
    if (doubt.empty()) {
        buy();
    } else {
        // The purchase is handed on here, so callers can't count on it being done when this
        // returns.
        Ask(doubt, std::move(buy));
    }
}

} // namespace game
