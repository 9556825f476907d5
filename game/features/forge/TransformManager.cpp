/*
 * Matches three bag items against the recipe table and swaps them, for gold, for one drawn result.
 * TransferItem does the work: Fits finds a recipe, DrawResult picks an outcome, and gold and items
 * are taken only once there is a result. MultiTransfer turns item IDs into bag records and hands
 * them to TransferItem, while Takes asks about recipes alone, without looking at gold or bag.
 */
#include "game/features/forge/TransformManager.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/features/Luck.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

namespace {

using Item = engine::Ref<ItemData>;
using Items = std::vector<Item>;

constexpr int32_t Equipment = 3; // the first number of what stands for equipment of a quality

int32_t NumberAt(const IntListList& lists, size_t index, size_t place) {
    return index < lists.size() && place < lists[index].list.size() ? lists[index].list[place] : 0;
}

bool IsEquipRecipe(const TransformContent& recipe) {
    return NumberAt(recipe.Materials1, 0, 0) == Equipment;
}

// Needs at least three entries in datas, as it indexes them without a check; its callers test the
// size first. Materials are matched by place, the first item against Materials1 and so on, so the
// same three in another order can fail.
bool Fits(const TransformContent& recipe, const Items& datas) {
    const bool allEquip = std::ranges::all_of(datas, [](const Item& item) { return IsEquipID(item->ItemID()); });
    if (allEquip != IsEquipRecipe(recipe)) {
        return false;
    }
    const IntListList* const materials[] = {&recipe.Materials1, &recipe.Materials2, &recipe.Materials3};
    for (size_t i = 0; i < std::size(materials); ++i) {
        const int32_t itemID = datas[i]->ItemID();
        const auto isIt = [&](const BaseIntContent& each) { return !each.list.empty() && each.list.front() == itemID; };
        // For equipment the first entry is {3, quality}, and the ID must be that of the first
        // piece. For items each entry is an alternative that begins with an item ID.
        const bool fits =
            allEquip ? itemID == datas.front()->ItemID() && datas[i]->Quality() == NumberAt(*materials[i], 0, 1)
                     : std::ranges::any_of(*materials[i], isIt);
        if (!fits) {
            return false;
        }
    }
    return true;
}

// What comes out, by luck; nullptr when the recipe gives nothing.
const IntListList* DrawResult(const TransformContent& recipe) {
    const float luck = LuckFactor(1000);
    const auto gives = [&](const IntListList& result) {
        const int32_t first = NumberAt(result, 0, 0);
        return IsEquipRecipe(recipe) ? first == Equipment : first != 0;
    };
    // With a luck of 1, a draw of 0 gives GetLow, 1 to 9 GetNormal and the rest GetHigh. A result
    // that the recipe leaves empty falls through to the next.
    const auto draw = static_cast<float>(engine::Random::Below(100));
    if (draw < luck && gives(recipe.GetLow)) {
        return &recipe.GetLow;
    }
    if (draw < luck * 10 && gives(recipe.GetNormal)) {
        return &recipe.GetNormal;
    }
    return gives(recipe.GetHigh) ? &recipe.GetHigh : nullptr;
}

bool AreInBag(const Items& datas) {
    const Items& bag = Hero().ItemData();
    // A stack of 2 that is listed three times is refused.
    return std::ranges::all_of(datas, [&](const Item& item) {
        return std::ranges::find(bag, item) != bag.end() && std::ranges::count(datas, item) <= item->Num();
    });
}

} // namespace

bool TransformManager::Takes(const Items& datas) {
    if (datas.size() != 3) {
        return false;
    }
    for (const auto& [key, recipe] : HolderManager::m_TransformHolder.GetDict()) {
        if (Fits(recipe, datas)) {
            return true;
        }
    }
    return false;
}

TransformManager::Result TransformManager::TransferItem(const Items& datas) {
    ItemManager& items = ItemManager::GetInst();
    if (Account().Gold() < TransformGold()) {
        return {Error::TooLittleGold};
    }
    if (datas.size() != 3) {
        return {Error::NotThree};
    }
    if (items.IsBagFull(0)) {
        return {Error::BagIsFull};
    }
    if (!AreInBag(datas)) {
        return {Error::NotInBag};
    }

    const IntListList* result = nullptr;
    for (const auto& [key, recipe] : HolderManager::m_TransformHolder.GetDict()) {
        // A fitting recipe that draws nothing does not end the search; a later one that fits gets
        // its own draw.
        result = Fits(recipe, datas) ? DrawResult(recipe) : nullptr;
        if (result) {
            break;
        }
    }
    if (!result) {
        return {Error::NothingComesOfIt};
    }
    // Read before CostItem takes the pieces, as the new equipment is made with the ID and level of
    // the first.
    const int32_t equipID = datas.front()->ItemID();
    const int32_t equipLevel = datas.front()->EquipLevel();
    Player().AddGold(-TransformGold(), false);
    for (const Item& item : datas) {
        items.CostItem(item, 1);
    }
    if (NumberAt(*result, 0, 0) == Equipment) {
        const Item equip = items.CreateEquip(static_cast<uint8_t>(NumberAt(*result, 0, 1)), equipID, equipLevel);
        items.AddEquip(equip);
        return {Error::None, equip};
    }
    const int32_t group = engine::Random::Below(engine::ToInt32(result->size()));
    return {Error::None, items.AddItem(NumberAt(*result, static_cast<size_t>(group), 0), 1)};
}

TransformManager::Result TransformManager::MultiTransfer(const std::vector<int32_t>& itemList) {
    const Items& bag = Hero().ItemData();
    Items datas;
    for (const int32_t itemID : itemList) {
        // Counting what is already in datas lets one stack serve several times, but not beyond its
        // number: of three wanted, a stack of 2 gives two and another stack the third.
        const auto stack = std::ranges::find_if(bag, [&](const Item& item) {
            return item->ItemID() == itemID && item->IsLocked() != 1 && std::ranges::count(datas, item) < item->Num();
        });
        if (!IsItemID(itemID) || stack == bag.end()) {
            return {Error::NotInBag};
        }
        datas.push_back(*stack);
    }
    return TransferItem(datas);
}

int32_t TransformManager::CountTransfers(const Items& datas) const {
    int64_t times = datas.size() == 3 ? Account().Gold() / TransformGold() : 1;
    for (const Item& item : datas) {
        const auto isSame = [&](const Item& other) { return other->ItemID() == item->ItemID(); };
        int64_t stock = 0;
        for (const Item& stack : Hero().ItemData()) {
            stock += isSame(stack) && stack->IsLocked() != 1 ? stack->Num() : 0;
        }
        // Equal entries share the stock: 7 of an item that is used twice last for 7 / 2 = 3 times.
        // One entry that is no item holds the answer at 1.
        times = IsItemID(item->ItemID()) ? std::min(times, stock / std::ranges::count_if(datas, isSame)) : 1;
    }
    return engine::ToInt32(std::max<int64_t>(times, 1));
}

} // namespace game
