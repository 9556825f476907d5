/*
 * Checks what using an item from the bag does: whether it is accepted, how many are spent, which
 * messages are told and which value of the hero or player changes. A shared fixture fills small
 * tables, ties the avatar and battle callbacks to its own fields and offers Make, which defines
 * the item under test and puts three in the bag. The tests then pass it to UseItem and look at the
 * result, the messages and the changed state. Hero, bag and tables live on from step to step, so
 * the order of steps inside a test matters.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/items/ItemManager.hpp"
#include "game/features/skills/SkillManager.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScriptTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageEnums.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"

using namespace game;
using namespace eItemUseType;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Make gives this one id a new meaning each time, so two different items under test cannot lie in
// the bag side by side.
constexpr int32_t Used = 48000099;
constexpr int32_t Herb = 48000010;
constexpr int32_t Ring = 30400001;
constexpr int32_t Shard = 30600001;
constexpr auto Home = eGameState::Home;
constexpr auto Battle = eGameState::Battle;

// Of a hero of level 20 in a battle with 600 of 1000 health.
class ItemUse : public FeaturesTest {
protected:
    ItemUse() {
        // A tip is put together from several of these texts: "used %s: " with the item's name,
        // then "health" and the amount give "used It: health+500". The entries 1 and 2 are the
        // names that the table rows point to.
        SetTexts({{Texts::NameAndColon, "used %s: "},
                  {Texts::Hp, "health"},
                  {Texts::Mp, "mana"},
                  {Texts::SaveItForBattle, "only in battle"},
                  {Texts::NoPotionsInTheTower, "not in the tower"},
                  {Texts::NotInBattle, "not in battle"},
                  {Texts::NotWhileDown, "dead"},
                  {Texts::BagIsFull, "bag is full"},
                  {Texts::Strength, "strength"},
                  {Texts::Agility, "agility"},
                  {Texts::Intelligence, "intelligence"},
                  {Texts::MaxHp, "max health"},
                  {Texts::Luck, "luck"},
                  {Texts::Plus, " +"},
                  {Texts::LuckyFruitIsSweet, "a fruit: "},
                  {Texts::BooksTeachNoMore, "all read"},
                  {Texts::LevelCap, "levels"},
                  {Texts::ItemDropRate, "drops"},
                  {Texts::SkillLevelCap, "skill levels"},
                  {Texts::ExtraLevelsAtCap, "high enough"},
                  {Texts::ExtraSkillLevelsAtCap, "skilled enough"},
                  {Texts::AtLevelCap, "grown up"},
                  {Texts::SkillForgotten, "forgotten"},
                  {Texts::NoSkillToForget, "nothing to forget"},
                  {Texts::SkillLearned, "learned"},
                  {Texts::NoMoreLuckyFruit, "lucky enough"},
                  {Texts::BurstIntoLight, "called %s"},
                  {Texts::NoRoomForMercenary, "no place for more"},
                  {Texts::CompanionJoined, "%s comes along"},
                  {Texts::CampPriceIsBack, "new faces"},
                  {Texts::CampPriceIsAtStart, "cheap already"},
                  {Texts::NotNeededNow, "not needed"},
                  {Texts::LevelTooLow, "too young"},
                  {Texts::NotThatMany, "too few"},
                  {Texts::AskToFollowMap, "enter %s?"},
                  {1, "It"},
                  {2, "Ada"}});
        hero().Level = 20;
        // The callbacks work on the fixture's own fields, so a test can change health or the
        // battle type midway and the next use sees it.
        featuresPort.Avatar.GetHp = [this] { return hp; };
        featuresPort.Avatar.GetMaxHp = [] { return 1000; };
        // An uneven maximum shows the rounding: 30% of 333 is 99.9, cut to 99 for each potion, so
        // two give 198 and not 199.
        featuresPort.Avatar.GetMaxMp = [] { return 333; };
        // There is no upper limit here, so two potions of 250 lift 600 to 1100 although the
        // maximum is 1000.
        featuresPort.Avatar.AddHp = [this](int64_t more) { hp += more; };
        featuresPort.Avatar.AddMp = [this](int32_t more) { mp += more; };
        featuresPort.BattleScene.BattleType = [this] { return battleType; };
        // Requests are only noted. Two scrolls of "11$12" used at once leave two entries and not
        // four, since a use asks for its scripts once.
        featuresPort.Avatar.RequestScript = [this](int32_t id) { scripts.push_back(id); };

        HolderManager::m_EquipHolder.Init({Piece(Ring, eEquipType::Ring), Piece(Shard, eEquipType::Hallows)});
        // With one level as the most, a second book for this skill finds nothing to raise.
        HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 501}, {"SkillMostLevel", 1}})});
        HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 40001}, {"Name", 2}})});
        // An entry has an item id, its odds and a last number, which is the amount for herbs and
        // the quality for a ring. The one with odds of -1 is not drawn, so the drop is three herbs
        // and one ring of quality 4.
        HolderManager::m_DropItemHolder.Init({Row<DropItemHolder>(
            {{"Key", 5001},
             {"ProtectDrop", std::vector<IntList>{{Herb, 1'000'000, 3}, {Herb, -1, 9}, {Ring, 1'000'000, 4}}}})});
        // The odds add up along the rows: a draw below 4000 picks the first event, which brings no
        // gold, and one from 4000 to 5999 the second. Equal bounds of 70 and 70 fix the amount.
        HolderManager::m_RandomEventHolder.Init(
            {Row<RandomEventHolder>({{"Key", 1}, {"odds", 4000}}),
             Row<RandomEventHolder>({{"Key", 2},
                                     {"odds", 2000},
                                     {"EventType", eRandomEventType::GetGold},
                                     {"EventArgs", std::vector<IntList>{{70, 70}}}})});
        HolderManager::m_ChallengeHolder.Init({Row<ChallengeHolder>({{"Key", 6001}, {"MapID", 77}})});
    }
    static FileStreamElement Piece(int32_t id, int32_t type) {
        return Row<EquipHolder>({{"Key", id}, {"EquipType", type}, {"DropType", 7}, {"UseLevel", 5}});
    }

    // Three of a new item, in the bag.
    engine::Ref<ItemData> Make(int32_t script, const std::string& arg, int32_t level = 1, int32_t sort = 0) {
        HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", Used},
                                                           {"Name", 1},
                                                           {"Level", level},
                                                           {"Sort", sort},
                                                           {"MaxPileNum", 9},
                                                           {"ScriptID", script},
                                                           {"ScriptArg", arg}}),
                                          Row<ItemHolder>({{"Key", Herb}, {"MaxPileNum", 999}})});
        // Three are added to whatever is left of this id, so a test that counts from three has to
        // remove the old pile before it makes the next.
        return items.AddItem(Used, 3);
    }
    int32_t Count(int32_t itemID) const { return items.GetItemNum(itemID); }

    ItemManager& items = ItemManager::GetInst();
    int64_t hp = 600;
    int32_t mp = 0;
    int32_t battleType = eBattleType::Protect;
    std::vector<int32_t> scripts;
};

} // namespace

// The cases run on one hero and build on each other: herbs go from 3 to 13 to 14, extra levels
// from 60 to 100, and luck from 4999 to 5499. Moving a case, or putting one in between, can change
// what the later ones have to expect.
TEST_F(ItemUse, EveryScriptDoesItsPart) {
    // The attribute is captured by value because the parameter is gone by the time the returned
    // function is called.
    const auto extra = [&](int32_t attribute) { return [&, attribute] { return hero().GetExtraAttr(attribute); }; };
    const struct {
        // Some scripts count per item and others act once per use. Two of LevelUp "3" raise level
        // 20 to 26 and two of GetAllItem give the whole list twice, while two of DropItem "5001"
        // bring one drop and two of RandomAttr "0~40" add 40.
        int32_t script;
        // Groups are parted by $ and their fields by ~, so "48000010~1~5$30400001~4~1" is five
        // herbs and one ring of quality 4. A missing field does not stop the use: "30" without an
        // amount spends the items but leaves the attribute at 7, and "40001" without odds brings
        // no second mercenary.
        std::string arg;
        eGameState state;
        // Items can be spent without any effect, as with script 7 or with drop 5002, which has no
        // row. Script None is refused and spends nothing.
        int32_t used; // of two
        // The amount told is the one on the item, not the one gained. The second MaxLevel tells
        // +60 though the extra levels only go from 60 to 100, and MaxSkillLevel tells +80 but ends
        // at 50. Once such a cap is reached, the next use is refused.
        std::vector<std::string> told;
        // Left empty where no value is looked at. Those for scripts erase what they count, so they
        // may be called only once and leave nothing behind for the next case.
        std::function<int64_t()> measured;
        // The state after the case, not the gain. Luck is compared with its limit before the use
        // and is not cut afterwards: at 4999 the fruit still gives its full 500, and at 5499 it is
        // refused. For attribute books it is the number read, 2, while the tip tells a gain of 4.
        int64_t value;
    } cases[] = {
        {AddHP, "2500", Battle, 2, {"Tip: used It: health+500"}, [&] { return hp; }, 1100},
        {AddHP, "2500", Home, 0, {"Tip: only in battle"}, {}, 0},
        {AddPower, "3000", Battle, 2, {"Tip: used It: mana+198"}, [&] { return mp; }, 198},
        {AddExp, "500", Home, 2, {"Award: 1000 of 41900104, quality 0"}, [&] { return hero().Exp(); }, 1000},
        {DropItem,
         "5001",
         Home,
         2,
         {"Award: 3 of 48000010, quality 0", "Award: 1 of 30400001, quality 4"},
         [&] { return Count(Herb); },
         3},
        {DropItem, "5002", Home, 2, {}, {}, 0},
        {AddStrength, "2", Home, 2, {"Tip: used It: strength+4"}, [&] { return hero().StrengthBookNum(); }, 2},
        {AddAgility, "2", Home, 2, {"Tip: used It: agility+4"}, [&] { return hero().AgilityBookNum(); }, 2},
        {AddIntelligence,
         "2",
         Home,
         2,
         {"Tip: used It: intelligence+4"},
         [&] { return hero().IntelligenceBookNum(); },
         2},
        {ForgetSkill, "2", Home, 0, {"Tip: nothing to forget"}, {}, 0},
        {MaxLevel, "30", Home, 2, {"Tip: used It: levels+60"}, [&] { return hero().ExtraLevel(); }, 60},
        {MaxLevel, "30", Home, 2, {"Tip: used It: levels+60"}, [&] { return hero().ExtraLevel(); }, 100},
        {MaxLevel, "30", Home, 0, {"Tip: high enough"}, {}, 0},
        {MaxSkillLevel, "40", Home, 2, {"Tip: used It: skill levels+80"}, [&] { return hero().ExtraSkillLevel(); }, 50},
        {MaxSkillLevel, "40", Home, 0, {"Tip: skilled enough"}, {}, 0},
        {CallScriptBattleAll,
         "11$12",
         Battle,
         2,
         {},
         [&] { return std::erase(scripts, 11) + std::erase(scripts, 12); },
         2},
        {CallAllScript, "13", Battle, 2, {}, [&] { return std::erase(scripts, 13); }, 1},
        {CallScriptBattleRandom,
         "14$14",
         Battle,
         2,
         {"Message: called [FFFFFF]It[-]"},
         [&] { return std::erase(scripts, 14); },
         1},
        {LearnSkill, "501", Battle, 0, {"Tip: not in battle"}, {}, 0},
        {GetAllItem,
         "48000010~1~5$30400001~4~1",
         Home,
         2,
         {"Award: 5 of 48000010, quality 0", "Award: 1 of 30400001, quality 4", "Award: 5 of 48000010, quality 0",
          "Award: 1 of 30400001, quality 4"},
         [&] { return Count(Herb); },
         13},
        {RandomAttr, "28~4999", Home, 2, {"Tip: a fruit: luck +4999"}, extra(eTechAttr::TECH_ATTR_LUCK_VALUE), 4999},
        {RandomAttr, "28~500", Home, 2, {"Tip: a fruit: luck +500"}, extra(eTechAttr::TECH_ATTR_LUCK_VALUE), 5499},
        {RandomAttr, "28~500", Home, 0, {"Tip: lucky enough"}, {}, 0},
        {RandomAttr, "0~40", Home, 2, {"Tip: max health +40"}, extra(eTechAttr::TECH_ATTR_MAXHP_VALUE), 40},
        {RandomAttr, "30~7", Home, 2, {}, extra(30), 7},
        {RandomAttr, "30", Home, 2, {}, extra(30), 7},
        {RamdomInItemDict, "48000010", Home, 2, {"Award: 1 of 48000010, quality 0"}, [&] { return Count(Herb); }, 14},
        {RandomMercenary,
         "40001~10000",
         Home,
         2,
         {"Message: [FFFFFF]Ada[-] comes along"},
         [&] { return hero().MyMercenaryData().size(); },
         1},
        {RandomMercenary, "40001", Home, 2, {}, [&] { return hero().MyMercenaryData().size(); }, 1},
        {ExtraDrop,
         "150",
         Home,
         2,
         {"Tip: used It: drops+1.5%"},
         [&] { return player.ForverData.ExtraDropRate(); },
         150},
        {LevelUp, "3", Home, 2, {}, [&] { return hero().Level(); }, 26},
        {7, "", Home, 2, {}, {}, 0},
        {None, "", Home, 0, {}, {}, 0},
    };
    for (const auto& each : cases) {
        SetCurrentState(each.state);
        const auto item = Make(each.script, each.arg);
        // Reading the messages also clears them, so the list compared below holds only what the
        // use itself has told.
        Told();
        EXPECT_EQ(items.UseItem(item, 2), each.used == 2);
        EXPECT_EQ(Count(Used), 3 - each.used) << each.script << " " << each.arg;
        EXPECT_EQ(Told(), each.told) << each.script << " " << each.arg;
        if (each.measured) {
            EXPECT_EQ(each.measured(), each.value) << each.script << " " << each.arg;
        }
        // One or three are still in the bag. Without this the next Make would add to them and the
        // count from three would be off.
        items.RemoveItem(item, true, true);
    }
}

TEST_F(ItemUse, TheHeroHasToBeAbleToUseIt) {
    // Expects a use that fails and spends nothing, and returns its first message, or an empty
    // string if it was refused silently. The item is made before the call, so the first Told drops
    // anything told while making it.
    const auto refusal = [&](const engine::Ref<ItemData>& item, int32_t num = 1) {
        Told();
        EXPECT_FALSE(items.UseItem(item, num));
        EXPECT_EQ(Count(Used), 3);
        items.RemoveItem(item, true, true);
        const auto told = Told();
        return told.empty() ? std::string() : told[0];
    };
    EXPECT_FALSE(items.UseItem({}, 1));
    EXPECT_EQ(refusal(Make(AddExp, "5", 21)), "Tip: too young");
    EXPECT_EQ(refusal(Make(AddExp, "5"), 4), "Tip: too few");
    // A negative extra size leaves no free place, and items that would hand out others are refused
    // before they are spent. It is set back so that the later refusals have their own reason.
    items.ExtraBagNum = -99;
    EXPECT_EQ(refusal(Make(SliverChest, "")), "Tip: bag is full");
    EXPECT_EQ(refusal(Make(GetAllItem, "48000010~1~5")), "Tip: bag is full");
    items.ExtraBagNum = 0;
    HolderManager::m_OpenHolder.Init(
        {Row<OpenHolder>({{"Key", eOpenType::YongBing}, {"Condition", 2}, {"Arg", IntList{5}}})});
    // Nothing here has raised the price, so there is nothing to reset and the item is kept.
    EXPECT_EQ(refusal(Make(ResetPubNum, "")), "Tip: cheap already");
    // At the highest level both experience and whole levels are refused.
    hero().Level = 100;
    EXPECT_EQ(refusal(Make(AddExp, "5")), "Tip: grown up");
    EXPECT_EQ(refusal(Make(LevelUp, "5")), "Tip: grown up");

    SetCurrentState(Battle);
    EXPECT_EQ(refusal(Make(FateBook, "")), "Tip: not in battle");
    hp = 1000;
    EXPECT_EQ(refusal(Make(AddHP, "100")), "Tip: not needed");
    // Health is still full here, yet the tip names the tower, so the place is checked before the
    // need.
    battleType = eBattleType::Tower;
    EXPECT_EQ(refusal(Make(AddHP, "100")), "Tip: not in the tower");
    // A dead hero is told so for an ordinary item, while potions and scrolls are refused without a
    // word.
    hp = 0;
    EXPECT_EQ(refusal(Make(AddExp, "5")), "Tip: dead");
    EXPECT_EQ(refusal(Make(AddHP, "100")), "");
    EXPECT_EQ(refusal(Make(CallAllScript, "11")), "");
}

TEST_F(ItemUse, AScrollDoesWhatHelpsNow) {
    SetCurrentState(Battle);
    // Scripts 12 and 13 would change nothing now, and 14 would.
    featuresPort.Avatar.IsInVain = [](int32_t script) { return script < 14; };
    for (const int32_t type : {CallScriptBattleRandom, CallAllScript}) {
        Told();
        // With every script on the list in vain, both the scroll that picks one and the one that
        // calls all are refused.
        EXPECT_FALSE(items.UseItem(Make(type, "12$13"), 1));
        EXPECT_THAT(Told(), ElementsAre("Tip: not needed"));
    }
    // Nothing was spent above, so nine are now in the bag, just what one pile may hold.
    const auto scroll = Make(CallScriptBattleRandom, "12$13$14");
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(items.UseItem(scroll, 1));
    }
    // The draw is made only among scripts that help. A draw among all three would hardly give 14
    // three times in a row.
    EXPECT_THAT(scripts, ElementsAre(14, 14, 14));
}

TEST_F(ItemUse, APotionRests) {
    SetCurrentState(Battle);
    const auto potion = Make(AddHP, "1000");
    EXPECT_TRUE(items.UseItem(potion, 1));
    // Using a potion starts its rest, and until that is over the next use fails even though health
    // is still missing.
    EXPECT_EQ(potion->CD, 30);
    EXPECT_FALSE(items.UseItem(potion, 1));
    // Ends the rest without waiting. The two uses that count give 10% of 1000 each, so 600 becomes
    // 800.
    potion->CD = 0;
    EXPECT_TRUE(items.UseItem(potion, 1));
    EXPECT_EQ(hp, 800);
}

TEST_F(ItemUse, ChestsHoldEquipment) {
    const struct {
        // A draw of -1 marks the chests whose script alone settles the quality; there the draw
        // picks the kind of piece. For the mystery chest it decides the quality, with the edge
        // between 5 and 6.
        int32_t script, draw, equipID, quality;
    } cases[] = {
        {SliverChest, -1, Ring, 5}, {GoldChest, -1, Ring, 6}, {MysteryChest, 5, Shard, 6}, {MysteryChest, 6, Shard, 5}};
    for (const auto& each : cases) {
        const auto chest = Make(each.script, "");
        if (each.draw < 0) {
            DrawNext(2, 4); // a ring
        } else {
            DrawNext(each.draw, 100);
        }
        EXPECT_TRUE(items.UseItem(chest, 1));
        // New items are added at the end, so the last one is what came out of the chest.
        const auto equip = hero().ItemData().back();
        EXPECT_EQ(equip->ItemID(), each.equipID);
        EXPECT_EQ(equip->Quality(), each.quality);
        items.RemoveItem(chest, true, true);
    }
}

TEST_F(ItemUse, FoodHelpsWhereItStillCan) {
    using namespace eTechAttr;
    // Strength is already at its limit, so the choice between the two has to fall on agility each
    // time. All three uses then add one there, where an even draw would have wasted some on
    // strength.
    hero().AddExtraAttr(TECH_ATTR_STRENGTH_VALUE, DEFINE::MAX_CHICKEN_NUM);
    const auto chicken = Make(RandomAttr, "22~1$24~1"); // strength or agility
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(items.UseItem(chicken, 1));
    }
    EXPECT_EQ(hero().GetExtraAttr(TECH_ATTR_AGILITY_VALUE), 3);
}

TEST_F(ItemUse, SkillsAreLearnedAndForgotten) {
    EXPECT_TRUE(items.UseItem(Make(LearnSkill, "501"), 1));
    EXPECT_EQ(Told().back(), "Tip: learned");
    // The first item is what is left of the pile of books, two of them, for a skill that is known
    // by now.
    EXPECT_FALSE(items.UseItem(hero().ItemData()[0], 1)); // it cannot be raised
    // Make uses the same id again, so the books have to go before the item that forgets is made.
    items.RemoveItem(hero().ItemData()[0], true, true);
    EXPECT_TRUE(items.UseItem(Make(ForgetSkill, "1"), 1));
    EXPECT_THAT(hero().SkillData(), IsEmpty());
}

TEST_F(ItemUse, FateHasItsOdds) {
    const auto book = Make(FateBook, "");
    // The second number is the gold held in total, not the gain: nothing at 3999, then 70, then
    // 140. The three uses also empty the pile.
    const std::pair<int32_t, int32_t> cases[] = {{3999, 0}, {4000, 70}, {5999, 140}};
    for (const auto& [draw, gold] : cases) {
        DrawNext(draw);
        EXPECT_TRUE(items.UseItem(book, 1));
        EXPECT_EQ(player.ForverData.Gold(), gold);
    }
    EXPECT_EQ(Count(Used), 0);
}

TEST_F(ItemUse, AMapAsksFirst) { // the journey "shops" agrees
    SetCurrentState(Home);
    const auto map = Make(PhypleMap, "6001");
    Told();
    // False here means that nothing has been done yet, not that the map is useless: the question
    // is told and all three maps stay until it is answered.
    EXPECT_FALSE(items.UseItem(map, 1));
    EXPECT_THAT(Told(), ElementsAre("Message: enter [FFFFFF]It[-]?"));
    EXPECT_EQ(Count(Used), 3);
}
