/*
 * Looks a typed code up in the gift table, grants its goods once per account and answers with what
 * happened.
 */
#include "game/screens/settings/GiftCodes.hpp"

#include "game/features/items/GiveReward.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"

#include <algorithm>

namespace game {

namespace {

// Compares letter for letter. If two gifts share a code, the first in the table is taken. The
// result points into the table, so the caller owns nothing.
const GiftContent* FindGift(const std::string& code) {
    for (const auto& [id, gift] : HolderManager::m_GiftHolder.GetDict()) {
        if (gift.Content == code) {
            return &gift;
        }
    }
    return nullptr;
}

} // namespace

GiftCodes::Answer GiftCodes::Redeem(const std::string& code) {
    if (code.empty()) {
        return Answer::Empty;
    }
    const GiftContent* const gift = FindGift(code);
    if (!gift) {
        return Answer::Unknown;
    }
    ForverData& account = Account();
    if (std::ranges::count(account.GiftList(), gift->Key) > 0) {
        return Answer::UsedBefore;
    }
    // Noted before the goods are handed out, so a gift counts as used even if its list is empty.
    account.AddGift(gift->Key);
    for (const auto& [goods] : gift->ItemList) {
        // Only the first two numbers of an entry count: {7, 3, 1} becomes GiveReward(7, 3), while
        // {7} is passed over.
        if (goods.size() >= 2) {
            GiveReward(goods[0], goods[1]);
        }
    }
    return Answer::Granted;
}

} // namespace game
