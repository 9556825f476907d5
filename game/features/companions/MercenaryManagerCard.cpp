// What a mercenary is worth: its numbers in a fight and its passive skills.
#include "engine/base/Random.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

using namespace EnumAttr;
using namespace eTechAttr;
using TechAttrs = SkillManager::TechAttrs;

namespace {

// Written into a card as they stand, whatever tech the mercenary has. GetCard unpacks the fields
// by position, so their order matters here and in Rates.
constexpr struct {
    int32_t attribute;
    double value;
} Limits[] = {
    {ATTR_MAX_DODGE, 1},     {ATTR_MAX_BINGO, 1},       {ATTR_MAX_DAMAGE_REDUCE, 1}, {ATTR_MAX_SUCK_BLOOD, 10},
    {ATTR_MAX_CD_REDUCE, 1}, {ATTR_MAX_MOVE_SPEED, 10}, {ATTR_MAX_DAMAGE_BACK, 10},  {ATTR_MAX_ATTACK_SPEED, 10},
};

// Fractions, each with what everybody has and the tech that adds to it.
constexpr struct {
    int32_t attribute;
    // Added to what tech gives: a critical rate of 0.05 with 0.1 from tech makes 0.15. Both speeds
    // start at 1, so 0.2 from tech makes 1.2.
    double base;
    int32_t tech;
} Rates[] = {
    {ATTR_CRITRATE, 0.05, TECH_ATTR_BINGO_PERCENT},        {ATTR_CRITHURT, 0.5, TECH_ATTR_BINGO_DAMAGE_PERCENT},
    {ATTR_DODGERATE, 0, TECH_ATTR_DODGE_PERCENT},          {ATTR_HITRATE, 0, TECH_ATTR_HITRATE_PERCENT},
    {ATTR_SPEED, 1, TECH_ATTR_MOVESPEED_PERCENT},          {ATTR_ATTACKSPEED, 1, TECH_ATTR_ATTACKSPEED_PERCENT},
    {ATTR_HURTREDUCE, 0, TECH_ATTR_DAMAGE_REDUCE_PERCENT}, {ATTR_DAMAGERETURN, 0, TECH_ATTR_DAMAGE_BACK_PERCENT},
    {ATTR_SUCKBLOOD, 0, TECH_ATTR_SUCK_BLOOD_PERCENT},     {ATTR_GETEXP, 0, TECH_ATTR_GETEXP},
};

// Much of what makes the hero strong names another skill (SummonSkillID) that makes its mercenary strong.
void InsertFromHero(TechAttrs& tech) {
    // A skill without a row, or with a SummonSkillID of 0, gives the mercenary nothing.
    const auto insert = [&](int32_t skillUpID, int32_t level) {
        const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skillUpID);
        if (row && row->SummonSkillID != 0) {
            SkillManager::InsertSkillTechAttr(tech, row->SummonSkillID, level);
        }
    };
    for (const int32_t skillUpID : SkillManager::GetInst().JewelSkillUpList()) {
        insert(skillUpID, 1);
    }
    for (const int32_t skillUpID : ItemManager::GetInst().EquipSpecialSkillList()) {
        SkillManager::InsertSkillTechAttr(tech, skillUpID, 1); // these are for both
    }
    for (const EquipSpecialContent* const special : ItemManager::GetInst().GetSuitSpecials()) {
        // The first argument is the skill's ID, so the list must not be empty. Other kinds of suit
        // specials are passed over.
        if (special->SpecialType == eEquipSpecialType::ExtraSkillUp && !special->SpecialArgs.empty()) {
            insert(special->SpecialArgs[0], 1);
        }
    }
    for (const auto& skill : Hero().SkillData()) {
        // Learned skills count with their level after Player's GetExtraLevel, while the other
        // sources here count as level 1.
        insert(skill->SkillUpID(), Player().GetExtraLevel(skill->Level()));
    }
    // The relic's three holes count only while the god road grants it. A hole whose tech has no
    // row is skipped.
    if (GodRoadManager::GetInst().GetExtraArg(eGodRoadExtraType::Relice) != 0) {
        for (const auto hole : {GemHoleType_red, GemHoleType_green, GemHoleType_yellow}) {
            const int32_t techID = ReliceManager::GetInst().GetHole(hole).techID;
            if (const ReliceTechContent* const level = HolderManager::m_ReliceTechHolder.GetStaticInfo(techID)) {
                insert(level->nSkillupID, 1);
            }
        }
    }
}

} // namespace

stCharacterCard MercenaryManager::GetCard(const Mercenary& data, bool ofHero) const {
    stCharacterCard card;
    const MercenaryContent* const row = RowOf(data);
    if (!row) {
        // An unknown or absent mercenary gets a card as it was constructed, without even the
        // limits.
        return card;
    }
    TechAttrs tech;
    // The skill of its race comes first, then its own passive skills; both count at level 1 and
    // for anybody's mercenary.
    SkillManager::InsertSkillTechAttr(tech, row->PhyleSkill, 1);
    for (const int32_t skillUpID : data->UnActiveSkill()) {
        SkillManager::InsertSkillTechAttr(tech, skillUpID, 1);
    }
    if (ofHero) {
        InsertFromHero(tech);
    }
    const auto amount = [&](int32_t attribute) { return SkillManager::AddtechAttr(0, tech, attribute, false, false); };
    // Yields only the addition and not the new total, which is why the whole is added again where
    // attack, defence and health are set.
    const auto share = [&](double whole, int32_t attribute) {
        return SkillManager::AddtechAttr(whole, tech, attribute, true, false);
    };
    const auto rate = [&](int32_t attribute) { return SkillManager::AddtechAttr(0, tech, attribute, true, true); };
    const int32_t reliceShare = ReliceManager::GetInst().GetExtraArg(eReliceFullType::ExtraSummonAttr);
    const auto fromRelice = [&](int32_t attribute) {
        // The share is in ten-thousandths of the hero's own attribute: 500 with a share of 2000
        // gives 100.
        return Player().CurrCharacterCard().GetAttr(attribute) * reliceShare / 10000;
    };

    for (const auto& [attribute, value] : Limits) {
        card.SetAttr(attribute, value);
    }
    // Fixed amounts come before percentages, so percentages raise them as well: 100 of its own, 20
    // from tech and 30 from the hero make 150, and 10 percent on that gives 165.
    const double attack = data->Attack() + amount(TECH_ATTR_ATTACK_VALUE) + fromRelice(ATTR_ATTACK);
    const double defence = data->Defence() + amount(TECH_ATTR_DEFENCE_VALUE) + fromRelice(ATTR_DEFENSE);
    const double hp = data->MaxHp() + amount(TECH_ATTR_MAXHP_VALUE);
    card.SetAttr(ATTR_ATTACK, attack + share(attack, TECH_ATTR_ATTACK_PERCENT));
    card.SetAttr(ATTR_DEFENSE, defence + share(defence, TECH_ATTR_DEFENCE_PERCENT));
    card.SetAttr(ATTR_MAXHP, hp + share(hp, TECH_ATTR_MAXHP_PERCENT));
    // The percentage part is taken of the health before its own percentage bonus, so raising
    // maximum health by percent does not raise recovery.
    card.SetAttr(ATTR_HPRECOVER_VALUE,
                 amount(TECH_ATTR_HPSECONDRATE_VALUE) + share(hp, TECH_ATTR_HPSECONDRATE_PERCENT));
    for (const auto& [attribute, base, techAttribute] : Rates) {
        card.SetAttr(attribute, base + rate(techAttribute));
    }
    // The final bonus multiplies the addition, not the whole damage: 0.2 with a final 0.5 gives
    // 0.3, and without any addition it stays 0.
    card.SetAttr(ATTR_HURTADD, rate(TECH_ATTR_DAMAGE_ADD_PERCENT) * (1 + rate(TECH_ATTR_FINAL_DAMAGE_ADD_PERCENT)));
    return card;
}

void MercenaryManager::DrawSkills(MercenaryData& data, const MercenaryContent& row) {
    std::vector<int32_t> skills;
    // Each draw is made from the full list, so a skill can come up twice, and GetCard then inserts
    // it twice. The test for an empty list keeps Pick from having nothing to choose from.
    for (int32_t i = 0; i < row.SkillNum && !row.UnActiveSkillList.empty(); ++i) {
        skills.push_back(engine::Random::Pick(row.UnActiveSkillList));
    }
    // Replaces the whole list, so nothing of earlier skills survives a refresh.
    data.UnActiveSkill = skills;
}

MercenaryManager::Training MercenaryManager::RefreshSkill(const Mercenary& data) {
    const MercenaryContent* const row = RowOf(data);
    if (!row) {
        return Training::Unknown;
    }
    // Tests and pays in one call, after the row was found, so an unknown mercenary costs no item.
    // The skills change only once it is paid.
    if (!ItemManager::GetInst().PayItem(DEFINE::ITEM_MERCENARY_REFRESH_ID, 1)) {
        return Training::NoItem;
    }
    DrawSkills(*data, *row);
    return Training::Done;
}

const char* MercenaryManager::GetRateSprite(double value, double maxValue) {
    // A row value of 0 leaves nothing to compare and counts as exactly average, which gives "a";
    // it also avoids a division by zero.
    const double ratio = maxValue == 0 ? 1 : value / maxValue;
    // Drawn factors lie between 0.8 and 1.2, and the steps are cut to that range: 1.19 gives "ss",
    // 1.15 "s", 1.05 "a", 0.95 "b" and 0.85 "c".
    return ratio >= 1.18f ? "ss" : ratio > 1.1f ? "s" : ratio >= 1 ? "a" : ratio >= 0.9f ? "b" : "c";
}

} // namespace game
