// The bag.
#include "game/features/items/ItemManager.hpp"

#include "engine/base/Numbers.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/News.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/MissionManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemRows.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/ui/notices/Say.hpp"
#include "game/ui/panels/UIManager.hpp"

#include <algorithm>

namespace game {

namespace {

void TellPotions(int32_t itemID) {
    if (itemID == DEFINE::ITEM_HP || itemID == DEFINE::ITEM_MP) {
        UIManager::GetInst().Tell(News::UpdateUseItem);
    }
}

// Money goes to the account.
bool AddMoney(int32_t itemID, int32_t num) {
    switch (static_cast<uint32_t>(itemID)) {
    case DEFINE::ITEM_GOLD:
        Player().AddGold(num, false);
        return true;
    case DEFINE::ITEM_DIAM:
        Player().AddDiamond(num, false);
        return true;
    case DEFINE::ITEM_LOTTERY_MONEY:
        Account().LotteryMoney += num;
        return true;
    default:
        return false;
    }
}

} // namespace

// Consumables and souls lie in the bag without using up its room. An item without a row counts as
// taking a cell.
bool ItemManager::TakesCell(const ItemContent* row) {
    return !row || (row->Sort != eItemType::ConsumeItem && row->Sort != eItemType::Soul);
}

// --- adding ---

ItemManager::Item ItemManager::AddItem(int32_t itemID, int32_t num, const std::string& gameDataStr) {
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(itemID);
    // AddMoney acts as it is asked: money is already credited when this returns empty. It stands
    // before the check for a hero because the account takes the money, not the hero. Callers
    // cannot take an empty answer for a failure.
    if (!row || AddMoney(itemID, num) || !Player().MyAvatarData) {
        return {};
    }
    if (gameDataStr.empty()) { // else it only moves, as out of the storehouse
        MissionManager::GetInst().UpdateMission(eMissionType::Collect, itemID, num);
    }
    for (const Item& stack : Hero().ItemData()) {
        if (stack->ItemID() != itemID) {
            continue;
        }
        // A stack of this item with the same string is taken as the same one, so it is not added a
        // second time.
        if (!gameDataStr.empty() && stack->gameDataStr == gameDataStr) {
            return {};
        }
        // An amount is not split over stacks. With a MaxPileNum of 99, 3 more fit on a stack of
        // 95, but 5 do not: the search goes on, and if no stack has room, all 5 start a new one.
        if (int64_t{stack->Num()} + num <= row->MaxPileNum) {
            stack->Num += num;
            TellPotions(itemID);
            return stack;
        }
    }
    const Item item = Hero().MakeRecord<ItemData>();
    item->ItemID = itemID;
    item->Num = num;
    item->IsNew = true;
    RandomMap(item);
    Hero().AddItem(item, true);
    TellPotions(itemID);
    return item;
}

// Equipment and maps keep their own record in the bag. Anything else is dissolved into a stack, so
// the answer may be another record than the one passed in, or none.
ItemManager::Item ItemManager::AddItem(const Item& item) {
    if (IsEquipID(item->ItemID())) {
        AddEquip(item);
        return item;
    }
    const ItemContent* const row = HolderManager::m_ItemHolder.GetStaticInfo(item->ItemID());
    if (row && row->Sort == eItemType::Map) {
        RandomMap(item);
        Hero().AddItem(item, true);
        return item;
    }
    // Copied before the key is deleted, and passed on so that the other AddItem can recognise the
    // item and, when the string is not empty, leave the Collect missions alone.
    const std::string prefix = item->gameDataStr;
    item->deleteKey();
    const Item holder = AddItem(item->ItemID(), item->Num(), prefix);
    if (holder && item->IsLocked() == 1) {
        // The lock spreads to the whole stack that the item joined. An unlocked item does not
        // unlock the stack.
        holder->IsLocked = 1;
    }
    return holder;
}

void ItemManager::AddEquip(const Item& equip) {
    if (equip) {
        equip->Pos = 0;
        Hero().AddItem(equip, true);
    }
}

// --- taking ---

bool ItemManager::CostItem(int32_t itemID, int32_t num, bool bSave) {
    // One stack must cover the whole number: two stacks of 3 do not pay 5 here, while PayItem
    // would take them together.
    const auto enough = [&](const Item& stack) { return stack->ItemID() == itemID && stack->Num() >= num; };
    const auto stack = std::ranges::find_if(Hero().ItemData(), enough);
    if (!IsItemID(itemID) || stack == Hero().ItemData().end()) {
        return false;
    }
    Take(*stack, num, bSave);
    return true;
}

void ItemManager::CostItem(const Item& item, int32_t num) {
    Take(item, num, true);
}

bool ItemManager::PayItem(int32_t itemID, int32_t num) {
    return PayItems({{{itemID, num}}});
}

bool ItemManager::PayItems(const IntListList& costs) {
    // Entries for the same item are added up first, so that 3 and 4 of one item need 7 and not
    // just 4. Negative numbers count as 0, or they would make another entry cheaper.
    std::map<int32_t, int64_t> total;
    for (const auto& cost : costs) {
        if (cost.list.size() >= 2) {
            total[cost.list[0]] += std::max(cost.list[1], 0);
        }
    }
    // All costs are checked before anything is taken, so a refusal leaves the bag as it was.
    if (std::ranges::any_of(total, [&](const auto& each) { return GetItemNum(each.first) < each.second; })) {
        return false;
    }
    for (auto& [itemID, left] : total) {
        // Iterates over a copy, because Take removes emptied stacks from the list it would be
        // walking through.
        const Items bag = Hero().ItemData(); // empty stacks leave it
        for (const Item& stack : bag) {
            if (stack->ItemID() == itemID && left > 0) {
                // A cost of 5 takes 3 from a stack of 3 and 2 from the next stack of 4, which
                // keeps 2.
                const int32_t taken = engine::ToInt32(std::min<int64_t>(left, stack->Num()));
                Take(stack, taken, false);
                left -= taken;
            }
        }
    }
    // The stacks were taken without saving, so one save here covers the whole payment.
    Hero().SaveItem();
    return true;
}

void ItemManager::Take(Item stack, int32_t num, bool save) { // a copy: the bag may hold the only other one
    // Held at 0, so asking for more than the stack has empties it. The CostItem that is given a
    // stack does not check the number beforehand.
    stack->Num = std::max(stack->Num() - num, 0);
    if (stack->Num() == 0) {
        RemoveItem(stack, save, true);
    }
    // Comes after the removal, so listeners find the bag as it is now.
    TellPotions(stack->ItemID());
}

void ItemManager::RemoveItem(const Item& item, bool bSave, bool deleteKey) {
    Hero().RemoveItem(item, bSave, deleteKey);
}

// --- looking ---

int32_t ItemManager::GetItemNum(int32_t itemID) const {
    // Several large stacks can exceed 32 bits together, so the sum is wider than the answer.
    int64_t sum = 0;
    for (const Item& item : Hero().ItemData()) {
        sum += item->ItemID() == itemID ? item->Num() : 0;
    }
    return engine::ToInt32(sum);
}

// The exceptions are records and not ids. By passing in what was found so far, a caller gets a
// different stack or piece with the same id each time.
ItemManager::Item ItemManager::FindItem(int32_t itemID, const Items& exceptList) const {
    for (const Item& item : Hero().ItemData()) {
        if (item->ItemID() == itemID && std::ranges::find(exceptList, item) == exceptList.end()) {
            return item;
        }
    }
    return {};
}

ItemManager::Items ItemManager::GetShowItemList() const {
    Items shown;
    std::ranges::copy_if(Hero().ItemData(), std::back_inserter(shown),
                         [](const Item& item) { return TakesCell(ItemRow(item->ItemID())); });
    return shown;
}

int32_t ItemManager::GetMaxBagNum() const {
    return DEFINE::BAG_MAX_ITEM_NUM + ExtraBagNum + FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::MaxBagNum);
}

bool ItemManager::HasRoom(int32_t itemID, int32_t refusal) const {
    // Refuse is called only when the bag is full, and its answer then becomes the result.
    return !IsBagFull(itemID) || Refuse(refusal);
}

bool ItemManager::IsBagFull(int32_t itemID) const {
    const Items shown = GetShowItemList();
    // The size is unsigned and the limit signed; cmp_less compares them by value.
    if (std::cmp_less(shown.size(), GetMaxBagNum())) {
        return false;
    }
    // Without an id the question is about the bag as a whole. Equipment does not stack, so it
    // needs a free cell as well.
    if (itemID == 0 || IsEquipID(itemID)) {
        return true;
    }
    const ItemContent* const row = ItemRow(itemID);
    if (!row || !TakesCell(row)) {
        return false;
    }
    // A full bag still takes an item that it already shows, since that can join a stack. Maps each
    // keep their own record and cannot.
    return row->Sort == eItemType::Map ||
           std::ranges::none_of(shown, [&](const Item& item) { return item->ItemID() == itemID; });
}

} // namespace game
