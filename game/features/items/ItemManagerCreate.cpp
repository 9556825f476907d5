// Making equipment.
#include "engine/base/Numbers.hpp"
#include "engine/base/Random.hpp"
#include "game/features/Luck.hpp"
#include "game/features/growth/FuwenManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"

namespace game {

namespace Random = engine::Random;
using namespace eEquipAttr;

namespace {

// Makes pieces of equipment and rolls their values. Every way in ends in CreateEquip by id; the
// others first choose an id, a type or a quality. That method settles the level, sets the special
// properties, then adds a main attribute and some drawn ones, the number of which comes from
// Qualities. A value is BaseValue at the piece's level, raised by a rune effect and multiplied by
// a factor from the same line of Qualities. The order of eEquipAttr matters throughout, for rules
// and draws are given as ranges of it.
constexpr uint8_t BestQuality = eItemQuality::Cyan;

// By quality: the factors of an attribute's value, and how many attributes are drawn.
constexpr struct {
    // Multiply the base value: with a base of 150, the line with 1.0 and 1.4 gives 150 to 210.
    float min, max;
    // Luck draws from fewest to most, both included; forced is taken with forceMax and may be
    // higher, as in the last line: 3 to 7, or 8. The main attribute is not counted here.
    int32_t fewest, most, forced;
} Qualities[] = {
    {0.5f, 0.7f, 0, 0, 0}, {0.5f, 0.7f, 1, 1, 1}, {0.6f, 0.9f, 2, 2, 2}, {0.8f, 1.1f, 2, 2, 2}, {1.0f, 1.4f, 3, 3, 3},
    {1.3f, 1.7f, 3, 4, 5}, {1.6f, 2.3f, 4, 5, 6}, {3.0f, 5.0f, 6, 6, 6}, {2.0f, 8.0f, 3, 7, 8},
};

// --- what an attribute is worth at a level ---

// (perLevel * level + extra) / divisor + base, in whole numbers.
constexpr struct {
    int32_t attribute;
    // The division drops the remainder before base is added: ATTR_LUCK at level 50 is 50 / 8 + 15
    // = 21.
    int64_t perLevel, extra, divisor, base;
} WholeNumbers[] = {
    {ATTR_MAXHP, 5, 0, 1, 100}, {ATTR_MAXMP, 2, 0, 1, 80},     {ATTR_DEFENSE, 1, 0, 1, 10},
    {ATTR_ATTACK, 2, 0, 1, 50}, {ATTR_MPRECOVER, 1, 4, 20, 0}, {ATTR_HPRECOVER, 1, 0, 2, 5},
    {ATTR_LUCK, 1, 0, 8, 15},
};

// perLevel * level + base, for all attributes from the first to the last.
constexpr struct {
    // Both ends belong to the rule, so a new attribute placed between them in eEquipAttr falls
    // under it too.
    int32_t first, last;
    // With perLevel 0 the value is the same at all levels.
    float perLevel, base;
} Fractions[] = {
    {ATTR_STRENGTH, ATTR_STRENGTH, 0.2f, 5},
    {ATTR_AGILITY, ATTR_AGILITY, 0.15f, 4},
    {ATTR_INTELLIGENCE, ATTR_INTELLIGENCE, 0.25f, 7},
    {ATTR_DODGERATE, ATTR_DODGERATE, 0.00001f, 0.01f},
    {ATTR_HURTREDUCE, ATTR_HURTREDUCE, 0.00001f, 0.01f},
    {ATTR_DAMAGERETURN, ATTR_DAMAGERETURN, 0.00002f, 0.02f},
    {ATTR_SPEED, ATTR_SPEED, 0.00001f, 0.02f},
    {ATTR_RENZU_REDUCE, ATTR_KUILEI_REDUCE, 0, 0.01f},
    {ATTR_CRITRATE, ATTR_CRITRATE, 0.00001f, 0.01f},
    {ATTR_CRITHURT, ATTR_CRITHURT, 0.00003f, 0.05f},
    {ATTR_HURTADD, ATTR_HURTADD, 0.00001f, 0.01f},
    {ATTR_SUCKBLOOD, ATTR_SUCKBLOOD, 0.000001f, 0.001f},
    {ATTR_CD_REDUCE, ATTR_CD_REDUCE, 0.00001f, 0.01f},
    {ATTR_ATTACKSPEED, ATTR_ATTACKSPEED, 0.00002f, 0.01f},
    {ATTR_RENZU_ADD, ATTR_GETEXP, 0, 0.05f},
    {ATTR_SKILLLEVEL, ATTR_SKILLLEVEL, 0.002f, 1},
    {ATTR_MAXHP_PERCENT, ATTR_DEFENCE_PERCENT, 0.00002f, 0.02f},
    {ATTR_STRENGTH_PERCENT, ATTR_STRENGTH_PERCENT, 0.00002f, 0.018f},
    {ATTR_AGILITY_PERCENT, ATTR_AGILITY_PERCENT, 0.000015f, 0.015f},
    {ATTR_INTELLIGENCE_PERCENT, ATTR_INTELLIGENCE_PERCENT, 0.000025f, 0.02f},
    {ATTR_HPRECOVER_PERCENT, ATTR_HPRECOVER_PERCENT, 0.000001f, 0.001f},
    {ATTR_MPRECOVER_PERCENT, ATTR_MPRECOVER_PERCENT, 0.0000005f, 0.0005f},
};

// The tables are searched in order and the first rule that matches wins, so an attribute in
// WholeNumbers does not reach Fractions.
double BaseValue(int32_t attribute, int32_t level) {
    for (const auto& rule : WholeNumbers) {
        if (rule.attribute == attribute) {
            return static_cast<double>((rule.perLevel * level + rule.extra) / rule.divisor + rule.base);
        }
    }
    for (const auto& rule : Fractions) {
        if (attribute >= rule.first && attribute <= rule.last) {
            const float value = rule.perLevel * static_cast<float>(level) + rule.base;
            // The cap holds for the base only: level 1500 would give 4 and is cut to 3, but the
            // quality's factor comes later, and 5.0 makes it 15.
            return attribute == ATTR_SKILLLEVEL ? std::min(value, 3.0f) : value;
        }
    }
    // An attribute without a rule is worth nothing, whatever the factor.
    return 0;
}

// Less than 1 of these would be nothing.
bool CountsInWholes(int32_t attribute) {
    // Low qualities need this: a skill level with base 1 and factor 0.6 would be 0.6, and
    // AttrRange::Value lifts it to 1.
    return attribute == ATTR_SKILLLEVEL || attribute == ATTR_STRENGTH || attribute == ATTR_AGILITY ||
           attribute == ATTR_INTELLIGENCE ||
           std::ranges::any_of(WholeNumbers, [&](const auto& rule) { return rule.attribute == attribute; });
}

// --- which attributes a piece may have ---

bool IsAgainstRace(int32_t attribute) {
    // CreateEquip asks this after each roll, to stop drawing from the ranges with races once one
    // has come up.
    return (attribute >= ATTR_RENZU_REDUCE && attribute <= ATTR_KUILEI_REDUCE) ||
           (attribute >= ATTR_RENZU_ADD && attribute <= ATTR_KUILEI_ADD);
}

struct Range {
    int32_t first, last;
};
constexpr struct {
    uint8_t equipType;
    // Used as long as the piece has drawn no attribute against a race.
    Range withRaces;
    // A type with only one range has it twice, so the draw needs no special case. For a ring the
    // two differ, and one is picked before the attribute itself.
    Range others[2]; // each as likely as the other
} Kinds[] = {
    {eEquipType::Head, {ATTR_MAXHP, ATTR_LUCK}, {{ATTR_MAXHP, ATTR_SPEED}, {ATTR_MAXHP, ATTR_SPEED}}},
    {eEquipType::Foot, {ATTR_MAXHP, ATTR_KUILEI_REDUCE}, {{ATTR_MAXHP, ATTR_SPEED}, {ATTR_MAXHP, ATTR_SPEED}}},
    {eEquipType::Ring, {ATTR_MAXHP, ATTR_KUILEI_ADD}, {{ATTR_MAXHP, ATTR_SPEED}, {ATTR_ATTACK, ATTR_ATTACKSPEED}}},
    {eEquipType::Necklace,
     {ATTR_ATTACK, ATTR_KUILEI_ADD},
     {{ATTR_ATTACK, ATTR_ATTACKSPEED}, {ATTR_ATTACK, ATTR_ATTACKSPEED}}},
    {eEquipType::Hallows,
     {ATTR_GETGOLD, ATTR_MPRECOVER_PERCENT},
     {{ATTR_GETGOLD, ATTR_MPRECOVER_PERCENT}, {ATTR_GETGOLD, ATTR_MPRECOVER_PERCENT}}},
};

int32_t DrawAttribute(uint8_t equipType, bool allowRaces) {
    for (const auto& kind : Kinds) {
        if (kind.equipType == equipType) {
            const Range range = allowRaces ? kind.withRaces : kind.others[Random::Below(2)];
            // Between leaves out its upper end for whole numbers, hence the + 1 that makes the
            // last attribute possible.
            return Random::Between(range.first, range.last + 1);
        }
    }
    return ATTR_MIN;
}

// --- a new piece ---

// One id, or the first and the last of those that may be drawn.
int32_t RandomEquipSpecial(const IntList& range) {
    // An empty list gives 0, which means no property. Of longer lists only the first two entries
    // count: 301 and 304 give 301, 302, 303 or 304.
    return range.empty() ? 0 : range.size() == 1 ? range[0] : Random::Between(range[0], range[1] + 1);
}

int32_t LevelOf(const EquipContent& row, int32_t hallowsLevel) {
    switch (row.EquipType) {
    case eEquipType::Head:
    case eEquipType::Foot:
    case eEquipType::Ring:
    case eEquipType::Necklace:
        // A piece that grows is made for the hero as he is now: at level 70 with a MaxLevel of 60
        // it gets 60. The level that the caller asked for plays no part.
        return row.IsGrowUp ? std::min(Hero().Level(), row.MaxLevel) : row.UseLevel;
    case eEquipType::Hallows:
        return hallowsLevel;
    default:
        return 0;
    }
}

int32_t MainAttribute(const EquipContent& row) {
    constexpr int32_t Attributes[] = {ATTR_MIN, ATTR_DEFENSE, ATTR_ATTACK, ATTR_SPEED};
    // An AttrType beyond the table means no main attribute; the 4 of shards with a skill, see
    // FirstSpecial, ends here.
    return row.AttrType < std::size(Attributes) ? Attributes[row.AttrType] : ATTR_MIN;
}

// Only the best pieces have a first special property.
int32_t FirstSpecial(const EquipContent& row, uint8_t quality, int32_t wished) {
    const bool isHallows = row.EquipType == eEquipType::Hallows;
    constexpr uint8_t SkillOfShard = 4; // instead of a main attribute
    // This comes before the wish, so a wished property is dropped as well when the quality is too
    // low or the Hallows are of another kind.
    if (quality < eItemQuality::DarkGold || (isHallows && row.AttrType != SkillOfShard)) {
        return 0;
    }
    if (wished != 0) {
        return wished;
    }
    if (!isHallows) {
        return RandomEquipSpecial(row.EquipSpecialID);
    }
    // Pick needs something to pick from, so an empty list is answered here.
    return row.ExtraSkillList.empty() ? 0 : Random::Pick(row.ExtraSkillList);
}

} // namespace

ItemManager::Item ItemManager::CreateEquip(uint8_t quality, int32_t equipID, int32_t nLevel,
                                           const EquipWishes& wishes) const {
    const auto& hero = Player().MyAvatarData;
    // Without a hero there is nothing to make the record from, and the answer is an absent item.
    if (!hero) {
        return {};
    }
    Item equip = hero->MakeRecord<ItemData>();
    equip->ItemID = equipID;
    equip->Num = 1;
    equip->IsNew = true;
    const EquipContent* const row = HolderManager::m_EquipHolder.GetStaticInfo(equipID);
    // An id without a row still gives a record, with id and count but no quality, level or
    // attributes. Callers cannot tell it by testing for an absent item.
    if (!row) {
        return equip;
    }
    // Must come before the quality is used: it is the index into Qualities below.
    quality = std::min(quality, BestQuality);
    const int32_t level = LevelOf(*row, nLevel);
    equip->Quality = quality;
    equip->EquipLevel = level;
    equip->ExtraSkill = FirstSpecial(*row, quality, wishes.extraSkill);
    // Unlike the first property, this one does not depend on quality or wishes.
    equip->ExtraSkill2 = RandomEquipSpecial(row->EquipSpecialID2);

    const int32_t luckyRolls = FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::EquipMaxAttr);
    // One draw for the whole piece, in ten-thousandths: an effect of 250 is 2.5 percent. It gives
    // all attributes the highest factor, but only forceMax also raises their number.
    const bool isMaxAttr = wishes.forceMax || Random::Below(10000) < luckyRolls;
    // The attribute is filled before it joins the piece, and its key is handed back for the race
    // check.
    const auto add = [&](auto&& roll) {
        const Attr attr = equip->MakeRecord<ItemAttr>();
        roll(*attr);
        equip->AddItemAttr(attr, false);
        return attr->Key();
    };
    if (const int32_t main = MainAttribute(*row)) {
        add([&](ItemAttr& attr) { GetSpecifiedAttr(attr, level, quality, main, isMaxAttr); });
    }
    const auto& number = Qualities[quality];
    // The line with 3, 4, 5 gives three or four attributes by luck, and five with forceMax.
    const int32_t attributes = wishes.forceMax ? number.forced : Random::Between(number.fewest, number.most + 1);
    bool allowPhyle = true; // one is enough
    for (int32_t i = 0; i < attributes; ++i) {
        // The draws do not look at earlier ones, so the same attribute may come up twice.
        const int32_t key = add([&](ItemAttr& attr) {
            if (wishes.attrTypes.empty()) {
                GetRandomAttr(attr, level, quality, row->EquipType, allowPhyle, isMaxAttr);
            } else if (std::cmp_less(i, wishes.attrTypes.size())) {
                // Wishes are taken in order, and those beyond the number of attributes are
                // dropped: of seven wishes a piece with five attributes gets the first five.
                GetSpecifiedAttr(attr, level, quality, wishes.attrTypes[static_cast<size_t>(i)], isMaxAttr);
            } // what is left over stays empty
        });
        allowPhyle = allowPhyle && !IsAgainstRace(key);
    }
    equip->SaveItemAttr();
    return equip;
}

ItemManager::Item ItemManager::CreateEquip(int32_t equipType, uint8_t quality, int32_t nLevel,
                                           eDropBattleType::Value battleType) const {
    std::vector<int32_t> fitting; // Hallows: all of them; others: the last of the highest level that the hero can wear
    int32_t best = std::numeric_limits<int32_t>::min();
    for (const auto& [id, row] : HolderManager::m_EquipHolder.GetDict()) {
        // DropType is a set of bits, and sharing one with battleType is enough.
        if ((row.DropType & battleType) == 0 || row.EquipType != equipType) {
            continue;
        }
        if (equipType == eEquipType::Hallows) {
            fitting.push_back(id);
        } else if (row.UseLevel <= nLevel && row.UseLevel >= best) {
            // With >= a later row of the same level replaces the earlier one: for level 40 and
            // rows of 10, 30, 30 and 50 the second 30 remains.
            best = row.UseLevel;
            fitting = {id};
        }
    }
    // When nothing fits, id 0 is passed on. The level matters there for Hallows only.
    return CreateEquip(quality, fitting.empty() ? 0 : Random::Pick(fitting), nLevel);
}

ItemManager::Item ItemManager::CreateEquipExtra(int32_t nLevel, int32_t extraLuck, int32_t extraQuality,
                                                eDropBattleType::Value dropType) const {
    // The limits add up and the first match counts, so they must rise: of 10000 draws 6 give
    // quality 6, the next 95 give 5, then 400 give 4, 1000 give 3 and 500 give 2.
    constexpr struct { int32_t below, quality; } Chances[] = {{6, 6}, {101, 5}, {501, 4}, {1501, 3}, {2001, 2}};

    const int32_t type = Random::Between(eEquipType::Head, eEquipType::Hallows + 1);
    // Luck shortens the range instead of moving the limits: a factor of 2 draws below 5000, which
    // doubles the odds of all listed qualities.
    const int32_t draw = Random::Below(engine::ToInt32(10000 / LuckFactor(500, extraLuck)));
    const auto* const chance = std::ranges::find_if(Chances, [&](const auto& each) { return draw < each.below; });
    const int32_t quality = (chance == std::end(Chances) ? 1 : chance->quality) + extraQuality;
    // Clamped before the cast, since -1 would turn into 255 as uint8_t and end up as the best
    // quality.
    return CreateEquip(type, static_cast<uint8_t>(std::clamp<int32_t>(quality, 0, BestQuality)), nLevel, dropType);
}

ItemManager::Item ItemManager::CreateDestinyEquip(int32_t nLevel) const {
    const int32_t type = Random::Between(eEquipType::Head, eEquipType::Hallows + 1);
    return CreateEquip(type, BestQuality, nLevel, eDropBattleType::Shop);
}

ItemManager::Item ItemManager::CreateSpecifiedEquip(int32_t equipID, uint8_t quality, int32_t level, int32_t extraSkill,
                                                    const std::vector<uint8_t>& attrTypes) const {
    // An extraSkill of 0 is no wish and leaves the property to the row.
    return CreateEquip(quality, equipID, level, {.forceMax = true, .extraSkill = extraSkill, .attrTypes = attrTypes});
}

ItemManager::Item ItemManager::MapDropEquip(int32_t equipID, uint8_t quality) const {
    return CreateEquip(quality, equipID, BeyondLevels);
}

// --- attributes ---

ItemManager::AttrRange ItemManager::GetAttrRange(uint8_t quality, int32_t attribute, int32_t nLevel,
                                                 bool getMaxAttr) const {
    // In ten-thousandths: 500 raises the base by 5 percent, so an attack of 150 becomes 157.5.
    const auto rune = static_cast<float>(FuwenManager::GetInst().CheckFuwenEffect(eFuwenType::EquipAttrAdd));
    const auto& factors = Qualities[std::min(quality, BestQuality)];
    // With getMaxAttr both bounds are the highest factor, which leaves the draw in
    // GetSpecifiedAttr no choice.
    return {.base = BaseValue(attribute, nLevel) * (1 + rune / 10000),
            .min = getMaxAttr ? factors.max : factors.min,
            .max = factors.max,
            .least = CountsInWholes(attribute) ? 1.0 : 0.0};
}

float ItemManager::GetRandomAttr(ItemAttr& attr, int32_t nLevel, uint8_t quality, uint8_t equipType, bool allowPhyle,
                                 bool isMaxAttr) const {
    return GetSpecifiedAttr(attr, nLevel, quality, DrawAttribute(equipType, allowPhyle), isMaxAttr);
}

float ItemManager::GetSpecifiedAttr(ItemAttr& attr, int32_t nLevel, uint8_t quality, int32_t attribute,
                                    bool isMaxAttr) const {
    const AttrRange range = GetAttrRange(quality, attribute, nLevel, isMaxAttr);
    const float factor = Random::Between(range.min, range.max);
    attr.Key = attribute;
    attr.Value = range.Value(factor);
    // The factor as drawn, even where the least value has replaced the product.
    return factor;
}

} // namespace game
