/*
 * Checks how skills are learned, limited, forgotten and described, and how everything the hero
 * owns adds up to tech attributes and the numbers on his card. Tests fill small tables, give the
 * hero skills or gear directly through the fixture, and then ask SkillManager or the character
 * card. Skills and other sources point to rows of tech, which SkillManager sums up by level into
 * one dictionary; the card is built from that sum together with gear and tarot cards. Changes to
 * tables or gear reach the card only with player.UpdateAvatarCard(), so tests call it before they
 * read from the card or learn against its limits.
 */
#include "FeaturesTest.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/player/HeroCard.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"

using namespace game;
using namespace eTechAttr;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

// The values are written into the SkillType column as they are, so they must match the numbers the
// table uses.
enum Type : int32_t { Passive = 0, Active = 1, Talent = 2 };

class Skills : public FeaturesTest {
protected:
    // The defaults are put behind the caller's columns, and no caller names one of them twice.
    // SkillMostLevel 5 is how far a hero can learn without extra levels, MaxLevel 6 the end for
    // all. SkillId 1 leads to row 1 of the tech table, which is why tests that count tech use that
    // key.
    static FileStreamElement Skill(int32_t id, Type type, int32_t name,
                                   std::vector<std::pair<std::string, Cell>> columns = {}) {
        columns.insert(columns.end(), {{"Key", id},
                                       {"SkillType", type},
                                       {"SkillName", name},
                                       {"SkillMostLevel", 5},
                                       {"MaxLevel", 6},
                                       {"SkillId", 1}});
        return Row<SkillUpHolder>(columns);
    }
    // Adds the skill without going through LearnSkill(), so no limit, place or message is
    // involved. A test can thus start with any level and position, such as a talent at -1.
    void Know(int32_t skillUpID, int32_t pos, int32_t level = 1) const {
        const auto skill = hero().MakeRecord<SkillData>();
        skill->SkillUpID = skillUpID;
        skill->Pos = pos;
        skill->Level = level;
        hero().AddSkill(skill, true);
    }
    // Returns the piece so that a test can still change it when it is already worn, for instance
    // by setting its extra properties.
    engine::Ref<ItemData> Wear(int32_t id, uint8_t quality, int32_t jewel = 0) const {
        const auto equip = hero().MakeRecord<ItemData>();
        equip->ItemID = id;
        equip->Quality = quality;
        equip->JewelID = jewel;
        hero().AddEquip(equip, true);
        return equip;
    }
    // The flag tells a step that has been learned from one that has only been reached.
    static AvatarData::GodRoad Road(const std::vector<std::pair<int32_t, bool>>& nodes) {
        AvatarData::GodRoad road;
        for (const auto& [id, isLearned] : nodes) {
            road[id] = isLearned;
        }
        return road;
    }

    SkillManager& skills = SkillManager::GetInst();
};

} // namespace

// --- learning ---

TEST_F(Skills, AHeroLearnsThemLevelByLevel) {
    SetTexts({{Texts::SkillAtHighestLevel, "enough"},
              {Texts::SkillLevelReached, "%s of %s"},
              {Texts::NoFreeSkillPlace, "no room"}});
    // Rows 1 and 2 share the name 1 and so count as the same skill; 10 to 17 are eight different
    // passive skills, more than there are places.
    std::vector<FileStreamElement> rows = {Skill(1, Active, 1), Skill(2, Passive, 1)};
    for (int32_t id = 10; id < 18; ++id) {
        rows.push_back(Skill(id, Passive, id));
    }
    HolderManager::m_SkillUpHolder.Init(rows);
    Know(1, 2, 4); // an active one takes no place

    // The cases build on each other. Row 2 raises the known skill 1 from level 4 to 5, after which
    // it is at its limit. The ids 10 to 15 fill places 0 to 5, so 16 finds no room, while 10 can
    // still rise because it already has a place.
    const struct {
        int32_t skillUpID;
        const char* told;
        int32_t emptyPos;
    } cases[] = {{2, "Tip: 5 of 5", 0}, // another row of a skill that is known
                 {1, "Tip: enough", 0},   {10, "Tip: 1 of 5", 1},   {11, "Tip: 1 of 5", 2},
                 {12, "Tip: 1 of 5", 3},  {13, "Tip: 1 of 5", 4},   {14, "Tip: 1 of 5", 5},
                 {15, "Tip: 1 of 5", -1}, {16, "Tip: no room", -1}, {10, "Tip: 2 of 5", -1}};
    for (const auto& each : cases) {
        // Of the three texts only the one for a success contains " of ", so the expected result is
        // read from the expected message.
        EXPECT_EQ(skills.LearnSkill(each.skillUpID), std::string(each.told).find(" of ") != std::string::npos);
        // Exactly one message per step: Told() gives what was said since it was last asked, so it
        // has to be called in every round.
        EXPECT_THAT(Told(), ElementsAre(each.told)) << each.skillUpID;
        EXPECT_EQ(skills.GetEmptyPos(), each.emptyPos) << each.skillUpID;
    }
    // Without extra levels the row ends at SkillMostLevel, 5. One extra level moves that to 6.
    const SkillUpContent& row = *HolderManager::m_SkillUpHolder.GetStaticInfo(1);
    EXPECT_TRUE(SkillManager::HasNextLevel(row, 4));
    EXPECT_FALSE(SkillManager::HasNextLevel(row, 5));
    hero().ExtraSkillLevel = 1;
    EXPECT_TRUE(SkillManager::HasNextLevel(row, 5));
    EXPECT_TRUE(skills.LearnSkill(1));
    EXPECT_THAT(Told(), ElementsAre("Tip: 6 of 6"));
    // Nine extra levels would allow 14, but MaxLevel ends it at 6.
    hero().ExtraSkillLevel = 9;
    EXPECT_FALSE(skills.LearnSkill(1)) << "more levels would not count";
    EXPECT_THAT(Told(), ElementsAre("Tip: enough"));

    // The argument is a position, and position 2 is shared by the active skill and the passive 12.
    // The first call removes 12, the second finds only the active one.
    EXPECT_TRUE(skills.ForgetSkill(2));
    EXPECT_FALSE(skills.ForgetSkill(2)) << "an active one stays";
    EXPECT_FALSE(skills.LearnSkill(999));
    Reload();
    EXPECT_FALSE(skills.GetSkill(12));
    EXPECT_EQ(skills.GetEmptyPos(), 2);
    // Row 2 was never added itself; it is found through the name it shares with row 1. The six
    // skills left are this one and the passive 10, 11, 13, 14 and 15.
    EXPECT_EQ(skills.GetSkill(2)->Level(), 6);
    EXPECT_EQ(hero().SkillData().size(), 6);
}

// Fights add the levels of equipment, lamps and the like, and count six.
TEST_F(Skills, NobodyLearnsLevelsThatHeHasBesides) {
    SetTexts({{Texts::SkillAtHighestByOthers, "enough with these"}, {Texts::SkillLevelReached, "%s of %s"}});
    // ScriptOdds separates the rows for which levels from other sources count towards the limit, 1
    // and 3, from row 2, for which they do not.
    HolderManager::m_SkillUpHolder.Init({Skill(1, Passive, 1, {{"ScriptOdds", 100}}), Skill(2, Passive, 2),
                                         Skill(3, Passive, 3, {{"ScriptOdds", 100}})});
    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::SkilLevel}, {"EffectArg", 2}})});
    hero().AddActiveFuwen(1);
    // The two levels lent by the Fuwen have to be on the card before LearnSkill() can take them
    // into account.
    player.UpdateAvatarCard();
    Know(1, 0, 3);
    Know(2, 1, 4);
    // Level 3 becomes 4, and with the two others that is 6 of 6. A fifth learned level would bring
    // nothing more, so the next call is refused.
    EXPECT_TRUE(skills.LearnSkill(1));
    EXPECT_THAT(Told(), ElementsAre("Tip: 6 of 6"));
    EXPECT_FALSE(skills.LearnSkill(1));
    EXPECT_THAT(Told(), ElementsAre("Tip: enough with these"));
    EXPECT_TRUE(skills.LearnSkill(2)) << "what adds to attributes goes on";

    // Twenty levels from elsewhere are far beyond six, yet an unknown skill may be learned once.
    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::SkilLevel}, {"EffectArg", 20}})});
    player.UpdateAvatarCard();
    EXPECT_TRUE(skills.LearnSkill(3)) << "the first level is what he has the others for";
}

TEST_F(Skills, WhoeverWouldPayForMoreKnowsWhatIsAtItsLimit) {
    using namespace eTechAttr;
    HolderManager::m_SkillUpHolder.Init({Skill(1, Passive, 1)});
    // Shares are in hundredths of a percent: 2499 is 24.99 %, and the card has 5 % besides. That
    // is just under the limit of 30 %, while 2600 gives 31 % and passes it.
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 1}, {"Baojilv", IntList{2, 2499}}})});
    Know(1, 0);
    player.UpdateAvatarCard();
    // The answer is the attribute that is full, or -1 as soon as something in the offered tech
    // would still have an effect or nothing is offered at all.
    const auto atLimit = [&](const SkillManager::TechAttrs& more) {
        return AttributeAtLimit(player.CurrCharacterCard(), more);
    };
    EXPECT_EQ(atLimit({{TECH_ATTR_BINGO_PERCENT, 30}}), -1) << "29.99% of 30%";
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 1}, {"Baojilv", IntList{2, 2600}}})});
    player.UpdateAvatarCard();
    EXPECT_EQ(atLimit({{TECH_ATTR_BINGO_PERCENT, 30}}), EnumAttr::ATTR_CRITRATE);
    EXPECT_EQ(atLimit({{TECH_ATTR_BINGO_PERCENT, 30}, {TECH_ATTR_ATTACK_VALUE, 1}}), -1) << "some of it helps";
    EXPECT_EQ(atLimit({{TECH_ATTR_MAX_BINGO_PERCENT, 30}}), -1) << "this one raises the limit";
    EXPECT_EQ(atLimit({}), -1);
}

TEST_F(Skills, WhatIsForgottenInAFightHelpsThereNoLonger) {
    HolderManager::m_SkillUpHolder.Init({Skill(1, Active, 1), Skill(2, Passive, 2), Skill(3, Passive, 3)});
    for (int32_t id = 1; id <= 3; ++id) {
        Know(id, id);
    }
    std::vector<int32_t> gone;
    // Stands in for the fighter in the scene and notes each skill it is told to drop.
    featuresPort.Avatar.RemoveUnActiveSkill = [&](int32_t skillUpID) { gone.push_back(skillUpID); };
    SetCurrentState(eGameState::Battle);
    // Ids and positions are equal here, so position 2 is skill 2. ForgetPassiveSkills() then finds
    // only 3, as the active skill 1 is spared.
    EXPECT_TRUE(skills.ForgetSkill(2));
    skills.ForgetPassiveSkills();
    EXPECT_THAT(gone, ElementsAre(2, 3));
}

// --- what rows say ---

TEST_F(Skills, DescriptionsCountTheLevel) {
    SetTexts({{1, "%s %s %s %s"}});
    // Four forms of argument: a factor with a percent sign, a factor with decimals, a fixed
    // number, and something that is no number and stays as it is without the level.
    const StringList args{"12*lv%", "0.125*lv", "7", "x*lv"};
    HolderManager::m_SkillUpHolder.Init({Skill(1, Active, 1, {{"Des", 1}, {"DesArg", args}}),
                                         Skill(2, Passive, 2, {{"Des", 1}, {"DesArg", args}}),
                                         Skill(3, Passive, 3, {{"Des", 1}, {"DesArg", args}, {"ScriptOdds", 100}})});
    // Passive rows multiply by the level: 12 * 3 = 36 and 0.125 * 3 = 0.375, shown as 0.38. For
    // the active row level 3 gives 12 * 1.1 = 13.2, which fits 5 % for each level after the first.
    // Level 0 gives no text. With ScriptOdds level 9 is treated as 6, hence 72.
    const struct {
        int32_t skillUpID, level;
        const char* text;
    } cases[] = {{1, 0, ""},
                 {1, 1, "12% 0.13 7 x"},
                 {1, 3, "13.2% 0.14 7 x"},
                 {2, 3, "36% 0.38 7 x"},
                 {2, 9, "108% 1.13 7 x"},
                 {3, 9, "72% 0.75 7 x"}}; // fights count six of its levels
    for (const auto& each : cases) {
        EXPECT_EQ(
            SkillManager::GetSkillDesArgs(*HolderManager::m_SkillUpHolder.GetStaticInfo(each.skillUpID), each.level),
            each.text);
    }
}

TEST_F(Skills, OnlyManaAndHealthCanBeShort) {
    // Cost type 1 is compared with the 30 passed to the call and type 3 with the 500; having
    // exactly the cost is enough. Types 2 and 4 are refused even for a cost of 1.
    const struct {
        int32_t costType, cost;
        bool isEnough;
    } cases[] = {{1, 30, true}, {1, 31, false}, {3, 500, true}, {3, 501, false}, {2, 1, false}, {4, 1, false}};
    for (const auto& each : cases) {
        HolderManager::m_SkillUpHolder.Init({Skill(1, Active, 1, {{"CostType", each.costType}})});
        const SkillUpContent& row = *HolderManager::m_SkillUpHolder.GetStaticInfo(1);
        EXPECT_EQ(SkillManager::IsMpEnough(row, each.cost, 30, 500), each.isEnough) << each.costType;
    }
}

// --- tech ---

TEST_F(Skills, AColumnOfTechIsAnAmountOrAShare) {
    // Each column holds a kind and a value, where kind 1 is an amount and 2 a share in hundredths
    // of a percent. A value of 0 and a kind the column does not know leave no entry.
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 1},
                                                       {"Attackvaluemax", IntList{1, 150}},
                                                       {"Fangyuvalue", IntList{2, 150}},
                                                       {"Livevaluemax", IntList{1, 0}},
                                                       {"Baojilv", IntList{1, 5}}, // of the wrong kind
                                                       {"MaxBookNum", IntList{1, 2}}})});
    SkillManager::TechAttrs sum{{TECH_ATTR_ATTACK_VALUE, 50}};
    // Three levels add 3 * 150 = 450 to the 50 already there. The second call names a row that
    // does not exist and changes nothing.
    SkillManager::InsertTechAttr(sum, 1, 3);
    SkillManager::InsertTechAttr(sum, 2, 3);
    EXPECT_THAT(sum, ElementsAre(Pair(TECH_ATTR_ATTACK_VALUE, 500), Pair(TECH_ATTR_DEFENCE_PERCENT, 450),
                                 Pair(TECH_ATTR_MAX_BOOK_NUM, 6)));

    sum = {{TECH_ATTR_ATTACK_VALUE, 2500}};
    // The first flag asks for a share and the second for the bare factor: 2500 is returned as it
    // is, as 0.25, or as 0.25 * 4000 = 1000. An attribute missing from the sum gives 0.
    EXPECT_EQ(SkillManager::AddtechAttr(4000, sum, TECH_ATTR_ATTACK_VALUE, false, false), 2500);
    EXPECT_EQ(SkillManager::AddtechAttr(4000, sum, TECH_ATTR_ATTACK_VALUE, true, true), 0.25);
    EXPECT_EQ(SkillManager::AddtechAttr(4000, sum, TECH_ATTR_ATTACK_VALUE, true, false), 1000);
    EXPECT_EQ(SkillManager::AddtechAttr(4000, sum, TECH_ATTR_GETGOLD, true, false), 0);
}

TEST_F(Skills, SomeTechGrowsWithThePrimaryAttributes) {
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 2},
                                                       {"Attackvaluemax", IntList{1, 3}},
                                                       {"Luck", IntList{2, 10}},
                                                       {"Strength", IntList{1, 9}}})}); // does not grow
    // The PreAdd columns name a tech row, not an amount. Row 5 does not exist, so the agility of
    // 1000 adds nothing, and the active skill 2 does not count.
    HolderManager::m_SkillUpHolder.Init({Skill(1, Passive, 1, {{"StrengthPreAdd", 2}}),
                                         Skill(2, Active, 2, {{"StrengthPreAdd", 2}}),
                                         Skill(3, Talent, 3, {{"IntelligencePreAdd", 2}, {"AgilityPreAdd", 5}})});
    for (int32_t id = 1; id <= 3; ++id) {
        Know(id, id);
    }
    SkillManager::TechAttrs sum;
    // Each point of the primary attribute gives a hundredth of the column. Attack is 250 * 3 / 100
    // = 7.5 and 40 * 3 / 100 = 1.2, cut to 7 and 1. Luck is 25 + 4 = 29.
    skills.CountTechByAttr(sum, 250, 1000, 40); // 7.5 + 1.2 attack, each cut off
    EXPECT_THAT(sum, ElementsAre(Pair(TECH_ATTR_ATTACK_VALUE, 8), Pair(TECH_ATTR_LUCK_PERCENT, 29)));
}

// Each source gives 100 health for each level at which it works.
TEST_F(Skills, AllThatTheHeroHasGrownInCounts) {
    constexpr int32_t Ruby = 44000001;
    constexpr int32_t Onyx = 44000002;
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 1}, {"Livevaluemax", IntList{1, 100}}})});
    HolderManager::m_SkillUpHolder.Init({Skill(1, Passive, 1), Skill(2, Active, 2), Skill(3, Talent, 3)});
    HolderManager::m_EquipSpecialHolder.Init(
        {Row<EquipSpecialHolder>({{"Key", 11}, {"SpecialType", 9}, {"SpecialArgs", IntList{1}}}),
         Row<EquipSpecialHolder>({{"Key", 12}, {"SpecialType", 10}, {"SpecialArgs", IntList{1}}})});
    // Two of the listed pieces are needed. Property 11 gives one level by itself, property 12 one
    // for every great piece that is worn.
    HolderManager::m_SuitHolder.Init({Row<SuitHolder>({{"Key", 1},
                                                       {"NeedNum", 2},
                                                       {"EquipList", IntList{30000001, 30000002}},
                                                       {"SuitSpecialList", IntList{11, 12}}})});
    // The first set wants three equal stones, the second two of these and an Onyx. Its skill 3 is
    // a talent, so sets can lead to other kinds than passive skills.
    HolderManager::m_JewelHolder.Init(
        {Row<JewelHolder>({{"Key", 71}, {"jewel1", Ruby}, {"jewel2", Ruby}, {"jewel3", Ruby}, {"SkillupId", 1}}),
         Row<JewelHolder>({{"Key", 72}, {"jewel1", Ruby}, {"jewel2", Ruby}, {"jewel3", Onyx}, {"SkillupId", 3}})});
    HolderManager::m_GodRoadHolder.Init(
        {Row<GodRoadHolder>({{"Key", 1002}, {"SkillUpID", 1}}),
         Row<GodRoadHolder>({{"Key", 1003}, {"Extra", eGodRoadExtraType::Relice}, {"ExtraArgs", 8}})});
    HolderManager::m_ReliceHolder.Init({Row<ReliceHolder>({{"Key", 8}})});
    HolderManager::m_ReliceTechHolder.Init(
        {Row<ReliceTechHolder>({{"Key", 801}, {"nSkillupID", 1}, {"nNextID", 802}})});
    HolderManager::m_SpecialWeaponHolder.Init({Row<SpecialWeaponHolder>({{"Key", 5}, {"GreenID", 52}})});
    HolderManager::m_WeaponAttrHolder.Init(
        {Row<WeaponAttrHolder>({{"Key", 52}, {"EffectList", std::vector<IntList>{{1, 1}, {2, 2, 1}}}})});
    // Only the first and the last grade have a tech row; the grades between them are left without
    // one.
    HolderManager::m_CollectHolder.Init({Row<CollectHolder>({{"Key", 5}, {"WhiteAttr", 1}, {"RedAttr", 1}})});
    // These rows name no attributes for the hero, so at the end the health on the card is that of
    // the tech alone.
    HolderManager::m_PlayerHolder.Init({Row<PlayerHolder>({{"Key", Hero}, {"SpecialWeaponID", 5}}),
                                        Row<PlayerHolder>({{"Key", Hero + 1}, {"GlobalSkillID", 1}})});
    player.ForverData.AddUnlockHero(Hero + 1);
    const auto otherHero = player.ForverData.GetUnlockHeroData(Hero + 1);
    // The monster is in the collection from the beginning but has no grade yet, so it must add
    // nothing until the last cases set one.
    const auto monster = hero().MakeRecord<CollectData>();
    monster->CollectID = 5;
    hero().AddCollect(monster, true);

    // Each case changes the hero left by the one before, so the order matters. The number is the
    // difference in levels, and -1 means that something was lost.
    const struct {
        const char* what;
        std::function<void()> grow;
        int32_t levels;
    } cases[] = {
        {"a passive skill", [&] { Know(1, 0, 3); }, 3},
        {"an active skill", [&] { Know(2, 1, 3); }, 0},
        {"a talent works at its first level", [&] { Know(3, -1, 9); }, 1},
        {"half a suit", [&] { Wear(30000001, 6, Ruby); }, 0},
        {"a suit without great pieces", [&] { Wear(30000002, 6, Ruby)->ExtraSkill = 11; }, 1},
        {"a great piece, which the suit counts", [&] { Wear(30000003, 7); }, 1},
        {"another one, with a property of its own", [&] { Wear(30000004, 8, Onyx)->ExtraSkill2 = 11; }, 3},
        {"a third equal jewel", [&] { Wear(30000005, 1, Ruby); }, 1},
        {"a step of the god road that is only reached",
         [&] {
             hero().SaveGodRoadData(Road({{1002, false}}));
         },
         0},
        {"learned",
         [&] {
             hero().SaveGodRoadData(Road({{1002, true}}));
         },
         1},
        {"a relic",
         [&] {
             // The road is handed over as a whole, so step 1002 comes along to keep its level. The
             // relic opened by 1003 gives nothing before it is fed.
             hero().SaveGodRoadData(Road({{1002, true}, {1003, true}}));
         },
         0},
        {"fed in two holes", [&] { hero().ReliceRedLevel = 801, hero().ReliceYellowLevel = 801; }, 2},
        {"the weapon's second quality", [&] { hero().WeaponQuality = 2; }, 1},
        {"another hero at level 199", [&] { otherHero->HeroLevel = 199; }, 0},
        {"at level 200", [&] { otherHero->HeroLevel = 200; }, 1},
        {"a lasting bonus", [&] { hero().AddExtraAttr(TECH_ATTR_MAXHP_VALUE, 700); }, 7},
        {"a monster of the collection", [&] { monster->Quality = 1; }, 1},
        {"of a grade that gives nothing", [&] { monster->Quality = 2; }, -1},
        {"of the last grade", [&] { monster->Quality = 7; }, 1},
        {"of none", [&] { monster->Quality = 8; }, -1},
    };
    int32_t levels = 0;
    for (const auto& each : cases) {
        each.grow();
        // The sum is carried along and compared each time, so a source counted twice or lost later
        // shows up at the next step. It ends at 22 levels, or 2200 health.
        levels += each.levels;
        EXPECT_EQ(skills.GetTechAttrDict()[TECH_ATTR_MAXHP_VALUE], 100 * levels) << each.what;
    }
    // Three rubies and one Onyx are worn. Both sets are complete because the same rubies may serve
    // in each of them.
    EXPECT_THAT(skills.JewelList(), ElementsAre(71, 72));
    EXPECT_THAT(skills.JewelSkillUpList(), ElementsAre(1, 3));
    player.UpdateAvatarCard();
    EXPECT_EQ(player.CurrCharacterCard().GetAttr(EnumAttr::ATTR_MAXHP), 100 * levels);
}

// Strength: 10 of its own and 10 of the ring, half as much again by the ring, 15 % by the skill at its third level.
TEST_F(Skills, GearSkillsAndCardsMakeTheNumbers) {
    // Row 1 is what the skill gives by level, 5 % strength each. Row 2 is reached through
    // StrengthPreAdd and gives one health for each point of strength, whatever the level.
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 1}, {"Strength", IntList{2, 500}}}),
                                      Row<TechHolder>({{"Key", 2}, {"Livevaluemax", IntList{1, 100}}})});
    HolderManager::m_SkillUpHolder.Init({Skill(1, Passive, 1, {{"StrengthPreAdd", 2}})});
    // Learned to level 2 only; the third level comes from the ring.
    Know(1, 0, 2);
    const auto ring = Wear(30000001, 5);
    // Shares come in three units here: gear has fractions, so 0.5 is half, tech has hundredths of
    // a percent, and the tarot card below has whole percents.
    for (const auto& [key, value] : std::vector<std::pair<int32_t, double>>{{eEquipAttr::ATTR_STRENGTH, 10},
                                                                            {eEquipAttr::ATTR_STRENGTH_PERCENT, 0.5},
                                                                            {eEquipAttr::ATTR_ATTACK, 40.5},
                                                                            {eEquipAttr::ATTR_SKILLLEVEL, 1}}) {
        const auto attribute = ring->MakeRecord<ItemAttr>();
        attribute->Key = key;
        attribute->Value = value;
        ring->AddItemAttr(attribute, true);
    }
    Turn(eTarotEffectType::Attack, 2, 50);
    player.UpdateAvatarCard();

    // Strength is 20 * (1 + 0.5 + 0.15) = 33. Attack is 78.5 * 1.5 = 117.75, cut to 117. In health
    // the last 33 is the tech that grows with strength. Agility, intelligence and defence have no
    // bonus and show that nothing spills over to them.
    const std::pair<int32_t, double> expected[] = {
        {EnumAttr::ATTR_STRENGTH, 33},
        {EnumAttr::ATTR_AGILITY, 8},
        {EnumAttr::ATTR_INTELLIGENCE, 6},
        {EnumAttr::ATTR_ATTACK, 117}, // 33 + 5 + 40.5, and half as much again
        {EnumAttr::ATTR_MAXHP, 4 * 33 + 100 + 33},
        {EnumAttr::ATTR_DEFENSE, 3},
        {EnumAttr::ATTR_TOTAL_SKILL_LEVEL, 1},
    };
    for (const auto& [attribute, value] : expected) {
        EXPECT_EQ(player.CurrCharacterCard().GetAttr(attribute), value) << "attribute " << attribute;
    }
}
