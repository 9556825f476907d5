#include "game/screens/tips/AttrTexts.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/Common.hpp"
#include "game/save/stCharacterCard.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game::AttrTexts {

using engine::Concat;

// --- numbers ---

std::string Decimal(double number) {
    const int64_t tenths = engine::Saturate<int64_t>(std::round(std::abs(number) * 10));
    return Concat(number < 0 && tenths > 0 ? "-" : "", tenths / 10,
                  tenths % 10 == 0 ? std::string() : Concat(".", tenths % 10));
}

std::string Percent(double share) {
    return Decimal(share * 100) + "%";
}

namespace {

enum Form : uint8_t { Flat, Share };

std::string Number(double value, Form form) {
    return form == Share ? Percent(value) : engine::ToText(engine::Saturate<int64_t>(value));
}

// Some names are two texts.
constexpr int32_t Gold = 1110105;
constexpr int32_t Experience = 2000076;
std::string Name(int32_t text) {
    constexpr int32_t Up = 2500018;
    return text == Gold || text == Experience ? Common::GetText(text) + Common::GetText(Up) : Common::GetText(text);
}

} // namespace

// --- equipment ---

Line OfEquip(int32_t attribute, double value) {
    using namespace eEquipAttr;
    struct Row {
        int32_t name;
        Form form;
    };
    static const std::map<int32_t, Row> rows = {
        {ATTR_MAXHP, {2000051, Flat}},
        {ATTR_MAXMP, {2000052, Flat}},
        {ATTR_DEFENSE, {2000054, Flat}},
        {ATTR_STRENGTH, {2000048, Flat}},
        {ATTR_AGILITY, {2000049, Flat}},
        {ATTR_INTELLIGENCE, {2000050, Flat}},
        {ATTR_DODGERATE, {2000057, Share}},
        {ATTR_MPRECOVER, {2000061, Flat}},
        {ATTR_HURTREDUCE, {2000062, Share}},
        {ATTR_DAMAGERETURN, {2000064, Share}},
        {ATTR_HPRECOVER, {2000060, Flat}},
        {ATTR_LUCK, {2000067, Flat}},
        {ATTR_SPEED, {2000058, Share}},
        {ATTR_ATTACK, {2000053, Flat}},
        {ATTR_CRITRATE, {2000055, Share}},
        {ATTR_CRITHURT, {2000056, Share}},
        {ATTR_HURTADD, {2000063, Share}},
        {ATTR_SUCKBLOOD, {2000065, Share}},
        {ATTR_CD_REDUCE, {2000066, Share}},
        {ATTR_ATTACKSPEED, {2000059, Share}},
        {ATTR_GETGOLD, {Gold, Share}},
        {ATTR_GETEXP, {Experience, Share}},
        {ATTR_SKILLLEVEL, {1500007, Flat}},
        {ATTR_MAXHP_PERCENT, {2000051, Share}},
        {ATTR_MAXMP_PERCENT, {2000052, Share}},
        {ATTR_ATTACK_PERCENT, {1230505, Share}},
        {ATTR_DEFENCE_PERCENT, {1230506, Share}},
        {ATTR_STRENGTH_PERCENT, {1230501, Share}},
        {ATTR_AGILITY_PERCENT, {1230502, Share}},
        {ATTR_INTELLIGENCE_PERCENT, {1230503, Share}},
        {ATTR_HPRECOVER_PERCENT, {2000060, Share}},
        {ATTR_MPRECOVER_PERCENT, {2000061, Share}},
    };
    // Against each race, in the order of the races.
    if (attribute >= ATTR_RENZU_REDUCE && attribute <= ATTR_KUILEI_REDUCE) {
        return {Name(2000106 + attribute - ATTR_RENZU_REDUCE), Percent(value)};
    }
    if (attribute >= ATTR_RENZU_ADD && attribute <= ATTR_KUILEI_ADD) {
        return {Name(2000116 + attribute - ATTR_RENZU_ADD), Percent(value)};
    }
    const auto row = rows.find(attribute);
    return row == rows.end() ? Line() : Line{Name(row->second.name), Number(value, row->second.form)};
}

// --- whoever fights ---

namespace {

struct FighterRow {
    int32_t name;
    Form form;
    int32_t explanation;
};

const FighterRow* FindFighterRow(int32_t attribute) {
    using namespace EnumAttr;
    static const std::map<int32_t, FighterRow> rows = {
        {ATTR_MAXHP, {2000051, Flat, 2800001}},
        {ATTR_MAXMP, {2000052, Flat, 2800002}},
        {ATTR_ATTACK, {2000053, Flat, 2800003}},
        {ATTR_DEFENSE, {2000054, Flat, 2800004}},
        {ATTR_STRENGTH, {2000048, Flat, 2000016}},
        {ATTR_AGILITY, {2000049, Flat, 2000017}},
        {ATTR_INTELLIGENCE, {2000050, Flat, 2000018}},
        {ATTR_DODGERATE, {2000057, Share, 2800005}},
        {ATTR_CRITRATE, {2000055, Share, 2800006}},
        {ATTR_SPEED, {2000058, Share, 2800007}},
        {ATTR_MPRECOVER_VALUE, {2000061, Flat, 2800008}},
        {ATTR_CRITHURT, {2000056, Share, 2800009}},
        {ATTR_HURTREDUCE, {2000062, Share, 2800010}},
        {ATTR_HURTADD, {2000063, Share, 2800011}},
        {ATTR_SUCKBLOOD, {2000065, Share, 2800012}},
        {ATTR_DAMAGERETURN, {2000064, Share, 2800013}},
        {ATTR_CD_REDUCE, {2000066, Share, 2800014}},
        {ATTR_HPRECOVER_VALUE, {2000060, Flat, 2800015}},
        {ATTR_ATTACKSPEED, {2000059, Share, 2800016}},
        {ATTR_LUCK, {2000067, Flat, 2800017}},
        {ATTR_GETGOLD, {Gold, Share, 2800018}},
        {ATTR_GETEXP, {Experience, Share, 2800019}},
        {ATTR_EXTRA_LEVEL, {2800022, Flat, 2800020}},
        {ATTR_EXTRA_SKILL_LEVEL, {2800023, Flat, 2800021}},
        {ATTR_STRENGTH_USE_NUM, {2800025, Flat, 2800028}},
        {ATTR_AGILITY_USE_NUM, {2800026, Flat, 2800029}},
        {ATTR_INTELLIGENCE_USE_NUM, {2800027, Flat, 2800030}},
        {ATTR_CHICKEN_STRENGTH, {2800031, Flat, 2800031}},
        {ATTR_CHICKEN_AGILITY, {2800032, Flat, 2800032}},
        {ATTR_CHICKEN_INTELLIGENCE, {2800033, Flat, 2800033}},
        {ATTR_DROGRAN_BLOOD, {2800034, Flat, 2800034}},
        {ATTR_LUCKY_FRUIT, {2800035, Flat, 2800035}},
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

// --- maps ---

namespace {

std::string Whom(const MapBuffContent& change) {
    switch (change.ObjType) {
    case eMapObjectType::AllMonster:
        return Common::GetText(2500008);
    case eMapObjectType::Boss:
        return Common::GetText(1000020);
    case eMapObjectType::Hero:
        return Common::GetText(2500005);
    default:
        return "";
    }
}

std::string MoreOrLess(const MapBuffContent& change) {
    const bool hero = change.ObjType == eMapObjectType::Hero;
    if (change.BuffOrDebuff == 1) {
        return change.ObjType == eMapObjectType::Drop ? Common::GetText(1000025) : "";
    }
    if (change.BuffOrDebuff == 2 && change.AdditionType == 2) {
        return Common::GetText(hero ? 1000026 : 1000025);
    }
    return change.BuffOrDebuff == 2 && change.AdditionType == 1 ? Common::GetText(hero ? 2500010 : 2500007) : "";
}

} // namespace

Line OfMap(const MapBuffContent& change, double value) {
    constexpr const char* Bad = "[ff2222]";
    constexpr const char* Good = "[22ff22]";
    constexpr const char* Special = "[8cfaff]";
    const std::string percent = Decimal(value / 100) + "%";
    const auto line = [&](const char* color, const std::string& name, const std::string& number) {
        return Line{Concat(color, name, MoreOrLess(change), "[-]"), Concat(color, number, "[-]")};
    };
    switch (change.AttrType) {
    case eMapAttr::SkillUpID: {
        const SkillUpContent* const skill =
            change.AttrArgs.empty() ? nullptr : HolderManager::m_SkillUpHolder.GetStaticInfo(change.AttrArgs[0]);
        return {skill ? Concat(Special, Whom(change), Common::GetText(skill->Des), "[-]") : "", ""};
    }
    case eMapAttr::DoubleBoss:
        return {Concat(Special, Common::GetText(1000021), "[-]"), ""};
    case eMapAttr::DropItemRate:
        return line(Good, Common::GetText(2500040), percent);
    case eMapAttr::DropItemNum:
        return line(Good, Common::GetText(1000022), Decimal(value));
    case eMapAttr::DropSoulRate:
        return line(Good, Common::GetText(1000023), percent);
    case eMapAttr::DropSoulNum:
        return line(Good, Common::GetText(1000024), Decimal(value));
    case eMapAttr::HitRate:
        return line(Bad, Whom(change) + Common::GetText(2000127), percent);
    default:
        // The others have the numbers of EnumAttr.
        return line(Bad, Whom(change) + OfFighter(change.AttrType, 0).name, percent);
    }
}

} // namespace game::AttrTexts
