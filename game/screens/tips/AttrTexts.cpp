/*
 * Turns attributes into lines of a name and a number, for equipment, for fighters and for changes
 * that maps make. OfEquip and OfFighter each look up the attribute in a table that gives its text
 * and whether the value is a plain number or a share. OfMap chooses colour and wording by case and
 * borrows its remaining names from OfFighter. The two tables are keyed by different enums,
 * eEquipAttr and EnumAttr, whose constants often have the same names, so a number of one must not
 * be passed to the function of the other. What is unknown comes back empty.
 */
#include "game/screens/tips/AttrTexts.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/features/player/HeroCard.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/save/stCharacterCard.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"

namespace game::AttrTexts {

using engine::Concat;

// --- numbers ---

std::string Decimal(double number) {
    // Rounds to tenths and works on whole numbers from there: 12.34 becomes 123 tenths and reads
    // 12.3, while 12.04 becomes 120 and reads 12. The sign is dropped first and put back only if
    // something is left after rounding, so -0.04 reads 0 and not -0.
    const int64_t tenths = engine::Saturate<int64_t>(std::round(std::abs(number) * 10));
    return Concat(number < 0 && tenths > 0 ? "-" : "", tenths / 10,
                  tenths % 10 == 0 ? std::string() : Concat(".", tenths % 10));
}

// Takes a fraction of one: 0.153 reads 15.3%.
std::string Percent(double share) {
    // Hundredths of a percent. Below 10 of them, that is under 0.1%, one decimal would round the
    // value away or distort it, so two are kept: 0.0005 is 5 hundredths and reads 0.05%. Adding
    // 0.0 turns a negative zero into a plain one, which would otherwise show a minus.
    const double hundredths = std::round(share * 10000);
    return (std::abs(hundredths) < 10 ? engine::ToText(hundredths / 100 + 0.0) : Decimal(share * 100)) + "%";
}

namespace {

// How the value of an attribute is stored: Flat is an amount as it stands, Share a fraction of one
// to be shown in percent.
enum Form : uint8_t { Flat, Share };

std::string Number(double value, Form form) {
    // Flat values are shown without decimals, and those too large for the integer are held at its
    // limit.
    return form == Share ? Percent(value) : engine::ToText(engine::Saturate<int64_t>(value));
}

// Some names are two texts.
std::string Name(int32_t text) {
    return text == Texts::Gold || text == Texts::Experience ? Common::GetText(text) + Common::GetText(Texts::Up)
                                                            : Common::GetText(text);
}

} // namespace

// --- equipment ---

Line OfEquip(int32_t attribute, double value) {
    using namespace eEquipAttr;
    // The name is the number of a text. The form has to match how the attribute is stored: with
    // the wrong one, a share of 0.15 would lose its fraction instead of reading 15%.
    struct Row {
        int32_t name;
        Form form;
    };
    static const std::map<int32_t, Row> rows = {
        {ATTR_MAXHP, {Texts::MaxHp, Flat}},
        {ATTR_MAXMP, {Texts::MaxMp, Flat}},
        {ATTR_DEFENSE, {Texts::Defence, Flat}},
        {ATTR_STRENGTH, {Texts::Strength, Flat}},
        {ATTR_AGILITY, {Texts::Agility, Flat}},
        {ATTR_INTELLIGENCE, {Texts::Intelligence, Flat}},
        {ATTR_DODGERATE, {Texts::Dodge, Share}},
        {ATTR_MPRECOVER, {Texts::MpRegeneration, Flat}},
        {ATTR_HURTREDUCE, {Texts::DamageReduction, Share}},
        {ATTR_DAMAGERETURN, {Texts::DamageReflection, Share}},
        {ATTR_HPRECOVER, {Texts::HpRegeneration, Flat}},
        {ATTR_LUCK, {Texts::Luck, Flat}},
        {ATTR_SPEED, {Texts::MovementSpeed, Share}},
        {ATTR_ATTACK, {Texts::Attack, Flat}},
        {ATTR_CRITRATE, {Texts::CriticalChance, Share}},
        {ATTR_CRITHURT, {Texts::CriticalDamage, Share}},
        {ATTR_HURTADD, {Texts::DamageBonus, Share}},
        {ATTR_SUCKBLOOD, {Texts::LifeSteal, Share}},
        {ATTR_CD_REDUCE, {Texts::CooldownReduction, Share}},
        {ATTR_ATTACKSPEED, {Texts::AttackSpeed, Share}},
        {ATTR_GETGOLD, {Texts::Gold, Share}},
        {ATTR_GETEXP, {Texts::Experience, Share}},
        {ATTR_SKILLLEVEL, {Texts::SkillLevel, Flat}},
        {ATTR_MAXHP_PERCENT, {Texts::MaxHp, Share}},
        {ATTR_MAXMP_PERCENT, {Texts::MaxMp, Share}},
        {ATTR_ATTACK_PERCENT, {Texts::AttackBonus, Share}},
        {ATTR_DEFENCE_PERCENT, {Texts::DefenceBonus, Share}},
        {ATTR_STRENGTH_PERCENT, {Texts::StrengthBonus, Share}},
        {ATTR_AGILITY_PERCENT, {Texts::AgilityBonus, Share}},
        {ATTR_INTELLIGENCE_PERCENT, {Texts::IntelligenceBonus, Share}},
        {ATTR_HPRECOVER_PERCENT, {Texts::AboutHpRegeneration, Share}}, // of all health, not of what comes back
        {ATTR_MPRECOVER_PERCENT, {Texts::AboutMpRegeneration, Share}},
    };
    // Against each race, in the order of the races.
    if (attribute >= ATTR_RENZU_REDUCE && attribute <= ATTR_KUILEI_REDUCE) {
        // The distance from the first race picks the text, so the third race takes FirstProtection
        // + 2. This holds only while the enum and the texts list the races in the same order
        // without gaps.
        return {Name(Texts::FirstProtection + attribute - ATTR_RENZU_REDUCE), Percent(value)};
    }
    if (attribute >= ATTR_RENZU_ADD && attribute <= ATTR_KUILEI_ADD) {
        // The same reckoning for damage against a race, from FirstDamage on.
        return {Name(Texts::FirstDamage + attribute - ATTR_RENZU_ADD), Percent(value)};
    }
    const auto row = rows.find(attribute);
    // An attribute without a row gives an empty line rather than an error.
    return row == rows.end() ? Line() : Line{Name(row->second.name), Number(value, row->second.form)};
}

// --- whoever fights ---

namespace {

// One row serves two callers: OfFighter uses the name and the form, Explanation the longer text.
struct FighterRow {
    int32_t name;
    Form form;
    int32_t explanation;
};

// The pointer leads into a static map that never changes, so it may be kept. It is null for an
// attribute without a row, which both callers check.
const FighterRow* FindFighterRow(int32_t attribute) {
    using namespace EnumAttr;
    // Attributes from food and fruit have no separate explanation and repeat their name there.
    static const std::map<int32_t, FighterRow> rows = {
        {ATTR_MAXHP, {Texts::MaxHp, Flat, Texts::AboutMaxHp}},
        {ATTR_MAXMP, {Texts::MaxMp, Flat, Texts::AboutMaxMp}},
        {ATTR_ATTACK, {Texts::Attack, Flat, Texts::AboutAttack}},
        {ATTR_DEFENSE, {Texts::Defence, Flat, Texts::AboutDefence}},
        {ATTR_STRENGTH, {Texts::Strength, Flat, Texts::WhatStrengthGives}},
        {ATTR_AGILITY, {Texts::Agility, Flat, Texts::WhatAgilityGives}},
        {ATTR_INTELLIGENCE, {Texts::Intelligence, Flat, Texts::WhatIntelligenceGives}},
        {ATTR_DODGERATE, {Texts::Dodge, Share, Texts::AboutDodge}},
        {ATTR_CRITRATE, {Texts::CriticalChance, Share, Texts::AboutCriticalChance}},
        {ATTR_SPEED, {Texts::MovementSpeed, Share, Texts::AboutMovementSpeed}},
        {ATTR_MPRECOVER_VALUE, {Texts::MpRegeneration, Flat, Texts::AboutMpRegeneration}},
        {ATTR_CRITHURT, {Texts::CriticalDamage, Share, Texts::AboutCriticalDamage}},
        {ATTR_HURTREDUCE, {Texts::DamageReduction, Share, Texts::AboutDamageReduction}},
        {ATTR_HURTADD, {Texts::DamageBonus, Share, Texts::AboutDamageBonus}},
        {ATTR_SUCKBLOOD, {Texts::LifeSteal, Share, Texts::AboutLifeSteal}},
        {ATTR_DAMAGERETURN, {Texts::DamageReflection, Share, Texts::AboutDamageReflection}},
        {ATTR_CD_REDUCE, {Texts::CooldownReduction, Share, Texts::AboutCooldownReduction}},
        {ATTR_HPRECOVER_VALUE, {Texts::HpRegeneration, Flat, Texts::AboutHpRegeneration}},
        {ATTR_ATTACKSPEED, {Texts::AttackSpeed, Share, Texts::AboutAttackSpeed}},
        {ATTR_LUCK, {Texts::Luck, Flat, Texts::AboutLuck}},
        {ATTR_GETGOLD, {Texts::Gold, Share, Texts::AboutGold}},
        {ATTR_GETEXP, {Texts::Experience, Share, Texts::AboutExperience}},
        {ATTR_EXTRA_LEVEL, {Texts::ExtraLevelCap, Flat, Texts::AboutExtraLevelCap}},
        {ATTR_EXTRA_SKILL_LEVEL, {Texts::ExtraSkillLevels, Flat, Texts::AboutExtraSkillLevels}},
        {ATTR_STRENGTH_USE_NUM, {Texts::StrengthBooks, Flat, Texts::AboutStrengthBooks}},
        {ATTR_AGILITY_USE_NUM, {Texts::AgilityBooks, Flat, Texts::AboutAgilityBooks}},
        {ATTR_INTELLIGENCE_USE_NUM, {Texts::IntelligenceBooks, Flat, Texts::AboutIntelligenceBooks}},
        {ATTR_CHICKEN_STRENGTH, {Texts::StrengthFromFood, Flat, Texts::StrengthFromFood}},
        {ATTR_CHICKEN_AGILITY, {Texts::AgilityFromFood, Flat, Texts::AgilityFromFood}},
        {ATTR_CHICKEN_INTELLIGENCE, {Texts::IntelligenceFromFood, Flat, Texts::IntelligenceFromFood}},
        {ATTR_DROGRAN_BLOOD, {Texts::HpFromFood, Flat, Texts::HpFromFood}},
        {ATTR_LUCKY_FRUIT, {Texts::LuckFromFruit, Flat, Texts::LuckFromFruit}},
    };
    const auto row = rows.find(attribute);
    return row == rows.end() ? nullptr : &row->second;
}

} // namespace

Line OfFighter(int32_t attribute, double value) {
    const FighterRow* const row = FindFighterRow(attribute);
    return row ? Line{Name(row->name), Number(value, row->form)} : Line();
}

std::string Explanation(int32_t attribute) {
    const FighterRow* const row = FindFighterRow(attribute);
    return row ? Common::GetText(row->explanation) : "";
}

// Tells why learning a skill would gain nothing: an attribute it raises is at its limit already.
// An empty text means that there is no such objection.
std::string WhyInVain(int32_t skillUpID) {
    // Gathers what the skill would add, to be held against the hero's present card.
    SkillManager::TechAttrs more;
    SkillManager::InsertSkillTechAttr(more, skillUpID, 1);
    const stCharacterCard& card = Player().CurrCharacterCard();
    const int32_t attribute = AttributeAtLimit(card, more);
    // A negative number means that none of them is at its limit.
    if (attribute < 0) {
        return {};
    }
    // The value is the one the hero has now, written as elsewhere: a dodge of 0.6 at its limit
    // would be named with 60%.
    const Line line = OfFighter(attribute, card.GetAttr(attribute));
    return Common::GetTextS(Texts::AtCapAlready, line.name, line.value);
}

// --- maps ---

namespace {

// The beginning of a line, naming who is changed. Other kinds, such as drops, get none, as their
// names stand by themselves.
std::string Whom(const MapBuffContent& change) {
    switch (change.ObjType) {
    case eMapObjectType::AllMonster:
        return Common::GetText(Texts::MonstersHave);
    case eMapObjectType::Boss:
        return Common::GetText(Texts::BossesHave);
    case eMapObjectType::Hero:
        return Common::GetText(Texts::HeroHas);
    default:
        return "";
    }
}

// The word between name and number. BuffOrDebuff 1 gives one for drops only. With 2 the same
// change reads as less for the hero and as more for everyone else, and AdditionType picks which
// pair of texts is used. Other combinations have no word.
std::string MoreOrLess(const MapBuffContent& change) {
    const bool hero = change.ObjType == eMapObjectType::Hero;
    if (change.BuffOrDebuff == 1) {
        return change.ObjType == eMapObjectType::Drop ? Common::GetText(Texts::MapPlus) : "";
    }
    if (change.BuffOrDebuff == 2 && change.AdditionType == 2) {
        return Common::GetText(hero ? Texts::MapMinus : Texts::MapPlus);
    }
    return change.BuffOrDebuff == 2 && change.AdditionType == 1 ? Common::GetText(hero ? Texts::Minus : Texts::Plus)
                                                                : "";
}

} // namespace

Line OfMap(const MapBuffContent& change, double value) {
    constexpr const char* Bad = "[ff2222]";
    constexpr const char* Good = "[22ff22]";
    constexpr const char* Special = "[8cfaff]";
    // Map values count hundredths of a percent, unlike the fractions that Percent takes: 1500
    // reads 15%, 1250 reads 12.5%. The counts further down use the value as it is.
    const std::string percent = Decimal(value / 100) + "%";
    // Name and number are separate texts, so each opens and closes its own colour.
    const auto line = [&](const char* color, const std::string& name, const std::string& number) {
        return Line{Concat(color, name, MoreOrLess(change), "[-]"), Concat(color, number, "[-]")};
    };
    switch (change.AttrType) {
    case eMapAttr::SkillUpID: {
        // The skill stands in the first argument, and its description replaces name and number.
        // Without an argument or a known skill the line is empty.
        const SkillUpContent* const skill =
            change.AttrArgs.empty() ? nullptr : HolderManager::m_SkillUpHolder.GetStaticInfo(change.AttrArgs[0]);
        return {skill ? Concat(Special, Whom(change), Common::GetText(skill->Des), "[-]") : "", ""};
    }
    case eMapAttr::DoubleBoss:
        return {Concat(Special, Common::GetText(Texts::BossesComeInPairs), "[-]"), ""};
    case eMapAttr::DropItemRate:
        return line(Good, Common::GetText(Texts::ItemDropRate), percent);
    case eMapAttr::DropItemNum:
        return line(Good, Common::GetText(Texts::Drops), Decimal(value));
    case eMapAttr::DropSoulRate:
        return line(Good, Common::GetText(Texts::SoulDropRate), percent);
    case eMapAttr::DropSoulNum:
        return line(Good, Common::GetText(Texts::NumberOfSouls), Decimal(value));
    case eMapAttr::HitRate:
        // Accuracy has no row among the fighters' attributes, so its name is given here.
        return line(Bad, Whom(change) + Common::GetText(Texts::Accuracy), percent);
    default:
        // The others have the numbers of EnumAttr.
        return line(Bad, Whom(change) + OfFighter(change.AttrType, 0).name, percent);
    }
}

} // namespace game::AttrTexts
