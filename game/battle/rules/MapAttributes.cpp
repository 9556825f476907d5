/*
 * Changes an actor's original attributes by the rows that are in force on the current race map,
 * and does nothing in other battles. ApplyPhypleMap picks the rows that concern the actor and
 * looks up how their attribute is counted; SetPhypleMapAttr then writes the new value.
 */
#include "game/battle/rules/MapAttributes.hpp"

#include "game/battle/rules/ActorNumbers.hpp"
#include "game/battle/skills/ActorPassives.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"

namespace game {

namespace {

using enum EnumAttr::Value;

// The value is in ten-thousandths: 1500 is 0.15. Type 1 adds that to a ratio, 0.05 becoming 0.2,
// and leaves other attributes alone; type 2 multiplies, 200 becoming 230.
void SetPhypleMapAttr(ActorNumbers& numbers, const MapBuffContent& row, int32_t attribute, double value, bool ratio,
                      bool increase) {
    const double before = numbers.OriginCard().GetAttr(attribute);
    const double share = value / (increase ? 10000 : -10000);
    if (row.AdditionType == 1 && ratio) {
        numbers.SetOriginAttr(attribute, before + share);
    } else if (row.AdditionType == 2) {
        numbers.SetOriginAttr(attribute, before * (1 + share));
    }
}

} // namespace

// Some attributes of a map work on its monsters or bosses, some on the hero.
void ApplyPhypleMap(CBaseNpc& npc) {
    struct Attribute {
        int32_t id; // eMapAttr, and EnumAttr
        bool ratio = false;
        bool heroOnly = false;
    };
    constexpr Attribute Attributes[] = {
        {ATTR_MAXHP},           {ATTR_MAXMP, false, true}, {ATTR_ATTACK},
        {ATTR_DEFENSE},         {ATTR_HITRATE, true},      {ATTR_DODGERATE, true},
        {ATTR_CRITRATE, true},  {ATTR_SPEED, true},        {ATTR_MPRECOVER_VALUE, false, true},
        {ATTR_CRITHURT, true},  {ATTR_HURTREDUCE, true},   {ATTR_HURTADD, true},
        {ATTR_SUCKBLOOD, true}, {ATTR_DAMAGERETURN, true}, {ATTR_CD_REDUCE, true, true},
        {ATTR_HPRECOVER_VALUE}, {ATTR_ATTACKSPEED, true},  {ATTR_LUCK, false, true},
    };
    if (npc.CurrBattleScene()->BattleType != eBattleType::PhypleMap) {
        return;
    }
    const bool isHero = npc.NpcSort() == eNpcSort::Avatar;
    for (const auto& [id, value] : Player().CurrPhypleMapData) {
        const MapBuffContent* const row = HolderManager::m_MapBuffHolder.GetStaticInfo(id);
        // Rows for the hero and rows for monsters exclude each other, and a boss row passes over
        // common monsters.
        if (!row || (row->ObjType == eMapObjectType::Hero) != isHero || row->ObjType == eMapObjectType::Drop ||
            (row->ObjType == eMapObjectType::Boss && !npc.IsBoss())) {
            continue;
        }
        if (row->AttrType == eMapAttr::SkillUpID && !row->AttrArgs.empty()) {
            npc.Passives().AddUnActiveSkill(static_cast<uint32_t>(row->AttrArgs[0]), 1);
        }
        const auto found = std::ranges::find(Attributes, int32_t{row->AttrType}, &Attribute::id);
        // A heroOnly attribute in a monster's row is passed over.
        if (found != std::end(Attributes) && (isHero || !found->heroOnly)) {
            // The flag is seen from the hero's side: 1 raises his attribute, but lowers a
            // monster's.
            SetPhypleMapAttr(npc.Numbers(), *row, found->id, value, found->ratio,
                             row->BuffOrDebuff == (isHero ? 1 : 2));
        }
    }
}

} // namespace game
