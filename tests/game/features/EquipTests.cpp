/*
 * Makes pieces of equipment, puts them on and off, and checks what they give to the hero. The
 * first half works on chance: attributes, quality and special properties are drawn by ItemManager
 * from the rows of the fixture, with a fixed seed. The second half gives out pieces without
 * attributes through Give and Wear, so that each effect can be counted exactly. Wearing moves a
 * record from the bag to a place, and attributes, extra levels and skills have to follow in both
 * directions.
 */
#include "FeaturesTest.hpp"
#include "engine/base/Random.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"

#include <set>

using namespace game;
using namespace eEquipAttr;
using testing::AllOf;
using testing::ElementsAre;
using testing::Ge;
using testing::Le;

namespace {

constexpr int32_t Hat = 30200001;
constexpr int32_t Boot = 30300001;
constexpr int32_t Ring = 30400001;
constexpr int32_t GreatRing = 30400002;
constexpr int32_t Chain = 30500001;
constexpr int32_t Shard = 30600001;
constexpr int32_t Oddity = 30700001;

class Equip : public FeaturesTest {
protected:
    using Item = ItemManager::Item;

    Equip() {
        // The same seed gives the same draws in each run. A draw added or removed shifts those
        // after it, which matters for the tests that count.
        engine::Random::Seed(7);
        HolderManager::m_EquipHolder.Init(
            {Piece(Hat, eEquipType::Head, 1, {{"AttrType", 1}, {"IsGrowUp", 1}, {"MaxLevel", 30}}),
             Piece(Boot, eEquipType::Foot, 5, {{"AttrType", 3}}),
             Piece(Ring, eEquipType::Ring, 1, {{"AttrType", 2}, {"EquipSpecialID", IntList{11, 14}}}),
             Piece(GreatRing, eEquipType::Ring, 20, {{"EquipSpecialID2", IntList{12}}}),
             Piece(Chain, eEquipType::Necklace, 1, {{"DropType", 1}}),
             Piece(Shard, eEquipType::Hallows, 50, {{"AttrType", 4}, {"ExtraSkillList", IntList{77}}}),
             Piece(Oddity, 9, 1, {})});
    }
    static FileStreamElement Piece(int32_t id, int32_t type, int32_t level,
                                   std::vector<std::pair<std::string, Cell>> columns) {
        columns.insert(columns.end(), {{"Key", id}, {"EquipType", type}, {"UseLevel", level}});
        // The caller's own DropType wins; the others get 5. Only the chain brings one, which later
        // keeps it out of the shop.
        if (std::ranges::find(columns, "DropType", &std::pair<std::string, Cell>::first) == columns.end()) {
            columns.emplace_back("DropType", 5);
        }
        return Row<EquipHolder>(columns);
    }
    static FileStreamElement Special(int32_t id, int32_t type, const IntList& args) {
        return Row<EquipSpecialHolder>({{"Key", id}, {"SpecialType", type}, {"SpecialArgs", args}});
    }

    // A piece without attributes, in the bag.
    Item Give(int32_t id, int32_t special = 0) {
        // The record is filled by hand instead of by CreateEquip, so nothing is left to chance: no
        // attributes, and quality stays as it is until a test sets it.
        const Item item = hero().MakeRecord<ItemData>();
        item->ItemID = id;
        item->Num = 1;
        item->ExtraSkill = special;
        items.AddEquip(item);
        return item;
    }
    // The hero must already have the level for the piece, or the check inside fails.
    Item Wear(int32_t id, int32_t pos, int32_t special = 0) {
        const Item item = Give(id, special);
        EXPECT_TRUE(items.DoEquip(item, pos)) << id;
        return item;
    }

    ItemManager& items = ItemManager::GetInst();
};

} // namespace

TEST_F(Equip, WhatIsBetterInTheBagIsPointedOut) {
    hero().Level = 10;
    EXPECT_FALSE(items.HasBetter());
    // The great ring needs level 20 and the hero has 10, so it is no advice yet, although the
    // places are empty.
    Give(GreatRing); // for later
    EXPECT_FALSE(items.HasBetter());
    const Item ring = Give(Ring);
    EXPECT_EQ(items.GetBetter(eEquipPos::Ring2), ring) << "nothing is worn there";
    EXPECT_FALSE(items.GetBetter(eEquipPos::Head));
    items.DoEquip(ring, eEquipPos::Ring1);
    // With both ring places filled by equal rings, a third one of the same kind has to be truly
    // better to be named.
    Wear(Ring, eEquipPos::Ring2);
    const Item equal = Give(Ring);
    EXPECT_FALSE(items.HasBetter()) << "it is as good";
    // The quality alone lifts it above the worn rings.
    equal->Quality = 3;
    EXPECT_EQ(items.GetBetter(eEquipPos::Ring1), equal);
    EXPECT_TRUE(items.HasBetter());
}

// --- making it ---

TEST_F(Equip, AttributesAreWorthMoreWithLevelAndQuality) {
    // These are the numbers before quality counts. A key without a rule, such as ATTR_MAX, yields
    // 0.
    const struct {
        int32_t attribute, level;
        double base;
    } bases[] = {{ATTR_MAXHP, 30, 250},
                 {ATTR_MPRECOVER, 1, 0},
                 {ATTR_MPRECOVER, 36, 2},
                 {ATTR_LUCK, 17, 17},
                 {ATTR_STRENGTH, 10, 7},
                 {ATTR_SPEED, 1000, 0.03},
                 {ATTR_SHOUREN_REDUCE, 99, 0.01},
                 {ATTR_GETEXP, 99, 0.05},
                 {ATTR_SKILLLEVEL, 500, 2},
                 {ATTR_SKILLLEVEL, 2000, 3},
                 {ATTR_INTELLIGENCE_PERCENT, 1000, 0.045},
                 {ATTR_MAX, 10, 0}};
    for (const auto& each : bases) {
        EXPECT_NEAR(items.GetAttrRange(1, each.attribute, each.level, false).base, each.base, 1e-6) << each.attribute;
    }
    // Quality 0 counts like 1, and what is above 8 counts like 8.
    const struct {
        uint8_t quality;
        float min, max;
    } factors[] = {{0, 0.5f, 0.7f}, {1, 0.5f, 0.7f}, {5, 1.3f, 1.7f}, {7, 3, 5}, {8, 2, 8}, {99, 2, 8}};
    for (const auto& each : factors) {
        const auto range = items.GetAttrRange(each.quality, ATTR_LUCK, 1, false);
        EXPECT_EQ(range.min, each.min) << int{each.quality};
        EXPECT_EQ(range.max, each.max) << int{each.quality};
        // When the best is asked for, the range shrinks to its upper end.
        EXPECT_EQ(items.GetAttrRange(each.quality, ATTR_LUCK, 1, true).min, each.max);
    }

    ItemAttr attr;
    items.GetSpecifiedAttr(attr, 30, 5, ATTR_MAXHP, false);
    // The base of 250 times 1.3 and 1.7 gives 325 and 425. The little extra leaves room for
    // rounding.
    EXPECT_THAT(attr.Value(), AllOf(Ge(325), Le(425.001)));
    items.GetSpecifiedAttr(attr, 30, 5, ATTR_MAXHP, true);
    EXPECT_FLOAT_EQ(static_cast<float>(attr.Value()), 425);
    items.GetSpecifiedAttr(attr, 1, 1, ATTR_MPRECOVER, false); // never nothing
    EXPECT_EQ(attr.Value(), 1);
    // The base is 0 here, so both ends of the range would be 0; Value raises them to 1, just as
    // the attribute itself.
    const auto little = items.GetAttrRange(1, ATTR_MPRECOVER, 1, false); // and nobody is told that it could be
    EXPECT_EQ(little.Value(little.min), 1);
    EXPECT_EQ(little.Value(little.max), 1);

    HolderManager::m_FuwenHolder.Init(
        {Row<FuwenHolder>({{"Key", 1}, {"EffectType", eFuwenType::EquipAttrAdd}, {"EffectArg", 2500}})});
    // The rune counts in the ranges from here on, so it comes after the checks of the plain
    // numbers.
    hero().AddActiveFuwen(1);
    EXPECT_EQ(items.GetAttrRange(1, ATTR_ATTACK, 25, false).base, 125);
}

TEST_F(Equip, QualityAndTypeDecideWhichAttributesAPieceHas) {
    // The great ring has no main attribute, so the count is that of the drawn ones. Quality 5
    // draws 3 or 4, and 5 when the most is forced.
    const struct {
        uint8_t quality;
        int32_t fewest, most, forced;
    } numbers[] = {{0, 0, 0, 0}, {1, 1, 1, 1}, {2, 2, 2, 2}, {3, 2, 2, 2}, {4, 3, 3, 3},
                   {5, 3, 4, 5}, {6, 4, 5, 6}, {7, 6, 6, 6}, {8, 3, 7, 8}, {20, 3, 7, 8}};
    for (const auto& each : numbers) {
        // The set is sorted, so its first and last entries are the fewest and the most that 40
        // draws brought.
        std::set<int32_t> counts;
        for (int i = 0; i < 40; ++i) {
            counts.insert(items.CreateEquip(each.quality, GreatRing, 1)->ItemAttrCount());
        }
        EXPECT_EQ(*counts.begin(), each.fewest) << int{each.quality};
        EXPECT_EQ(*counts.rbegin(), each.most) << int{each.quality};
        const Item forced = items.CreateEquip(each.quality, GreatRing, 1, {.forceMax = true});
        EXPECT_EQ(forced->ItemAttrCount(), each.forced) << int{each.quality};
        // A quality above 8 is not refused but lowered to 8.
        EXPECT_EQ(forced->Quality(), std::min<int>(each.quality, 8));
    }

    const struct {
        int32_t equipID, first, last;
        int32_t skipped; // the main attribute comes first
    } kinds[] = {{Hat, 1, 13, 1}, {Boot, 1, 23, 1}, {Ring, 1, 40, 1}, {Chain, 24, 40, 0}, {Shard, 41, 52, 0}};
    for (const auto& each : kinds) {
        std::set<int32_t> seen;
        // 200 pieces with six drawn attributes each are enough for the lowest and the highest key
        // of a kind to turn up.
        for (int i = 0; i < 200; ++i) {
            const Item item = items.CreateEquip(7, each.equipID, 1);
            // Keys 14 to 23 and 31 to 40 are the ones against races. A piece may carry one of them
            // at most, whichever group it comes from.
            int32_t againstRaces = 0;
            for (int32_t a = each.skipped; a < item->ItemAttrCount(); ++a) {
                const int32_t key = item->GetItemAttr(a)->Key();
                seen.insert(key);
                againstRaces += (key >= 14 && key <= 23) || (key >= 31 && key <= 40);
            }
            EXPECT_LE(againstRaces, 1);
        }
        EXPECT_EQ(*seen.begin(), each.first) << each.equipID;
        // Speed can only come after one against a race, which hats never have.
        EXPECT_EQ(*seen.rbegin(), each.equipID == Hat ? 12 : each.last) << each.equipID;
    }
}

TEST_F(Equip, PiecesAreMadeAsTheirRowsSay) {
    HolderManager::m_EquipSpecialHolder.Init({Special(11, 1, {1}), Special(12, 9, {1})});
    // The level of 40 lies above the hat's limit of 30. The hat grows with the hero and stops at
    // 30, while boots and rings keep the level of their row.
    hero().Level = 40;
    // Ring and shard get a special property from quality 6 on and none at 5. The great ring's
    // second one does not depend on quality. Type 9 has no rules, so the oddity stays at level 0.
    const struct {
        int32_t equipID;
        uint8_t quality;
        int32_t level, mainAttribute;
        bool hasSpecial;
        int32_t special2;
    } cases[] = {{Hat, 1, 30, ATTR_DEFENSE, false, 0}, {Boot, 1, 5, ATTR_SPEED, false, 0},
                 {Ring, 5, 1, ATTR_ATTACK, false, 0},  {Ring, 6, 1, ATTR_ATTACK, true, 0},
                 {GreatRing, 0, 20, 0, false, 12},     {Shard, 5, 1000, 0, false, 0},
                 {Shard, 6, 1000, 0, true, 0},         {Oddity, 0, 0, 0, false, 0}};
    for (const auto& each : cases) {
        const Item item = items.MapDropEquip(each.equipID, each.quality);
        EXPECT_EQ(item->EquipLevel(), each.level) << each.equipID;
        EXPECT_EQ(item->ExtraSkill() != 0, each.hasSpecial) << each.equipID;
        EXPECT_EQ(item->ExtraSkill2(), each.special2) << each.equipID;
        // A 0 in the table means that the piece has no main attribute to compare.
        if (each.mainAttribute != 0) {
            EXPECT_EQ(item->GetItemAttr(0)->Key(), each.mainAttribute) << each.equipID;
        }
        EXPECT_TRUE(item->IsNew);
    }
    // The shard takes its special from the skills in its row, where 77 is the only one.
    EXPECT_EQ(items.MapDropEquip(Shard, 6)->ExtraSkill(), 77);

    const Item wished = items.CreateSpecifiedEquip(Ring, 8, 1, 99, {ATTR_LUCK, ATTR_LUCK, ATTR_SPEED});
    EXPECT_EQ(wished->ExtraSkill(), 99);
    std::vector<int32_t> keys;
    for (int32_t i = 0; i < wished->ItemAttrCount(); ++i) {
        keys.push_back(wished->GetItemAttr(i)->Key());
    }
    // The main attribute stands first, then the wished ones in their order, the same one twice if
    // asked. Keys of 0 fill up the rest: one main attribute and the 8 places of quality 8 make
    // nine.
    EXPECT_THAT(keys, ElementsAre(ATTR_ATTACK, ATTR_LUCK, ATTR_LUCK, ATTR_SPEED, 0, 0, 0, 0, 0));
    // Wished attributes get the best value: a base of 15 times the upper factor of quality 8.
    EXPECT_EQ(wished->GetItemAttr(1)->Value(), 15 * 8);

    // A number without a row still yields a record, so callers get no empty pointer, but it has
    // neither quality nor attributes.
    const Item unknown = items.CreateEquip(5, 39999999, 1);
    EXPECT_EQ(unknown->ItemID(), 39999999);
    EXPECT_EQ(unknown->Quality(), 0);
    EXPECT_EQ(unknown->ItemAttrCount(), 0);

    items.AddEquip(wished);
    // The attributes are records of their own below the item and must come back with it, the empty
    // ones included.
    Reload();
    EXPECT_EQ(items.FindItem(Ring)->ItemAttrCount(), 9);
    EXPECT_EQ(items.FindItem(Ring)->GetItemAttr(1)->Value(), 15 * 8);
}

TEST_F(Equip, AHeroFindsTheBestPieceItCanWear) {
    using namespace eDropBattleType;
    // At 19 only the small ring can be worn, at 20 the great one is better. The number 0 means
    // that nothing suits: boots need level 5, and the chain is not sold in the shop. The shard is
    // found at level 1 although its row asks for 50.
    const struct {
        int32_t type, level;
        eDropBattleType::Value battle;
        int32_t equipID;
    } cases[] = {{eEquipType::Ring, 19, Shop, Ring},
                 {eEquipType::Ring, 20, Shop, GreatRing},
                 {eEquipType::Foot, 4, NormalBattle, 0},
                 {eEquipType::Foot, 5, NormalBattle, Boot},
                 {eEquipType::Necklace, 9, NormalBattle, Chain},
                 {eEquipType::Necklace, 9, Shop, 0},
                 {eEquipType::Hallows, 1, Shop, Shard},
                 {eEquipType::Hallows, 1, PhypleBattle, 0}};
    for (const auto& each : cases) {
        EXPECT_EQ(items.CreateEquip(each.type, 3, each.level, each.battle)->ItemID(), each.equipID)
            << each.type << " at level " << each.level;
    }
}

TEST_F(Equip, LuckMakesQuality) {
    // The more luck, the fewer draws there are, and the best come first.
    const std::pair<int32_t, int32_t> cases[] = {{2'000'000'000, 6}, {500 * 9999 / 6, 6}, {-2'000'000'000, 1}};
    for (const auto& [luck, quality] : cases) {
        int32_t sum = 0;
        for (int i = 0; i < 20; ++i) {
            sum += items.CreateEquipExtra(20, luck, 0, eDropBattleType::NormalBattle)->Quality();
        }
        // The sum over 20 pieces is compared, so this holds the average to the given quality and
        // not each single piece.
        EXPECT_GE(sum, 20 * quality) << luck;
    }
    // The 9 asked for here ends at the highest quality, 8.
    EXPECT_EQ(items.CreateEquipExtra(20, 2'000'000'000, 9, eDropBattleType::NormalBattle)->Quality(), 8);
    EXPECT_EQ(items.CreateDestinyEquip(20)->Quality(), 8);

    std::map<int32_t, int32_t> found;
    for (int i = 0; i < 2000; ++i) {
        ++found[items.CreateEquipExtra(20, 0, 0, eDropBattleType::NormalBattle)->Quality()];
    }
    // Without luck the shares are about 80, 5, 10, 4 and 1 percent of 2000. The tolerances are
    // near four standard deviations: for 200 this is the root of 2000 * 0.1 * 0.9, about 13.4,
    // times 4.
    EXPECT_NEAR(found[1], 1600, 80);
    EXPECT_NEAR(found[2], 100, 40);
    EXPECT_NEAR(found[3], 200, 55);
    EXPECT_NEAR(found[4], 80, 35);
    EXPECT_NEAR(found[5], 19, 17);
}

// --- wearing it ---

TEST_F(Equip, EveryPieceHasItsPlace) {
    // The rows of the fixture set no name, so of the name in the last text only the colour marks
    // remain.
    SetTexts({{Texts::NeedsLevel, "level %s"}, {Texts::DoesNotFitThere, "not there"}, {Texts::Equipped, "%s on"}});
    hero().Level = 10;
    // Hat, boot, rings and chain have fixed places and a ring has two. The great ring and the
    // shard fail on the hero's level of 10. For the oddity's unknown type even place 42 is
    // accepted.
    const struct {
        int32_t equipID, pos;
        const char* told;
    } cases[] = {{Hat, 1, "[FFFFFF][-] on"},    {Hat, 2, "not there"},        {Boot, 5, "[FFFFFF][-] on"},
                 {Ring, 3, "[FFFFFF][-] on"},   {Ring, 4, "[FFFFFF][-] on"},  {Ring, 5, "not there"},
                 {GreatRing, 3, "level 20"},    {Chain, 2, "[FFFFFF][-] on"}, {Shard, 6, "level 50"},
                 {Oddity, 42, "[FFFFFF][-] on"}};
    for (const auto& each : cases) {
        const Item item = Give(each.equipID);
        items.DoEquip(item, each.pos);
        EXPECT_THAT(Told(), ElementsAre(engine::Concat("Tip: ", each.told))) << each.equipID << " at " << each.pos;
        // The text tells whether the case was meant to succeed, so message and outcome are checked
        // against each other.
        EXPECT_EQ(items.GetEquip(each.pos) == item, std::string(each.told).ends_with(" on"));
    }
    // Worn are hat, boot, two rings, chain and oddity. The second hat, the third ring, the great
    // ring and the shard stay in the bag.
    EXPECT_EQ(hero().EquipData().size(), 6);
    EXPECT_EQ(hero().ItemData().size(), 4);
    EXPECT_FALSE(items.DoEquip({}, 1));
    // A worn piece cannot move directly to another place; it would otherwise be counted in both.
    EXPECT_FALSE(items.DoEquip(items.GetEquip(3), 4)) << "it is worn already";
    EXPECT_EQ(hero().EquipData().size(), 6);
}

TEST_F(Equip, OldAndNewPieceChangePlaces) {
    // A ring whose only attribute is health, so each piece shows up in the hero's health with its
    // own number.
    const auto with = [&](double health) {
        const Item ring = Give(Ring);
        const auto attr = ring->MakeRecord<ItemAttr>();
        attr->Key = ATTR_MAXHP;
        attr->Value = health;
        ring->AddItemAttr(attr, true);
        return ring;
    };
    const auto health = [&] { return player.CurrCharacterCard().GetAttr(EnumAttr::ATTR_MAXHP); };
    // Taken before anything is worn; the later sums are measured against it.
    const double bare = health();
    const Item old = with(100);
    const Item better = with(250);
    items.DoEquip(old, eEquipPos::Ring2);
    items.DoEquip(with(50), eEquipPos::Ring1);
    EXPECT_EQ(health(), bare + 150);
    items.DoEquip(better, eEquipPos::Ring2);
    // The 250 replace the 100 and the other ring keeps its 50. If the old piece went on counting,
    // this would be 400.
    EXPECT_EQ(health(), bare + 300);
    EXPECT_EQ(old->Pos(), 0);
    Reload();
    EXPECT_EQ(health(), bare + 300);
    ASSERT_EQ(hero().ItemData().size(), 1);
    // After the reload the records are new objects, so the prefix under which a piece is saved
    // tells that it is the same.
    EXPECT_EQ(hero().ItemData()[0]->gameDataStr, old->gameDataStr);

    EXPECT_TRUE(items.UnEquip(items.GetEquip(eEquipPos::Ring2)));
    // The ring just taken off lies second in the bag. Taking it off again must fail, or its health
    // would be subtracted twice.
    EXPECT_FALSE(items.UnEquip(hero().ItemData()[1]));
    EXPECT_EQ(health(), bare + 50);
    EXPECT_EQ(hero().ItemData().size(), 2);
}

TEST_F(Equip, SpecialPropertiesAndSuitsWork) {
    hero().Level = 50;
    // The two drop properties are worn together, and the larger counts instead of their sum: 8,
    // not 13.
    HolderManager::m_EquipSpecialHolder.Init(
        {Special(11, eEquipSpecialType::SkillLevel, {2}), Special(12, eEquipSpecialType::ExtraSkillUp, {501}),
         Special(13, eEquipSpecialType::DropNum, {5}), Special(14, eEquipSpecialType::DropNum, {8}),
         Special(15, eEquipSpecialType::SkillLevel, {3})});
    // Three of the four pieces complete the suit, so it works without the boots.
    HolderManager::m_SuitHolder.Init({Row<SuitHolder>({{"Key", 1},
                                                       {"NeedNum", 3},
                                                       {"EquipList", IntList{Hat, Boot, Chain, Ring}},
                                                       {"SuitSpecialList", IntList{15}}})});
    Wear(Hat, 1, 13);
    Wear(Ring, 3, 14);
    Wear(GreatRing, 4, 11);
    Wear(Shard, 6, 11); // its own is a skill of the shard
    // Hat and ring carry drop properties and the great ring gives the 2. Counting the shard's 11
    // as a property as well would make it 4.
    EXPECT_EQ(items.EquipSpecialAddLevel(), 2);
    EXPECT_EQ(items.EquipSpecialAddDrop(), 8);
    // Skill 501 comes from property 12, which the row of the great ring names as its second.
    EXPECT_THAT(items.EquipSpecialSkillList(), ElementsAre(501));
    // The chain is the third piece of the suit after hat and ring, and adds its property 15: 2 + 3
    // = 5.
    Wear(Chain, 2);
    EXPECT_EQ(items.EquipSpecialAddLevel(), 5);
    EXPECT_EQ(player.GetExtraLevel(1), 6);
    // Without the hat two pieces are left, so the suit's 3 levels go again.
    items.UnEquip(items.GetEquip(eEquipPos::Head));
    EXPECT_EQ(items.EquipSpecialAddLevel(), 2);
}

TEST_F(Equip, APieceTurnsOneSkillIntoAnother) {
    HolderManager::m_EquipSpecialHolder.Init({Special(11, eEquipSpecialType::SkillReplace, {501, 502})});
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 501}, {"SkillName", 1}, {"SkillMostLevel", 5}}),
                                         Row<SkillUpHolder>({{"Key", 502}, {"SkillName", 2}, {"SkillMostLevel", 5}})});
    // The skill has to be known before the ring comes on, as the ring changes what is already
    // learned.
    SkillManager::GetInst().LearnSkill(501);
    const auto known = [&] { return hero().SkillData()[0]->SkillUpID(); };
    const Item one = Wear(Ring, 3, 11);
    EXPECT_EQ(known(), 502);
    // Both rings carry the same property, so the skill may turn back only when the last of them is
    // off.
    const Item other = Wear(Ring, 4, 11);
    items.UnEquip(one);
    EXPECT_EQ(known(), 502) << "the other ring still does it";
    EXPECT_FALSE(SkillManager::GetInst().LearnSkill(501)) << "it would be the one that the hero has";
    // One step puts this ring on and takes the other off. The skill must come out of the exchange
    // still replaced.
    items.DoEquip(one, 4);
    EXPECT_EQ(known(), 502);
    items.UnEquip(one);
    EXPECT_EQ(known(), 501);

    // In a battle the hero itself has to hear of it.
    SetCurrentState(eGameState::Battle);
    std::vector<std::string> heard;
    // The three callbacks write into one list, so their order is seen too.
    featuresPort.Avatar = {[&] { heard.push_back("equipment"); },
                           [&](int32_t id) { heard.push_back(engine::Concat("without ", id)); },
                           [&](int32_t id, int32_t level) { heard.push_back(engine::Concat(id, " at ", level)); }};
    items.DoEquip(one, 4);
    // The old skill leaves before the new one comes, and the equipment is announced last.
    EXPECT_THAT(heard, ElementsAre("without 501", "502 at 1", "equipment"));
}
