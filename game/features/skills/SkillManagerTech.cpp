// What all that the hero has grown in adds to its numbers.
#include "engine/base/Numbers.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/CollectManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/WeaponManager.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillEnums.hpp"
#include "game/tables/SkillTables.hpp"

namespace game {

using namespace eTechAttr;
using TechAttrs = SkillManager::TechAttrs;

namespace {

// --- rows of TechContent ---

enum Kind : int32_t { Amount = 1, Share = 2 }; // the first number of a column; the second is the value

// Each attribute takes its column only when that is of its kind. The last mark: it can grow with strength, agility and
// intelligence.
constexpr struct {
    int32_t attribute;
    // A pointer to the member, so that one loop can read the same column from whichever row it is
    // given.
    IntList TechContent::*column;
    // An amount and a share can use the same column, and the row decides between them: {1, 50} in
    // Livevaluemax adds 50 to TECH_ATTR_MAXHP_VALUE, {2, 50} adds 50 ten-thousandths, or 0.5%, to
    // TECH_ATTR_MAXHP_PERCENT.
    Kind kind;
    // Matters only when InsertRow is called with onlyGrowing; otherwise the column counts either
    // way.
    bool grows;
} Columns[] = {
    {TECH_ATTR_MAXHP_VALUE, &TechContent::Livevaluemax, Amount, true},
    {TECH_ATTR_MAXHP_PERCENT, &TechContent::Livevaluemax, Share, true},
    {TECH_ATTR_MAXMP_VALUE, &TechContent::Jinlivaluemax, Amount, true},
    {TECH_ATTR_MAXMP_PERCENT, &TechContent::Jinlivaluemax, Share, true},
    {TECH_ATTR_ATTACK_VALUE, &TechContent::Attackvaluemax, Amount, true},
    {TECH_ATTR_ATTACK_PERCENT, &TechContent::Attackvaluemax, Share, true},
    {TECH_ATTR_FINAL_ATTACK_PERCENT, &TechContent::FinalAttackvaluemax, Share, true},
    {TECH_ATTR_DEFENCE_VALUE, &TechContent::Fangyuvalue, Amount, true},
    {TECH_ATTR_DEFENCE_PERCENT, &TechContent::Fangyuvalue, Share, true},
    {TECH_ATTR_FINAL_DEFENCE_PERCENT, &TechContent::FinalFangyuvalue, Share, true},
    {TECH_ATTR_HITRATE_PERCENT, &TechContent::HitRatevalue, Share, true},
    {TECH_ATTR_DODGE_PERCENT, &TechContent::Shanbilvvalue, Share, true},
    {TECH_ATTR_BINGO_PERCENT, &TechContent::Baojilv, Share, true},
    {TECH_ATTR_MOVESPEED_PERCENT, &TechContent::Movespeed, Share, true},
    {TECH_ATTR_ATTACKSPEED_PERCENT, &TechContent::AttackSpeed, Share, false},
    {TECH_ATTR_HPSECONDRATE_VALUE, &TechContent::Shengminghuifu, Amount, true},
    {TECH_ATTR_HPSECONDRATE_PERCENT, &TechContent::Shengminghuifu, Share, true},
    {TECH_ATTR_MPSECONDRATE_VALUE, &TechContent::Jinlihuifu, Amount, true},
    {TECH_ATTR_MPSECONDRATE_PERCENT, &TechContent::Jinlihuifu, Share, true},
    {TECH_ATTR_BINGO_DAMAGE_PERCENT, &TechContent::Baojishanghai, Share, true},
    {TECH_ATTR_FINALE_BINGO_DAMAGE_PERCENT, &TechContent::FinalBaojishanghai, Share, true},
    {TECH_ATTR_DAMAGE_REDUCE_PERCENT, &TechContent::Shanghaijianmian, Share, true},
    {TECH_ATTR_DAMAGE_ADD_PERCENT, &TechContent::Shanghaizengjia, Share, true},
    {TECH_ATTR_FINAL_DAMAGE_ADD_PERCENT, &TechContent::FinalShanghaizengjia, Share, true},
    {TECH_ATTR_SUCK_BLOOD_PERCENT, &TechContent::Xixue, Share, true},
    {TECH_ATTR_DAMAGE_BACK_PERCENT, &TechContent::Shanghaifantan, Share, true},
    {TECH_ATTR_CD_REDUCE_PERCENT, &TechContent::RegainTime, Share, true},
    {TECH_ATTR_STRENGTH_VALUE, &TechContent::Strength, Amount, false},
    {TECH_ATTR_STRENGTH_PERCENT, &TechContent::Strength, Share, false},
    {TECH_ATTR_AGILITY_VALUE, &TechContent::Agility, Amount, false},
    {TECH_ATTR_AGILITY_PERCENT, &TechContent::Agility, Share, false},
    {TECH_ATTR_INTELLIGENCE_VALUE, &TechContent::Intelligence, Amount, false},
    {TECH_ATTR_INTELLIGENCE_PERCENT, &TechContent::Intelligence, Share, false},
    {TECH_ATTR_LUCK_VALUE, &TechContent::Luck, Amount, true},
    {TECH_ATTR_LUCK_PERCENT, &TechContent::Luck, Share, true},
    {TECH_ATTR_GETEXP, &TechContent::GetExp, Share, true},
    {TECH_ATTR_GETGOLD, &TechContent::GetGold, Share, true},
    {TECH_ATTR_MAX_DODGE_PERCENT, &TechContent::MaxShanbi, Share, false},
    {TECH_ATTR_MAX_BINGO_PERCENT, &TechContent::MaxBaoji, Share, false},
    {TECH_ATTR_MAX_DAMAGE_REDUCE_PERCENT, &TechContent::MaxShanghaijianmian, Share, false},
    {TECH_ATTR_MAX_SUCK_BLOOD_PERCENT, &TechContent::MaxXixue, Share, false},
    {TECH_ATTR_MAX_CD_REDUCE_PERCENT, &TechContent::MaxCD, Share, false},
    {TECH_ATTR_MAX_MOVE_SPEED_PERCENT, &TechContent::MaxMoveSpeed, Share, false},
    {TECH_ATTR_MAX_DAMAGE_BACK_PERCENT, &TechContent::MaxShanghaifantan, Share, false},
    {TECH_ATTR_MAX_ATTACK_SPEED_PERCENT, &TechContent::MaxAttackSpeed, Share, false},
    {TECH_ATTR_MAX_BOOK_NUM, &TechContent::MaxBookNum, Amount, false},
};

// An attribute not yet in the map starts at 0, and even an amount of 0 leaves an entry. The
// addition is done in 64 bits, before the result is turned back into 32.
void Add(TechAttrs& result, int32_t attribute, int64_t amount) {
    int32_t& sum = result[attribute];
    sum = engine::ToInt32(sum + amount);
}

// Adds one row's columns, each times the level, to the sums. The level is a double because
// CountTechByAttrPerSkillUp passes hundredths of an attribute. An id without a row adds nothing.
void InsertRow(TechAttrs& result, int32_t techID, double level, bool onlyGrowing) {
    const TechContent* const row = HolderManager::m_TechHolder.GetStaticInfo(techID);
    if (!row) {
        return;
    }
    for (const auto& [attribute, column, kind, grows] : Columns) {
        const IntList& value = row->*column;
        // An empty or short column is left out before its numbers are read, and a value of 0 makes
        // no entry in the map.
        if ((grows || !onlyGrowing) && value.size() >= 2 && value[0] == kind && value[1] != 0) {
            // Turned into a whole number for each column of each row, so fractions don't add up
            // across rows: 30 at level 2.5 gives 75.
            Add(result, attribute, engine::ToInt32(value[1] * level));
        }
    }
}

// --- where the hero's sums come from ---

const SkillUpContent* PassiveRow(int32_t skillUpID) {
    const SkillUpContent* const row = HolderManager::m_SkillUpHolder.GetStaticInfo(skillUpID);
    return row && row->SkillType != eSkillUpType::Active ? row : nullptr;
}

void InsertSkills(TechAttrs& sum) {
    for (const auto& skill : Hero().SkillData()) {
        const SkillUpContent* const row = PassiveRow(skill->SkillUpID());
        const bool isTalent = row && row->SkillType == eSkillUpType::TianFu;
        // A talent counts once, whatever level its record has. Other skills count with the level
        // that GetExtraLevel makes of theirs.
        const int32_t level = isTalent ? 1 : Player().GetExtraLevel(skill->Level());
        SkillManager::InsertSkillTechAttr(sum, skill->SkillUpID(), level);
    }
}

// Second special properties of worn pieces, and suits, some of which count the best pieces.
void InsertEquipment(TechAttrs& sum) {
    // Takes a special property only when it is of the wanted type, and reads its first argument as
    // the id of a SkillUpContent row. Level 0 adds nothing, as with a suit that counts red pieces
    // when none is worn.
    const auto insert = [&](const EquipSpecialContent* special, int32_t type, int32_t level) {
        if (special && special->SpecialType == type && !special->SpecialArgs.empty() && level > 0) {
            SkillManager::InsertSkillTechAttr(sum, special->SpecialArgs[0], level);
        }
    };
    int32_t best = 0;
    for (const auto& equip : Hero().EquipData()) {
        insert(HolderManager::m_EquipSpecialHolder.GetStaticInfo(equip->ExtraSkill2()), eEquipSpecialType::ExtraSkillUp,
               1);
        best += equip->Quality() >= eItemQuality::Red;
    }
    // Has to come after the loop over the pieces, since best is complete only then. With four
    // pieces of red quality or better, an EachRedEquipExtra skill counts at level 4, so a value of
    // 50 in its row adds 200.
    for (const EquipSpecialContent* const special : ItemManager::GetInst().GetSuitSpecials()) {
        insert(special, eEquipSpecialType::ExtraSkillUp, 1);
        insert(special, eEquipSpecialType::EachRedEquipExtra, best);
    }
}

// Three jewels that work together, wherever they are worn.
std::vector<const JewelContent*> ActiveJewels() {
    std::vector<int32_t> jewels;
    for (const auto& equip : Hero().EquipData()) {
        jewels.push_back(equip->JewelID());
    }
    // Counts copies over all pieces. Jewel 0 is never counted as present, so pieces without a
    // jewel can't complete a row that has a 0 in it.
    const auto has = [&](int32_t jewel, int32_t number) {
        return jewel != 0 && std::ranges::count(jewels, jewel) >= number;
    };
    std::vector<const JewelContent*> active;
    for (const auto& [id, row] : HolderManager::m_JewelHolder.GetDict()) {
        // A row that names the same jewel three times needs three copies of it: 5, 5, 5 asks for
        // three of jewel 5, while 5, 6, 7 asks for one of each.
        const int32_t each = row.jewel1 == row.jewel2 && row.jewel2 == row.jewel3 ? 3 : 1;
        // Jewels are not used up by a match, so one jewel can serve several rows.
        if (has(row.jewel1, each) && has(row.jewel2, each) && has(row.jewel3, each)) {
            active.push_back(&row);
        }
    }
    return active;
}

void InsertGodRoadAndRelic(TechAttrs& sum) {
    for (const auto& [nodeID, isLearned] : Hero().GetGodRoadData()) {
        const GodRoadContent* const node = isLearned ? HolderManager::m_GodRoadHolder.GetStaticInfo(nodeID) : nullptr;
        // Nodes not learned, or without a row, pass on 0 as the id of no skill. The relic levels
        // and the great heroes below do the same.
        SkillManager::InsertSkillTechAttr(sum, node ? node->SkillUpID : 0, 1);
    }
    const ReliceManager& relics = ReliceManager::GetInst();
    // Without a relic neither the three colour levels nor its extra skill count.
    if (!relics.GetRelice()) {
        return;
    }
    for (const int32_t techID : {Hero().ReliceRedLevel(), Hero().ReliceGreenLevel(), Hero().ReliceYellowLevel()}) {
        const ReliceTechContent* const level = HolderManager::m_ReliceTechHolder.GetStaticInfo(techID);
        SkillManager::InsertSkillTechAttr(sum, level ? level->nSkillupID : 0, 1);
    }
    SkillManager::InsertSkillTechAttr(sum, relics.GetExtraArg(eReliceFullType::SkillUpID), 1);
}

// The player's heroes help each other once they are great.
void InsertGreatHeroes(TechAttrs& sum) {
    // Goes through the heroes of the account, not just the one being played. A hero counts from
    // GLOBAL_HERO_SKILLUP_LEVEL on, that level included.
    for (const auto& hero : Account().UnlockHeroList()) {
        const PlayerContent* const row = hero->HeroLevel() >= DEFINE::GLOBAL_HERO_SKILLUP_LEVEL
                                             ? HolderManager::m_PlayerHolder.GetStaticInfo(hero->PlayerID())
                                             : nullptr;
        SkillManager::InsertSkillTechAttr(sum, row ? row->GlobalSkillID : 0, 1);
    }
}

void InsertWeapon(TechAttrs& sum) {
    const WeaponAttrContent* const row =
        HolderManager::m_WeaponAttrHolder.GetStaticInfo(WeaponManager::GetInst().GetCurrAttrID());
    for (const auto& effect : row ? row->EffectList : IntListList()) {
        // Only effects that begin with 1 name a skill, in their second number: {1, 500} adds the
        // skill row 500. Effects of other kinds are passed over.
        if (effect.list.size() >= 2 && effect.list[0] == 1) {
            SkillManager::InsertSkillTechAttr(sum, effect.list[1], 1);
        }
    }
}

void InsertCollection(TechAttrs& sum) {
    for (const auto& monster : Hero().CollectData()) {
        if (const CollectContent* const row = HolderManager::m_CollectHolder.GetStaticInfo(monster->CollectID())) {
            // GetAttr gives the id of a TechContent row itself, so this goes straight to
            // InsertTechAttr and not by way of a skill row.
            SkillManager::InsertTechAttr(sum, CollectManager::GetAttr(*row, monster->Quality()), 1);
        }
    }
}

} // namespace

// Gathers the sums from each source into one map, so the order of the sources doesn't matter to
// the totals as such. What grows with strength, agility and intelligence is not in it:
// CountTechByAttr adds that, and it needs the jewel list that this method leaves behind. Call this
// one first, and again when the worn jewels have changed.
TechAttrs SkillManager::GetTechAttrDict() {
    TechAttrs sum;
    InsertSkills(sum);
    InsertEquipment(sum);
    // Both lists are built anew on each call; without this the jewels of earlier calls would stay
    // and count again in CountTechByAttr.
    m_jewelSkillUpList.clear();
    m_activeJewelList.clear();
    for (const JewelContent* const row : ActiveJewels()) {
        // The two lists are filled in step, so entries at the same index come from the same jewel
        // row.
        m_jewelSkillUpList.push_back(row->SkillupId);
        m_activeJewelList.push_back(row->Key);
        InsertSkillTechAttr(sum, row->SkillupId, 1);
    }
    InsertGodRoadAndRelic(sum);
    InsertGreatHeroes(sum);
    InsertWeapon(sum);
    InsertCollection(sum);
    // These six attributes have an entry in the result even when their sum is 0, because Add makes
    // one.
    for (const int32_t attribute : {TECH_ATTR_MAXHP_VALUE, TECH_ATTR_STRENGTH_VALUE, TECH_ATTR_AGILITY_VALUE,
                                    TECH_ATTR_INTELLIGENCE_VALUE, TECH_ATTR_MAX_BOOK_NUM, TECH_ATTR_LUCK_VALUE}) {
        Add(sum, attribute, Hero().GetExtraAttr(attribute));
    }
    return sum;
}

// Answers from the table of columns, so an attribute that isn't listed there is not a share.
bool SkillManager::IsShare(int32_t attribute) {
    return std::ranges::any_of(
        Columns, [attribute](const auto& column) { return column.attribute == attribute && column.kind == Share; });
}

void SkillManager::InsertTechAttr(TechAttrs& result, int32_t techID, int32_t level) {
    InsertRow(result, techID, level, false);
}

// Goes from the skill's row to the TechContent row that its SkillId names. Active skills and
// unknown ids add nothing, so callers can pass ids without checking them.
void SkillManager::InsertSkillTechAttr(TechAttrs& result, int32_t skillUpID, int32_t level) {
    if (const SkillUpContent* const row = PassiveRow(skillUpID)) {
        InsertTechAttr(result, row->SkillId, level);
    }
}

// Each full hundred of an attribute counts as one level of the row named for it, and parts of a
// hundred count in proportion: with 250 strength, a value of 30 adds 75. Columns that don't grow
// are left out, among them strength, agility and intelligence, so these can't raise themselves.
void SkillManager::CountTechByAttrPerSkillUp(TechAttrs& result, const SkillUpContent& content, double strength,
                                             double agility, double intelligence) {
    InsertRow(result, content.StrengthPreAdd, strength / 100, true);
    InsertRow(result, content.AgilityPreAdd, agility / 100, true);
    InsertRow(result, content.IntelligencePreAdd, intelligence / 100, true);
}

// Counts the hero's records and the jewel skills that the last GetTechAttrDict found. The level of
// a skill plays no part here, only its row and the three attributes.
void SkillManager::CountTechByAttr(TechAttrs& result, double strength, double agility, double intelligence) const {
    const auto count = [&](int32_t skillUpID) {
        if (const SkillUpContent* const row = PassiveRow(skillUpID)) {
            CountTechByAttrPerSkillUp(result, *row, strength, agility, intelligence);
        }
    };
    for (const auto& skill : Hero().SkillData()) {
        count(skill->SkillUpID());
    }
    std::ranges::for_each(m_jewelSkillUpList, count);
}

// An attribute without an entry gives 0 in each form. For a sum of 1500 and an input of 200 the
// result is 1500 as an amount, 0.15 with percent and bPercentAdd, and 30 with percent alone.
// Without percent, bPercentAdd has no effect.
double SkillManager::AddtechAttr(double input, const TechAttrs& sums, int32_t attribute, bool percent,
                                 bool bPercentAdd) {
    const auto found = sums.find(attribute);
    if (found == sums.end()) {
        return 0;
    }
    const int32_t sum = found->second;
    return !percent ? sum : bPercentAdd ? static_cast<float>(sum) / 10000.0f : sum * input / 10000;
}

} // namespace game
