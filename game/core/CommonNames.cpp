// Common's names and colours, and what actions play.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/core/Common.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"

#include <cstdio>

namespace game::Common {

// The quality is the index itself, with no minus one; 0 and everything from 9 up take the white
// first row. Quality 2 gives 109, 219, 79, which is 6ddb4f in hexadecimal digits.
engine::Color GetQualityColor(uint8_t quality) {
    constexpr uint8_t Colors[][3] = {
        {255, 255, 255}, {255, 255, 255}, {109, 219, 79}, {96, 133, 255}, {175, 92, 231},
        {241, 193, 46},  {255, 153, 20},  {255, 22, 22},  {0, 220, 230},
    };
    const auto& [red, green, blue] = Colors[quality < std::size(Colors) ? quality : 0];
    return engine::Color::FromBytes(red, green, blue);
}

// Names exist for 1 to 7 only, while GetQualityColor also has a colour for 8. The text number is
// the base plus the quality itself, so quality 1 reads QualityName + 1.
std::string GetColorName(uint8_t quality) {
    return quality >= 1 && quality <= 7 ? GetText(Texts::QualityName + quality) : "";
}

std::string GetColorString(engine::Color color) {
    // The mask keeps every part at two digits, whatever the colour holds. It wraps and does not
    // clamp: a part of 2.0 becomes 510, or 1fe, and leaves fe.
    const auto byte = [](float part) { return static_cast<unsigned>(engine::ToInt32(part * 255)) & 0xFF; };
    // Six digits and the closing zero; a fourth part for alpha would need two more places.
    char digits[7];
    std::snprintf(digits, sizeof(digits), "%02x%02x%02x", byte(color.r), byte(color.g), byte(color.b));
    return digits;
}

std::string GetPhyleString(int32_t race) {
    constexpr const char* Colors[] = {
        nullptr,    // None
        "[ffffff]", // Renzu
        "[22ff22]", // Jingling
        "[ffa400]", // Airen
        "[7d7dff]", // Shouren
        "[a9a9a9]", // Wangling
        "[00ffdf]", // Chongzu
        "[ff4444]", // Emo
        "[ffa400]", // Jixie
        "[ff2ff1]", // Longzu
        "[90bfff]", // Tuteng
        "[3c5eff]", // Bianyi
        "[ff893c]", // Kuilei
        "[ffff22]", // God
    };
    // This has to come before the table is read: None has a null pointer there, and numbers beyond
    // God have no row. A new race needs its row in Colors, in the order of ePhyleType, as well as
    // a new upper bound here.
    if (race <= ePhyleType::None || race > ePhyleType::God) {
        return {};
    }
    // Race texts count from FirstRace, so race 1 reads FirstRace + 0. The closing tag ends the
    // colour, so that text joined on behind keeps its own. If the text is missing, the two tags
    // still come back, not an empty string.
    return engine::Concat(Colors[race], GetText(Texts::FirstRace + race - 1), "[-]");
}

std::string GetAttrString(int32_t attribute) {
    // By eTechAttr; a value and its percentage share their name, and the last four have none.
    constexpr int32_t Names[] = {
        Texts::MaxHp,
        Texts::MaxHp,
        Texts::MaxMp,
        Texts::MaxMp,
        Texts::Attack,
        Texts::Attack,
        Texts::Defence,
        Texts::Defence,
        Texts::Accuracy,
        Texts::Dodge,
        Texts::CriticalChance,
        Texts::MovementSpeed,
        Texts::HpRegeneration,
        Texts::HpRegeneration,
        Texts::MpRegeneration,
        Texts::MpRegeneration,
        Texts::CriticalDamage,
        Texts::DamageReduction,
        Texts::DamageBonus,
        Texts::LifeSteal,
        Texts::DamageReflection,
        Texts::CooldownReduction,
        Texts::Strength,
        Texts::Strength,
        Texts::Agility,
        Texts::Agility,
        Texts::Intelligence,
        Texts::Intelligence,
        Texts::Luck,
        Texts::Luck,
        Texts::AttackSpeed,
        Texts::ExperienceGained,
        Texts::GoldFound,
        Texts::DodgeCap,
        Texts::CriticalChanceCap,
        Texts::DamageReductionCap,
        Texts::LifeStealCap,
        Texts::CooldownReductionCap,
        Texts::MovementSpeedCap,
        Texts::DamageReflectionCap,
        Texts::AttackSpeedCap,
        Texts::AttributeBookCap,
    };
    // Stops the build when the enumeration grows up to its last named value without a name being
    // added here. It compares the counts only; two names in the wrong order would pass.
    static_assert(std::size(Names) == eTechAttr::TECH_ATTR_MAX_BOOK_NUM + 1);
    const bool named = attribute >= 0 && attribute <= eTechAttr::TECH_ATTR_MAX_BOOK_NUM;
    return named ? GetText(Names[attribute]) : "";
}

namespace {

// A column holds the way a value counts, 1 as it is or 2 in hundredths of a percent, and the value.
void TechAttr(std::vector<std::string>& lines, const IntList& column, int32_t attribute) {
    // A column that is too short or counts in another way adds no line, so a row shows just the
    // attributes that it fills.
    if (column.size() < 2 || (column[0] != 1 && column[0] != 2)) {
        return;
    }
    const int32_t value = column[1];
    // Dividing by 100.0 keeps the fraction: 1250 becomes 12.5 percent, where whole numbers would
    // give 12.
    const std::string amount = column[0] == 1 ? engine::ToText(value) : engine::Concat(value / 100.0, "%");
    // A negative value brings its own minus sign, so only a blank goes before it: "Strength -30".
    // Zero is still shown, as "Strength 0".
    lines.push_back(engine::Concat(GetAttrString(attribute), value > 0 ? " + " : " ", amount));
}

} // namespace

// Goes through Order and lets TechAttr turn each filled column into a line. An unknown techID
// gives an empty list.
std::vector<std::string> GetTechStr(int32_t techID) {
    using enum eTechAttr::Value;
    struct Shown {
        IntList TechContent::*column;
        int32_t name;
    };
    // The lines appear in this order, whatever the order of the enumeration. The attribute serves
    // only to find the name; whether a value is shown as a percentage is decided by the column's
    // first number, not by VALUE or PERCENT in the constant.
    constexpr Shown Order[] = {
        {&TechContent::Livevaluemax, TECH_ATTR_MAXHP_VALUE},
        {&TechContent::Jinlivaluemax, TECH_ATTR_MAXMP_VALUE},
        {&TechContent::Attackvaluemax, TECH_ATTR_ATTACK_VALUE},
        {&TechContent::FinalAttackvaluemax, TECH_ATTR_FINAL_ATTACK_PERCENT},
        {&TechContent::Fangyuvalue, TECH_ATTR_DEFENCE_VALUE},
        {&TechContent::FinalFangyuvalue, TECH_ATTR_FINAL_DEFENCE_PERCENT},
        {&TechContent::HitRatevalue, TECH_ATTR_HITRATE_PERCENT},
        {&TechContent::Shanbilvvalue, TECH_ATTR_DODGE_PERCENT},
        {&TechContent::Baojilv, TECH_ATTR_BINGO_PERCENT},
        {&TechContent::Movespeed, TECH_ATTR_MOVESPEED_PERCENT},
        {&TechContent::Shengminghuifu, TECH_ATTR_HPSECONDRATE_VALUE},
        {&TechContent::Jinlihuifu, TECH_ATTR_MPSECONDRATE_VALUE},
        {&TechContent::Baojishanghai, TECH_ATTR_BINGO_DAMAGE_PERCENT},
        {&TechContent::FinalBaojishanghai, TECH_ATTR_FINALE_BINGO_DAMAGE_PERCENT},
        {&TechContent::Shanghaijianmian, TECH_ATTR_DAMAGE_REDUCE_PERCENT},
        {&TechContent::Shanghaizengjia, TECH_ATTR_DAMAGE_ADD_PERCENT},
        {&TechContent::FinalShanghaizengjia, TECH_ATTR_FINAL_DAMAGE_ADD_PERCENT},
        {&TechContent::Xixue, TECH_ATTR_SUCK_BLOOD_PERCENT},
        {&TechContent::Shanghaifantan, TECH_ATTR_DAMAGE_BACK_PERCENT},
        {&TechContent::RegainTime, TECH_ATTR_CD_REDUCE_PERCENT},
        {&TechContent::Strength, TECH_ATTR_STRENGTH_VALUE},
        {&TechContent::Agility, TECH_ATTR_AGILITY_VALUE},
        {&TechContent::Intelligence, TECH_ATTR_INTELLIGENCE_VALUE},
        {&TechContent::Luck, TECH_ATTR_LUCK_VALUE},
        {&TechContent::AttackSpeed, TECH_ATTR_ATTACKSPEED_PERCENT},
        {&TechContent::GetExp, TECH_ATTR_GETEXP},
        {&TechContent::GetGold, TECH_ATTR_GETGOLD},
        {&TechContent::MaxShanbi, TECH_ATTR_MAX_DODGE_PERCENT},
        {&TechContent::MaxBaoji, TECH_ATTR_MAX_BINGO_PERCENT},
        {&TechContent::MaxShanghaijianmian, TECH_ATTR_MAX_DAMAGE_REDUCE_PERCENT},
        {&TechContent::MaxXixue, TECH_ATTR_MAX_SUCK_BLOOD_PERCENT},
        {&TechContent::MaxCD, TECH_ATTR_MAX_CD_REDUCE_PERCENT},
        {&TechContent::MaxMoveSpeed, TECH_ATTR_MAX_MOVE_SPEED_PERCENT},
        {&TechContent::MaxShanghaifantan, TECH_ATTR_MAX_DAMAGE_BACK_PERCENT},
        {&TechContent::MaxAttackSpeed, TECH_ATTR_MAX_ATTACK_SPEED_PERCENT},
        {&TechContent::MaxBookNum, TECH_ATTR_MAX_BOOK_NUM},
    };
    std::vector<std::string> lines;
    if (const TechContent* const row = HolderManager::m_TechHolder.GetStaticInfo(techID)) {
        for (const auto& [column, name] : Order) {
            TechAttr(lines, row->*column, name);
        }
    }
    return lines;
}

uint8_t GetJobType(const PlayerContent& hero) {
    // The last decimal digit of the key is the job: 10101 gives 1. New hero keys have to keep to
    // this.
    return static_cast<uint8_t>(hero.Key % 10);
}

// Each entry of Sounds is a set of alternatives parted by "$", of which one is drawn: "11$12" adds
// either 11 or 12. All entries are gone through, so an action with three of them can play three
// sounds at once.
std::vector<int32_t> GetSounds(const ActionContent& action) {
    std::vector<int32_t> sounds;
    for (const std::string& choice : action.Sounds) {
        const std::vector<std::string_view> ids = engine::Split(choice, '$');
        // A drawn piece that is no number is left out, so the result can be shorter than Sounds.
        if (const std::optional<int32_t> id = engine::ParseInt32(engine::Random::Pick(ids))) {
            sounds.push_back(*id);
        }
    }
    return sounds;
}

int32_t GetRandomEffect(const ActionContent& action) {
    return action.RandomEffects.empty() ? 0 : engine::Random::Pick(action.RandomEffects);
}

std::vector<int32_t> GetPlayEffects(const ActionContent& action) {
    std::vector<int32_t> effects;
    // Without this check the 0 that GetRandomEffect returns for "none" would land in the list as
    // if it were an effect.
    if (!action.RandomEffects.empty()) {
        effects.push_back(GetRandomEffect(action));
    }
    // All fixed effects follow the single drawn one, which comes first when there is one.
    effects.insert(effects.end(), action.FixedEffects.begin(), action.FixedEffects.end());
    return effects;
}

} // namespace game::Common
