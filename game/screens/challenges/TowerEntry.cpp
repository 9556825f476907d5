/*
 * Sells one more tower entry for diamonds, or tells the player how long to wait when the purchase
 * cannot be offered.
 */
#include "game/screens/challenges/TowerEntry.hpp"

#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/MayOffer.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"
#include "game/ui/notices/Say.hpp"

namespace game {

void OfferTowerEntry(BaseMediator& screen, bool closeScreen) {
    // Each entry already bought adds one base price: after two, the next costs three times the
    // base.
    const int32_t price = DEFINE::TOWER_BUY_NUM_PRICE * (Account().TowerBuyNum() + 1);
    const std::string time = Common::TimeToString(CTimerManager::GetInst().GetTowerLeftTime());
    if (!MayOfferFor(price)) {
        Refuse(Common::GetTextS(Texts::MoreEntriesIn, time));
        return;
    }
    // The price is captured by value, so the amount asked is the amount paid; screen is held by
    // reference and has to outlive the question.
    Ask(Common::GetTextS(Texts::AskToBuyEntry, time, price), [=, &screen] {
        const bool cameBack = Account().TowerNum() > 0; // while the question was open
        if (!cameBack && PayDiamonds(price, &screen, closeScreen)) {
            Account().TowerNum += 1;
            Account().TowerBuyNum += 1;
            Succeed(Texts::OneMoreEntry);
        }
    });
}

} // namespace game
