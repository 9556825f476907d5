/*
 * Turns the gains of a piece, a draught or a passive into one number, so that unlike things can be
 * compared. Each of the three entry points finds its keys in Sources, pieces by `equip` and the
 * others by `tech`, and passes attribute, form and value to Of. Of weighs them against the hero's
 * current card, so results hold only for his present state: the same flat amount of attack is
 * worth less the more he has. Shares and rates reach Of as fractions.
 */
#include "game/features/dev/Worth.hpp"

#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemScripts.hpp"
#include "game/features/player/Player.hpp"
#include "game/save/ItemData.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemRows.hpp"

namespace game::Worth {

namespace {

using namespace EnumAttr;
using namespace eTechAttr;
namespace Equip = eEquipAttr;

// What adds to a number of the hero, as pieces and as tech call it: an amount, a share of it, or a rate.
enum class Form { Amount, Share, Rate };
// Stands where a source has no key of that kind, and fills place 0 in the table of IsMain.
constexpr int32_t None = -1;
constexpr struct {
    int32_t attribute;
    Form form;
    int32_t equip, tech;
} Sources[] = {
    {ATTR_ATTACK, Form::Amount, Equip::ATTR_ATTACK, TECH_ATTR_ATTACK_VALUE},
    {ATTR_ATTACK, Form::Share, Equip::ATTR_ATTACK_PERCENT, TECH_ATTR_ATTACK_PERCENT},
    {ATTR_MAXHP, Form::Amount, Equip::ATTR_MAXHP, TECH_ATTR_MAXHP_VALUE},
    {ATTR_MAXHP, Form::Share, Equip::ATTR_MAXHP_PERCENT, TECH_ATTR_MAXHP_PERCENT},
    {ATTR_STRENGTH, Form::Amount, Equip::ATTR_STRENGTH, TECH_ATTR_STRENGTH_VALUE},
    {ATTR_STRENGTH, Form::Share, Equip::ATTR_STRENGTH_PERCENT, TECH_ATTR_STRENGTH_PERCENT},
    {ATTR_AGILITY, Form::Amount, Equip::ATTR_AGILITY, TECH_ATTR_AGILITY_VALUE},
    {ATTR_AGILITY, Form::Share, Equip::ATTR_AGILITY_PERCENT, TECH_ATTR_AGILITY_PERCENT},
    {ATTR_INTELLIGENCE, Form::Amount, Equip::ATTR_INTELLIGENCE, TECH_ATTR_INTELLIGENCE_VALUE},
    {ATTR_INTELLIGENCE, Form::Share, Equip::ATTR_INTELLIGENCE_PERCENT, TECH_ATTR_INTELLIGENCE_PERCENT},
    {ATTR_CRITRATE, Form::Rate, Equip::ATTR_CRITRATE, TECH_ATTR_BINGO_PERCENT},
    {ATTR_CRITHURT, Form::Rate, Equip::ATTR_CRITHURT, TECH_ATTR_BINGO_DAMAGE_PERCENT},
    {ATTR_HURTADD, Form::Rate, Equip::ATTR_HURTADD, TECH_ATTR_DAMAGE_ADD_PERCENT},
    {ATTR_HURTREDUCE, Form::Rate, Equip::ATTR_HURTREDUCE, TECH_ATTR_DAMAGE_REDUCE_PERCENT},
    {ATTR_DODGERATE, Form::Rate, Equip::ATTR_DODGERATE, TECH_ATTR_DODGE_PERCENT},
    {ATTR_ATTACKSPEED, Form::Rate, Equip::ATTR_ATTACKSPEED, TECH_ATTR_ATTACKSPEED_PERCENT},
    {ATTR_TOTAL_SKILL_LEVEL, Form::Rate, Equip::ATTR_SKILLLEVEL, None},
};

// The floor keeps the divisions in Of away from zero, and leaves critical rate and critical damage
// some worth while the other is still 0.
double Now(int32_t attribute) {
    return std::max(Player().CurrCharacterCard().GetAttr(attribute), 0.01);
}

bool IsMain(int32_t attribute) {
    constexpr int32_t Order[] = {None, ATTR_STRENGTH, ATTR_AGILITY, ATTR_INTELLIGENCE};
    const PlayerContent* const row = HolderManager::m_PlayerHolder.GetStaticInfo(Hero().PlayerID());
    // MainAttr counts from 1: strength, agility, intelligence. 0 matches none of them, nor does a
    // number past the table or a missing row.
    return row && std::cmp_less(row->MainAttr, std::size(Order)) && Order[row->MainAttr] == attribute;
}

double Of(int32_t attribute, Form form, double value) {
    // Shares come on top of each amount, and a new one on top of those that the hero has.
    constexpr double WithShares = 2, OfShares = 0.5;
    switch (attribute) {
    case ATTR_ATTACK:
    case ATTR_MAXHP:
        // With 1000 attack, 50 more are worth 2 * 50 / 1000 = 0.1, and a share of 0.1 is worth 0.5
        // * 0.1 = 0.05.
        return form == Form::Share ? OfShares * value : WithShares * value / Now(attribute);
    case ATTR_STRENGTH:
    case ATTR_AGILITY:
    case ATTR_INTELLIGENCE: {
        constexpr double HpOfStrength = 4;
        const double points = form == Form::Share ? value * Now(attribute) : value;
        // Points count as attack only for the main attribute, and strength counts as health for
        // everybody. For a hero of strength with 200 attack and 2000 health, 10 points give 2 * 10
        // / 200 + 4 * 10 / 2000 = 0.12.
        return (IsMain(attribute) ? WithShares * points / Now(ATTR_ATTACK) : 0) +
               (attribute == ATTR_STRENGTH ? HpOfStrength * points / Now(ATTR_MAXHP) : 0);
    }
    case ATTR_CRITRATE:
        // Rate and damage of critical hits work as a product, so each is weighed by the other:
        // 0.05 more rate at a damage of 1.5 is worth 0.075.
        return value * Now(ATTR_CRITHURT);
    case ATTR_CRITHURT:
        return value * Now(ATTR_CRITRATE);
    case ATTR_TOTAL_SKILL_LEVEL:
        return value * SkillManager::GetAttrPromotion(2);
    default:
        return value;
    }
}

} // namespace

double OfPiece(const ItemData& equip) {
    constexpr double OfSpecial = 0.05; // the best pieces do something besides
    double worth = equip.ExtraSkill() != 0 ? OfSpecial : 0;
    for (int32_t i = 0; i < equip.ItemAttrCount(); ++i) {
        const auto attribute = equip.GetItemAttr(i);
        const auto* const source =
            std::ranges::find(Sources, attribute->Key(), [](const auto& each) { return each.equip; });
        // An attribute without a source adds nothing.
        worth += source == std::end(Sources) ? 0 : Of(source->attribute, source->form, attribute->Value());
    }
    return worth;
}

double OfDraught(const ItemData& item) {
    const int32_t id = item.ItemID();
    const ItemContent* const row = ItemRow(id);
    if (!row || row->ScriptID != eItemUseType::RandomAttr || row->Level > Hero().Level()) {
        return 0;
    }
    const std::vector<IntList> gains = ItemUse{.row = *row, .num = 1}.Lists(); // one of them
    double worth = 0;
    for (const IntList& gain : gains) {
        const auto* const source =
            std::ranges::find_if(Sources, [&](const auto& each) { return !gain.empty() && each.tech == gain[0]; });
        if (source == std::end(Sources) || gain.size() < 2) {
            continue;
        }
        // Health has its own limit, and all other attributes share one. A gain whose limit is
        // reached is worth nothing more.
        const int32_t most = source->attribute == ATTR_MAXHP ? DEFINE::MAX_BLOOD_HP : DEFINE::MAX_CHICKEN_NUM;
        worth += Hero().GetExtraAttr(gain[0]) < most ? Of(source->attribute, source->form, gain[1]) : 0;
    }
    // Only one of the gains comes, so this is their average: 0.02 and 0.04 give 0.03. Gains that
    // count nothing still lower it, and an empty list is divided by 1.
    return worth / static_cast<double>(std::max<size_t>(gains.size(), 1));
}

double OfPassive(int32_t skillUpID) {
    SkillManager::TechAttrs sums;
    SkillManager::InsertSkillTechAttr(sums, skillUpID, 1);
    double worth = 0;
    for (const auto& source : Sources) {
        const auto found = sums.find(source.tech);
        const double value = found == sums.end() ? 0 : found->second;
        // Tech gives shares and rates in ten-thousandths, so 500 becomes 0.05; amounts are taken
        // as they are.
        worth += Of(source.attribute, source.form, source.form == Form::Amount ? value : value / 10000);
    }
    return worth;
}

} // namespace game::Worth
