/*
 * Turns the hero's loot, skill points and gold into strength by greedy choices, each judged by the
 * state at that moment. PlaceFor rates a piece against what is worn, and WearBest acts on its
 * answer. SellUnworn asks for no worth at all, so WearBest has to run before it, or better pieces
 * are sold too.
 */
#include "game/features/dev/Chores.hpp"

#include "game/features/dev/Worth.hpp"
#include "game/features/growth/ProtectUp.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

#include <array>

namespace game::Chores {

namespace {

constexpr struct {
    int32_t place, type;
} Places[] = {
    {eEquipPos::Head, eEquipType::Head},  {eEquipPos::Necklace, eEquipType::Necklace},
    {eEquipPos::Ring1, eEquipType::Ring}, {eEquipPos::Ring2, eEquipType::Ring},
    {eEquipPos::Foot, eEquipType::Foot},  {eEquipPos::Hallows, eEquipType::Hallows},
};

double WorthOfWorn(int32_t place) {
    const ItemManager::Item worn = ItemManager::GetInst().GetEquip(place);
    // An empty place counts as -1, so even a piece worth 0 gains 1 there and is put on.
    return worn ? Worth::OfPiece(*worn) : -1;
}

} // namespace

int32_t PlaceFor(const ItemData& piece) {
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(piece.ItemID());
    int32_t best = 0;
    double gain = 0;
    for (const auto& [place, type] : Places) {
        const bool fits = row && row->EquipType == type && row->UseLevel <= Hero().Level();
        const double more = fits ? Worth::OfPiece(piece) - WorthOfWorn(place) : 0;
        // With a piece worth 50 and rings worth 40 and 20, the gains are 10 and 30, so the second
        // ring gives way. Equal gains keep the earlier place.
        if (more > gain) {
            best = place;
            gain = more;
        }
    }
    return best;
}

void WearBest() {
    // A copy, so the loop does not depend on what DoEquip does to the bag.
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        if (const int32_t place = IsEquipID(item->ItemID()) ? PlaceFor(*item) : 0) {
            ItemManager::GetInst().DoEquip(item, place);
        }
    }
}

void SellUnworn() {
    ItemManager& items = ItemManager::GetInst();
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        // A piece whose jewel cannot be removed is kept.
        if (IsEquipID(item->ItemID()) && (item->JewelID() == 0 || items.RemoveJewel(item))) {
            Player().AddGold(items.SellItem(item, true), false);
        }
    }
}

void SpendSkillPoints() {
    while (Hero().LeftSkillPoint() > 0) {
        SkillData* weakest = nullptr;
        for (const auto& skill : Hero().SkillData()) {
            const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skill->SkillUpID());
            const bool grows = row && row->SkillType == eSkillUpType::Active && row->NeedLevel <= Hero().Level() &&
                               skill->Level() < row->SkillMostLevel;
            // Chosen anew for each point: levels 3, 1, 1 and two points give 3, 2, 2. Points are
            // left over once no skill can grow.
            weakest = grows && (!weakest || skill->Level() < weakest->Level()) ? skill.Get() : weakest;
        }
        if (!weakest) {
            return;
        }
        weakest->Level += 1;
        Hero().LeftSkillPoint += -1;
    }
}

// Health counts most: he pays four times as much for it.
void BuyProtection(int64_t gold) {
    constexpr std::pair<eProtectUpType, int> Kinds[] = {
        {eProtectUpType::Hp, 4}, {eProtectUpType::Defence, 1}, {eProtectUpType::HpRate, 1}};
    for (;;) {
        const auto* const next = std::ranges::min_element(Kinds, {}, [](const auto& kind) {
            // Price by weight: health at 400 counts as 100 and goes before defence at 120. A kind
            // at its most comes last.
            return ProtectUp::IsAtMost(kind.first) ? std::numeric_limits<int>::max()
                                                   : ProtectUp::GetPrice(kind.first) / kind.second;
        });
        const int32_t price = ProtectUp::GetPrice(next->first);
        // Ends at the first choice beyond the budget, even if another kind would still fit.
        if (price > gold || !ProtectUp::Raise(next->first, nullptr)) {
            return;
        }
        gold -= price;
    }
}

} // namespace game::Chores
