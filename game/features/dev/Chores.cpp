#include "game/features/dev/Chores.hpp"

#include "game/features/growth/ProtectUp.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

#include <array>

namespace game::Chores {

void WearBest() {
    using enum eEquipPos::Value;
    ItemManager& items = ItemManager::GetInst();
    for (const int32_t place : {Head, Necklace, Ring1, Ring2, Foot, Hallows}) {
        if (const ItemManager::Item better = items.GetBetter(place)) {
            items.DoEquip(better, place);
        }
    }
}

void SellUnworn() {
    ItemManager& items = ItemManager::GetInst();
    const ItemManager::Items bag = Hero().ItemData();
    for (const auto& item : bag) {
        if (IsEquipID(item->ItemID())) {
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
            weakest = grows && (!weakest || skill->Level() < weakest->Level()) ? skill.Get() : weakest;
        }
        if (!weakest) {
            return;
        }
        weakest->Level += 1;
        Hero().LeftSkillPoint += -1;
    }
}

void BuyProtection(int64_t gold) {
    for (size_t next = 0;; ++next) {
        constexpr std::array Kinds{eProtectUpType::Hp, eProtectUpType::Defence, eProtectUpType::HpRate};
        const eProtectUpType kind = Kinds[next % Kinds.size()];
        const int32_t price = ProtectUp::GetPrice(kind);
        if (price > gold || !ProtectUp::Raise(kind, nullptr)) {
            return;
        }
        gold -= price;
    }
}

} // namespace game::Chores
