/*
 * Exchanges a typed code for the goods of a gift, once per account. Redeem looks the code up in
 * the gift table, compares the gift's key with those the account has used, notes the key and then
 * hands each pair of goods to Grant. The checks that can refuse a code all come before the first
 * change to the account.
 */
#include "game/ui/battle/GiftCodes.hpp"

#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/ui/framework/notices/HUDAwardMediator.hpp"

#include <algorithm>

namespace game {

namespace {

// The number is the quality of equipment, and how many there are of anything else.
void Grant(int32_t id, int32_t number) {
    AvatarDataManager& player = AvatarDataManager::GetInst();
    const auto kind = static_cast<uint32_t>(id);
    // The three totals are tested before the general id checks, so they reach their own Add
    // methods and not the item list.
    if (kind == DEFINE::ITEM_EXP) {
        player.AddExp(number, true);
    } else if (kind == DEFINE::ITEM_DIAM) {
        player.AddDiamond(number, true);
    } else if (kind == DEFINE::ITEM_GOLD) {
        player.AddGold(number, true);
    } else if (IsEquipID(id)) {
        const auto quality = static_cast<uint8_t>(number);
        // Without an avatar there is no level to take over, so the equipment gets level 1.
        const int32_t level = player.MyAvatarData ? player.MyAvatarData->Level() : 1;
        if (const ItemManager::Item equip = ItemManager::GetInst().CreateEquip(quality, id, level)) {
            HUDAwardMediator::GetInst().ShowAward(id, quality, 1);
            ItemManager::GetInst().AddEquip(equip);
        }
    } else if (IsItemID(id)) {
        HUDAwardMediator::GetInst().ShowAward(id, 0, number);
        ItemManager::GetInst().AddItem(id, number);
    }
}

// The table is keyed by id and not by code, hence the walk through it. The whole text must match,
// capitals included, and null means that no gift has it.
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
    ForverData& account = AvatarDataManager::GetInst().ForverData;
    if (std::ranges::count(account.GiftList(), gift->Key) > 0) {
        return Answer::UsedBefore;
    }
    account.AddGift(gift->Key);
    for (const auto& [goods] : gift->ItemList) {
        // Both numbers are needed, so shorter entries are skipped and the rest of the gift is
        // still given.
        if (goods.size() >= 2) {
            Grant(goods[0], goods[1]);
        }
    }
    return Answer::Granted;
}

} // namespace game
