/*
 * Checks how AvatarDataManager enters a hero, keeps money and experience, works out the hero's
 * numbers and hands over purchases. The fixture supplies one hero's row and puts small functions
 * into savePort that note their calls as lines of text. A test acts on the manager, then compares
 * those lines, the fields of the account and hero, or the computed card. Tables and savePort are
 * shared by the whole program, so the fixture's destructor empties them and tests can add rows and
 * answers of their own. A hero has to be unlocked before it can be entered.
 */
#include "Rows.hpp"
#include "SaveFixture.hpp"
#include "game/core/CGameConfig.hpp"
#include "game/core/GameState.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/save/SavePort.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/CharacterEnums.hpp"
#include "game/tables/CharacterTables.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ItemTables.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/ScreenTables.hpp"
#include "game/tables/SkillTables.hpp"

#include <gmock/gmock.h>

#include <csignal>
#include <sys/wait.h>

using namespace game;
using namespace EnumAttr;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The one hero that has a row in m_PlayerHolder. Other ids in these tests, such as 777, 10202 and
// 10303, have none, which shows what still works without a row.
constexpr int32_t Hero = 10101;

// A hero's row, and managers that write down what they are asked to do.
class Hub : public SaveFixture {
protected:
    // Runs before each test body, so a test can still replace any of these functions or add
    // tables. The lists of two numbers hold the value at level 1 and the gain for each further
    // level: strength {10, 2} is 10 at level 1 and 10 + 10 × 2 = 30 at level 11.
    Hub() {
        HolderManager::m_PlayerHolder.Init({Row<PlayerHolder>({{"Key", Hero},
                                                               {"MainAttr", 1},
                                                               {"Strength", FloatList{10, 2}},
                                                               {"Agility", FloatList{8, 1}},
                                                               {"Intelligence", FloatList{6, 1}},
                                                               {"Hp", 100},
                                                               {"Mp", 50},
                                                               {"Attack", 5},
                                                               {"Defence", 2},
                                                               {"SkillList", IntList{501, 502}},
                                                               {"Tianfu", 599},
                                                               {"NpcName", 1}})});
        // Without this flag InitNewPlayerData makes no hero at all, as NoHeroIsMadeHalf shows.
        savePort.FeaturesConnected = true;
        savePort.ItemManager.AddItem = [this](int32_t itemID, int32_t count) { Note("item", itemID, count); };
        savePort.ItemManager.RefreshShop = [this](bool) { Note("shop"); };
        savePort.SkillManager.RefreshShop = [this](bool) { Note("skillshop"); };
        savePort.MercenaryManager.RefreshMercenary = [this](bool) { return Note("mercenaries"); };
        savePort.TarotManager.CreateTarot = [this](bool) { Note("tarot"); };
        savePort.LotteryManager.ClearLottery = [this] { Note("no lottery"); };
        savePort.LotteryManager.InitLotteryEveryday = [this] { Note("lottery"); };
        savePort.MissionManager.RefreshMissionEveryday = [this] { Note("missions"); };
        savePort.OpenManager.InitOpenDict = [this](bool newPlayer) { Note("open", newPlayer); };
        // The second argument is left out of the note, so the tests pin down only which item is
        // shown and how many of it.
        savePort.HUDAwardMediator.ShowAward = [this](int32_t itemID, uint8_t, int32_t count) {
            Note("award", itemID, count);
        };
        savePort.HUDTextMediator.ShowTextTip = [this](const std::string& text, engine::Color) { Note("tip", text); };
    }
    // The functions in savePort hold this fixture and often locals of the test body by reference.
    // They are dropped here, while notes still exists, so that nothing can call them once those
    // are gone. Emptying each table in AssetDict keeps the rows of one test from reaching the
    // next.
    ~Hub() override {
        savePort = {};
        for (const auto& table : HolderManager::AssetDict()) {
            table.table->Init({});
        }
        SetCurrentState(eGameState::None);
    }

    // Joins its arguments with single spaces into one line, so Note("item", 48000007, 1) becomes
    // "item 48000007 1" and a bool is written as true or false. An empty last detail still leaves
    // its space, hence "tip " in the purchase tests. It returns true so that a function which has
    // to report success can simply return the note.
    bool Note(const auto& what, const auto&... details) {
        notes.push_back(engine::Concat(what));
        (notes.back().append(" " + engine::ToText(details)), ...);
        return true;
    }
    // Hands out the notes and leaves the list empty, so each check covers just what happened since
    // the one before. Checks that read notes directly leave them in place.
    std::vector<std::string> Notes() { return std::exchange(notes, {}); }

    // Brings a test to the point where the hero is in play. Unlocking comes first because a locked
    // hero is not entered, and the notes about the first goods are thrown away so that the test
    // starts with an empty list.
    AvatarDataManager& Enter() {
        hub.ForverData.AddUnlockHero(Hero);
        hub.InitNewPlayerData(Hero);
        notes.clear();
        return hub;
    }

    AvatarDataManager hub;
    std::vector<std::string> notes;
};

} // namespace

// --- entering a hero ---

TEST_F(Hub, ANewHeroGetsItsFirstGoodsInAFixedOrder) {
    // The hero is still locked, so this call must leave no notes either: the list compared below
    // holds the goods of the second call only.
    hub.InitNewPlayerData(Hero);
    EXPECT_FALSE(hub.MyAvatarData); // locked
    hub.ForverData.AddUnlockHero(Hero);
    hub.InitNewPlayerData(Hero);
    EXPECT_THAT(Notes(), ElementsAre("tarot", "no lottery", "missions", "lottery", "item 48000007 1", "item 48000008 1",
                                     "shop", "skillshop", "mercenaries", "open true"));
    // Records take their numbers from one counter. The unlock entry took 1, so the hero gets 2 and
    // its three skills 3, 4 and 5.
    const AvatarData& hero = *hub.MyAvatarData;
    EXPECT_EQ(hero.gameDataStr, "gd_fd_herodata_2");
    EXPECT_EQ(hero.Level(), 1);
    EXPECT_EQ(hero.MercenaryFightPos(), 255);
    EXPECT_EQ(hero.MainStoryID(), 1001);
    EXPECT_EQ(hero.WeaponQuality(), 1);
    EXPECT_EQ(hub.ForverData.Gold(), 10000);
    EXPECT_EQ(hub.ForverData.TowerNum(), 3);

    // The two skills of SkillList start at level 0 and take the positions 0 and 1 in the order of
    // the list. The Tianfu skill comes last, is already at level 1 and has the position -1.
    const struct {
        int32_t skillUpID, level, pos;
        const char* prefix;
    } skills[] = {{501, 0, 0, "gd_fd_herodata_2_skill_3"},
                  {502, 0, 1, "gd_fd_herodata_2_skill_4"},
                  {599, 1, -1, "gd_fd_herodata_2_skill_5"}};
    ASSERT_EQ(hero.SkillData().size(), std::size(skills));
    for (size_t i = 0; i < std::size(skills); ++i) {
        EXPECT_EQ(hero.SkillData()[i]->SkillUpID(), skills[i].skillUpID);
        EXPECT_EQ(hero.SkillData()[i]->Level(), skills[i].level);
        EXPECT_EQ(hero.SkillData()[i]->Pos(), skills[i].pos);
        EXPECT_EQ(hero.SkillData()[i]->gameDataStr, skills[i].prefix);
    }

    // Entering a known hero gives no goods again and only opens what is open, now with false for
    // the new player. Three skills, not six, show that the saved ones are used and no second set
    // is made.
    hub.InitNewPlayerData(Hero); // it is known now
    EXPECT_THAT(Notes(), ElementsAre("open false"));
    EXPECT_EQ(hub.MyAvatarData->SkillData().size(), 3);
}

// There are two reasons to refuse an unlocked hero: it has no row, or the features are not
// connected. Both are found before anything is given, so no notes appear and IsNewPlayer stays 1.
// A later attempt will therefore still bring the first goods; had the flag been cleared here, the
// hero would have lost them.
TEST_F(Hub, NoHeroIsMadeHalf) {
    hub.ForverData.AddUnlockHero(Hero);
    hub.ForverData.AddUnlockHero(777); // has no row
    hub.InitNewPlayerData(777);
    savePort.FeaturesConnected = false;
    hub.InitNewPlayerData(Hero);
    EXPECT_FALSE(hub.MyAvatarData);
    EXPECT_EQ(hub.ForverData.GetUnlockHeroData(Hero)->IsNewPlayer(), 1);
    EXPECT_THAT(notes, IsEmpty());
}

// The surplus is turned into items when the hero is entered again, not when the bonus is added.
// Luck of 6001 is cut to 5000 and the 1001 above it become three items, two points of strength
// become two, and 19 hit points above 100000 still make one. Agility of exactly 10000 is within
// its limit and gives nothing.
TEST_F(Hub, BonusesAboveTheirLimitsComeBackAsItems) {
    AvatarData& hero = *Enter().MyAvatarData;
    hero.AddExtraAttr(eTechAttr::TECH_ATTR_LUCK_VALUE, 6001);
    hero.AddExtraAttr(eTechAttr::TECH_ATTR_STRENGTH_VALUE, 10002);
    hero.AddExtraAttr(eTechAttr::TECH_ATTR_AGILITY_VALUE, 10000);
    hero.AddExtraAttr(eTechAttr::TECH_ATTR_MAXHP_VALUE, 100019);
    hub.InitNewPlayerData(Hero);
    EXPECT_THAT(Notes(), ElementsAre("open false", "item 43000020 3", "item 45010001 2", "item 45010008 1"));
    EXPECT_EQ(hub.MyAvatarData->GetExtraAttr(eTechAttr::TECH_ATTR_LUCK_VALUE), 5000);
    EXPECT_EQ(hub.MyAvatarData->GetExtraAttr(eTechAttr::TECH_ATTR_MAXHP_VALUE), 100000);
}

TEST_F(Hub, AMapBringsItsAttributesIntoTheBattle) {
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 44000001}, {"ExtraArg", 9}})});
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 9}})});
    HolderManager::m_MapBuffHolder.Init(
        {Row<MapBuffHolder>({{"Key", 1}}), Row<MapBuffHolder>({{"Key", 2}, {"AttrType", 101}})});
    // Made without a prefix, the map lives in memory only, and the false passed to AddItemAttr
    // keeps its list from being saved.
    const auto map = engine::MakeShared<ItemData>();
    map->ItemID = 44000001;
    // The key 2 comes twice on purpose. Its values are added up to 1.5 + 2.0 = 3.5; if the later
    // one replaced the earlier, 2.0 would be left.
    for (const auto& [key, value] : {std::pair{2, 1.5}, {1, 4.0}, {2, 2.0}}) {
        const auto attribute = engine::MakeShared<ItemAttr>();
        attribute->Key = key;
        attribute->Value = value;
        map->AddItemAttr(attribute, false);
    }
    hub.SetCurrMapAttr(map);
    EXPECT_EQ(hub.CurrPhypleMapItemID, 44000001);
    EXPECT_EQ(hub.CurrPhypleMapData[2], 3.5);
    EXPECT_EQ(hub.CurrPhypleMapData[1], 4);
    EXPECT_TRUE(hub.CurrPhypleDoubleBoss);
    // The same object now has the id of something that is not a map here. The call is ignored and
    // the map chosen before stays in force.
    map->ItemID = 30000001;
    hub.SetCurrMapAttr(map);
    EXPECT_EQ(hub.CurrPhypleMapItemID, 44000001);
}

// The player pulls the plug: what the last whole frame wrote is there, and nothing of a half one.
TEST_F(Hub, AKilledGameKeepsEverything) {
    // The store is closed before the fork so that the two processes do not share an open one. The
    // child opens it for itself and the parent again once the child is dead.
    engine::Store::Close();
    int pipe[2];
    ASSERT_EQ(::pipe(pipe), 0);
    const pid_t game = fork();
    // The child must not leave this block, or it would go on running the tests as a second copy of
    // the program. It waits in the endless loop until it is killed, so no destructor gets a chance
    // to write anything more.
    if (game == 0) {
        engine::Store::Open(m_path);
        AvatarData& hero = *Enter().MyAvatarData;
        hub.AddGold(345, false);
        const auto sword = hero.MakeRecord<ItemData>();
        sword->ItemID = 30000001;
        sword->Quality = 5;
        const auto attribute = sword->MakeRecord<ItemAttr>();
        attribute->Key = eEquipAttr::ATTR_ATTACK;
        attribute->Value = 12.5;
        sword->AddItemAttr(attribute, true);
        hero.AddEquip(sword, true);
        hero.SkillData()[0]->Level = 4;
        engine::Store::CommitFrame();
        hub.AddGold(1, false); // of a frame that never ends
        (void)!write(pipe[1], "x", 1);
        for (;;) {
            pause();
        }
    }
    // Reading blocks until the child has written its byte, which it does after the committed frame
    // and after the gold of the open one. SIGKILL cannot be caught, and waitpid makes sure the
    // child is gone before its store is opened.
    char ready = 0;
    EXPECT_EQ(read(pipe[0], &ready, 1), 1);
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
    close(pipe[0]);
    close(pipe[1]);

    ASSERT_TRUE(engine::Store::Open(m_path));
    // The account comes first because it knows which heroes are unlocked and which are new. The
    // hero was entered in the child, so it is loaded and not made again. Gold is the 10000 of a
    // new hero plus 345; the 1 of the unfinished frame is missing.
    hub.LoadForverData();
    hub.InitNewPlayerData(Hero);
    ASSERT_TRUE(hub.MyAvatarData);
    const AvatarData& hero = *hub.MyAvatarData;
    EXPECT_EQ(hub.ForverData.Gold(), 10345);
    ASSERT_EQ(hero.EquipData().size(), 1);
    EXPECT_EQ(hero.EquipData()[0]->Quality(), 5);
    EXPECT_EQ(hero.EquipData()[0]->GetItemAttr(0)->Value(), 12.5);
    EXPECT_EQ(hero.SkillData()[0]->Level(), 4);
}

// --- money, experience, levels ---

TEST_F(Hub, MoneyStaysWithinItsLimits) {
    // Gold stops at 2,000,000,000, so only 1000 of the 5000 fit, yet the award shown is the full
    // 5000. Taking more than there is fails and changes nothing, and spending shows no award. An
    // amount of 0 counts as a failure for gold.
    hub.ForverData.Gold = 1'999'999'000;
    EXPECT_TRUE(hub.AddGold(5000, true));
    EXPECT_EQ(hub.ForverData.Gold(), 2'000'000'000);
    EXPECT_THAT(Notes(), ElementsAre("award 41900101 5000"));
    EXPECT_FALSE(hub.AddGold(-2'000'000'001, true));
    EXPECT_FALSE(hub.AddGold(0, true));
    EXPECT_TRUE(hub.AddGold(-2'000'000'000, true));
    EXPECT_EQ(hub.ForverData.Gold(), 0);

    // Diamonds differ from gold in two ways. An amount of 0 succeeds, though without an award, and
    // a sum that goes too high is refused instead of cut: 10 plus the largest int32_t would
    // overflow. The last withdrawal of exactly 10 shows that both refusals left the balance alone.
    EXPECT_TRUE(hub.AddDiamond(10, false));
    EXPECT_FALSE(hub.AddDiamond(-11, false));
    EXPECT_FALSE(hub.AddDiamond(std::numeric_limits<int32_t>::max(), false));
    EXPECT_TRUE(hub.AddDiamond(0, true));
    EXPECT_TRUE(hub.AddDiamond(-10, true));
    EXPECT_EQ(hub.ForverData.Diamond(), 0);
    EXPECT_THAT(notes, IsEmpty());
}

// CheckGold and CheckDiamond take the change as a negative number and only ask whether it can be
// paid; the gold is still 100 at the end.
TEST_F(Hub, WhoeverIsShortOfMoneyIsOfferedSome) {
    HolderManager::m_GUITextHolder.Init({Row<GUITextHolder>({{"Key", 2920001}, {"English", "gold?"}}),
                                         Row<GUITextHolder>({{"Key", 2920002}, {"English", "diamonds?"}}),
                                         Row<GUITextHolder>({{"Key", 2920003}, {"English", "too few"}})});
    // The rows carry only an English text, so another language would not find the words compared
    // below.
    CGameConfig::GetInst().SetLanguageType(eLanguageType::English);
    bool isOpen = false;
    savePort.RechargeMediator.IsOpen = [&] { return isOpen; };
    savePort.RechargeMediator.OpenFromMediator = [&](BaseMediator*, bool close) { Note("recharge", close); };
    // Calls onOk at once, as if the player had agreed, so the opened shop is noted right after the
    // question. A shop that is open already must not be offered again: both checks still fail, but
    // there is one tip for the two of them and no question.
    savePort.PopFrameMediator.SetPopFrameText = [&](const std::string& text, const std::function<void()>& onOk) {
        Note(text);
        onOk();
    };
    hub.ForverData.Gold = 100;
    EXPECT_TRUE(hub.CheckGold(-100, nullptr));
    EXPECT_FALSE(hub.CheckGold(-101, nullptr));
    EXPECT_FALSE(hub.CheckDiamond(-1, nullptr, false));
    EXPECT_THAT(Notes(), ElementsAre("gold?", "recharge true", "diamonds?", "recharge false"));
    isOpen = true;
    EXPECT_FALSE(hub.CheckGold(-101, nullptr));
    EXPECT_FALSE(hub.CheckDiamond(-1, nullptr, false));
    EXPECT_THAT(Notes(), ElementsAre("tip too few"));
    EXPECT_EQ(hub.ForverData.Gold(), 100);
}

TEST_F(Hub, ExperienceMakesLevels) {
    // Below level 50 a level needs 250 × level², so 49 needs 600,250. At 50 and 99 the factor is
    // 500. The sum for level 700 is held at 2,000,000,000, which fits in an int32_t.
    const std::pair<int32_t, int32_t> needed[] = {{1, 250},        {49, 600'250},    {50, 1'250'000},
                                                  {99, 4'900'500}, {100, 6'000'000}, {700, 2'000'000'000}};
    for (const auto& [level, exp] : needed) {
        EXPECT_EQ(AvatarDataManager::GetMaxExp(level), exp) << level;
    }

    AvatarData& hero = *Enter().MyAvatarData;
    // Levels 1 and 2 need 250 and 1000 points. Of 1251 points 1 is left after two steps, and each
    // step brings a skill point. The level is copied to the unlock entry as well, where it can be
    // read without loading the hero.
    hub.AddExp(1251, true);
    EXPECT_EQ(hero.Level(), 3);
    EXPECT_EQ(hero.Exp(), 1);
    EXPECT_EQ(hero.LeftSkillPoint(), 2);
    EXPECT_EQ(hub.ForverData.GetUnlockHeroData(Hero)->HeroLevel(), 3);
    EXPECT_THAT(Notes(), ElementsAre("award 41900104 1251"));

    hero.Level = 99;
    hero.Exp = 0;
    // Level 99 uses 4,900,500 points and leads to 100, the highest. The next 6,000,000 are used up
    // without a level or a skill point, and 10 remain. At the highest level further experience is
    // neither added nor shown.
    hub.AddExp(4'900'500 + 6'000'000 + 10, false); // one level too many
    EXPECT_EQ(hero.Level(), 100);
    EXPECT_EQ(hero.Exp(), 10);
    EXPECT_EQ(hero.LeftSkillPoint(), 3);
    hub.AddExp(5, true);
    EXPECT_EQ(hero.Exp(), 10);
    EXPECT_THAT(Notes(), IsEmpty());

    // A level above the present limit is kept. LevelUp neither raises it nor cuts it back to 100,
    // and it gives no skill points.
    hero.Level = 130; // reached while the highest level was higher
    hub.LevelUp(140);
    EXPECT_EQ(hero.Level(), 130);
    EXPECT_EQ(hero.LeftSkillPoint(), 3);
}

// --- the hero's numbers ---

TEST_F(Hub, ABareHeroHasWhatItsRowGives) {
    // The card is held by reference, and the later checks rely on it being updated in place. Hit
    // points are 100 + 4 × 10 = 140 and attack is 5 + 10 = 15. Values written with an f are
    // compared as the float they were rounded to, since 0.05f and 0.05 differ as doubles; 0.5 and
    // 0.25 are exact in both.
    const stCharacterCard& card = Enter().CurrCharacterCard();
    const std::pair<int32_t, double> expected[] = {
        {ATTR_STRENGTH, 10},
        {ATTR_AGILITY, 8},
        {ATTR_INTELLIGENCE, 6},
        {ATTR_MAXHP, 140},
        {ATTR_MAXMP, 80},
        {ATTR_ATTACK, 15},
        {ATTR_DEFENSE, 3},
        {ATTR_CRITRATE, 0.05f},
        {ATTR_CRITHURT, 0.5},
        {ATTR_DODGERATE, 0},
        {ATTR_HITRATE, 0},
        {ATTR_SPEED, 1},
        {ATTR_WALKSPEED, 0},
        {ATTR_ATTACKSPEED, 1.0008f},
        {ATTR_HPRECOVER_VALUE, 2},
        {ATTR_MPRECOVER_VALUE, 1},
        {ATTR_LUCK, 0},
        {ATTR_MAX_DODGE, 0.3f},
        {ATTR_MAX_BINGO, 0.3f},
        {ATTR_MAX_DAMAGE_REDUCE, 0.25},
        {ATTR_MAX_SUCK_BLOOD, 0.05f},
        {ATTR_MAX_CD_REDUCE, 0.3f},
        {ATTR_MAX_MOVE_SPEED, 2},
        {ATTR_MAX_DAMAGE_BACK, 1},
        {ATTR_MAX_ATTACK_SPEED, 2.5},
        {ATTR_MAX_BOOK_NUM, 1000},
        {ATTR_MAX_EXTRA_LEVEL, 100},
        {ATTR_MAX_EXTRA_SKILL_LEVEL, 50},
    };
    for (const auto& [attribute, value] : expected) {
        EXPECT_EQ(card.GetAttr(attribute), value) << "attribute " << attribute;
    }

    // LevelUp and AddStrength refresh the card by themselves. At level 11 strength is 30, so hit
    // points are 100 + 120. The 3 points of AddStrength count for 6, and for 12 with BooksDouble.
    // That answer comes from a manager, so UpdateAvatarCard has to be called to take it in.
    hub.LevelUp(11);
    EXPECT_EQ(card.GetAttr(ATTR_MAXHP), 220);
    EXPECT_EQ(card.GetAttr(ATTR_ATTACK), 35);
    hub.AddStrength(3);
    EXPECT_EQ(card.GetAttr(ATTR_STRENGTH), 36);
    savePort.ReliceManager.GetExtraArg = [](int32_t kind) { return kind == eReliceFullType::BooksDouble; };
    hub.UpdateAvatarCard();
    EXPECT_EQ(card.GetAttr(ATTR_STRENGTH), 42);
}

// The sources are read in a fixed order, because later ones depend on earlier ones. The note in
// GetTechAttrDict proves that the equipment's skill levels are known by then, and CountTechByAttr
// must get the finished strength of 50 to add 50 hit points. Percentages of skills are in
// ten-thousandths, so 1000 is a tenth.
TEST_F(Hub, EverySourceAddsToTheNumbers) {
    Enter();
    savePort.ItemManager.GetEquipAttrValue = [] {
        return std::map<int32_t, double>{{eEquipAttr::ATTR_STRENGTH, 10},
                                         {eEquipAttr::ATTR_STRENGTH_PERCENT, 0.5},
                                         {eEquipAttr::ATTR_CRITRATE, 0.4},
                                         {eEquipAttr::ATTR_MAXHP_PERCENT, 0.1},
                                         {eEquipAttr::ATTR_HPRECOVER_PERCENT, 0.01},
                                         {eEquipAttr::ATTR_EMO_ADD, 0.25},
                                         {eEquipAttr::ATTR_SKILLLEVEL, 2.9}};
    };
    savePort.SkillManager.GetTechAttrDict = [this] {
        Note("skill level", hub.GetExtraLevel(1)); // is known by then
        return std::map<int32_t, int32_t>{{eTechAttr::TECH_ATTR_STRENGTH_PERCENT, 1000},
                                          {eTechAttr::TECH_ATTR_MAXHP_PERCENT, 1000},
                                          {eTechAttr::TECH_ATTR_FINAL_ATTACK_PERCENT, 5000}};
    };
    savePort.SkillManager.CountTechByAttr = [](std::map<int32_t, int32_t>& sum, double strength, double, double) {
        sum[eTechAttr::TECH_ATTR_MAXHP_VALUE] += static_cast<int32_t>(strength);
    };
    savePort.TarotManager.GetTarotAttr = [](double base, int32_t effect, bool amounts) {
        return effect == eTarotEffectType::Strength ? (amounts ? 5 : base * 0.4) : 0;
    };
    hub.UpdateAvatarCard();
    const stCharacterCard& card = hub.CurrCharacterCard();
    EXPECT_THAT(Notes(), ElementsAre("skill level 3"));
    // 10 + 10 + 5, and of these 25 half, a tenth and two fifths more
    EXPECT_EQ(card.GetAttr(ATTR_STRENGTH), 50);
    // 4 × 50 + 100 = 300; a tenth from equipment, a tenth and 50 from skills
    EXPECT_EQ(card.GetAttr(ATTR_MAXHP), 410);
    EXPECT_EQ(card.GetAttr(ATTR_HPRECOVER_VALUE), 9); // 5 + 1 + a hundredth of 330
    EXPECT_EQ(card.GetAttr(ATTR_ATTACK), 82);         // (50 + 5) × 1.5
    EXPECT_EQ(card.GetAttr(ATTR_CRITRATE), 0.3f);     // the most
    EXPECT_EQ(card.GetAttr(ATTR_EMO_ADD), 0.25);
    // The 2.9 levels from equipment count as 2, so 5 becomes 7. The result does not fall below 1:
    // -9 + 2 would be -7.
    EXPECT_EQ(hub.GetExtraLevel(5), 7);
    EXPECT_EQ(hub.GetExtraLevel(-9), 1);
}

TEST_F(Hub, AFighterKeepsItsPartOfLifeAndMana) {
    struct {
        int64_t hp = 70;
        int32_t mp = 40;
        stCharacterCard card;
    } fighter;
    Enter();
    fighter.card = hub.CurrCharacterCard(); // 140 and 80
    savePort.BattleScene.BattleType = [] { return 3; };
    savePort.Avatar.GetHp = [&] { return fighter.hp; };
    savePort.Avatar.GetMp = [&] { return fighter.mp; };
    // The most a fighter can have is read from its own card, which UpdateOriginCard replaces. The
    // share of life must therefore be taken before the new card is handed over, and the new amount
    // worked out after it. The 60 from the buff belong to both: 70 of 200 is 35 %.
    savePort.Avatar.GetMaxHp = [&] { return static_cast<int64_t>(fighter.card.GetAttr(ATTR_MAXHP)) + 60; }; // a buff
    savePort.Avatar.GetMaxMp = [&] { return static_cast<int32_t>(fighter.card.GetAttr(ATTR_MAXMP)); };
    savePort.Avatar.SetHp = [&](int64_t hp) { fighter.hp = hp; };
    savePort.Avatar.SetMp = [&](int32_t mp) { fighter.mp = mp; };
    savePort.Avatar.UpdateOriginCard = [&](const stCharacterCard& card) { fighter.card = card; };

    hub.UpdateAvatarCard();
    EXPECT_EQ(fighter.hp, 70); // nothing has changed
    hub.LevelUp(11);           // 80 more hit points and 50 more mana
    EXPECT_EQ(fighter.hp, 98); // 35 % of 280
    EXPECT_EQ(fighter.mp, 65);
    // Back at level 1, the share would be 1 × 200 / 280, less than one point. A living fighter
    // keeps at least 1, while one with 0 stays at 0 however much the maximum grows.
    fighter.hp = 1;
    hub.MyAvatarData->Level = 1;
    hub.UpdateAvatarCard();
    EXPECT_EQ(fighter.hp, 1);
    fighter.hp = 0;
    hub.AddStrength(1);
    EXPECT_EQ(fighter.hp, 0); // dead is dead
}

TEST_F(Hub, SkillsRaiseOddsAndDrops) {
    Enter();
    // Odds are in ten-thousandths. Of the two skills with 1000 only one counts, as they differ in
    // SkillType, and the jewel's skill adds 500: 1500 makes 0.15. The ids 599 and 701 have no row
    // and add nothing.
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 501}, {"LeaderOdds", 1000}}),
                                         Row<SkillUpHolder>({{"Key", 502}, {"LeaderOdds", 1000}, {"SkillType", 1}}),
                                         Row<SkillUpHolder>({{"Key", 700}, {"LeaderOdds", 500}})});
    savePort.SkillManager.JewelSkillUpList = [] { return std::vector<int32_t>{700, 701}; };
    EXPECT_FLOAT_EQ(hub.ExtraLeaderOdds(), 0.15f);
    hub.ForverData.TotalPayState = 1;
    EXPECT_EQ(hub.ExtraDropItem(), 0);
    hub.ForverData.TotalPayState = 2;
    EXPECT_EQ(hub.ExtraDropItem(), 1);
}

// --- purchases ---

TEST_F(Hub, WhatIsPaidForIsHandedOver) {
    using Goods = std::vector<IntList>;
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 45010001}, {"Quality", 4}}),
                                      Row<ItemHolder>({{"Key", 45010002}, {"ScriptID", 29}, {"ScriptArg", "5"}})});
    HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 60}})});
    // Each article has the price 6, which counts as 60 paid. The packs of type 1 count their 300
    // diamonds instead. An entry in goods is an id with an optional number.
    const auto article = [](int32_t key, int32_t type, const Goods& goods, const IntList& extra = {}) {
        return Row<ShopHolder>(
            {{"Key", key}, {"ShopType", type}, {"GetItem", goods}, {"ExtraItem", extra}, {"Price", IntList{6, 1}}});
    };
    HolderManager::m_ShopHolder.Init({article(1, 1, {{300}}, {45010001, 2}), article(2, 1, {{300}}, {45010001}),
                                      article(4001, 7, {{45010001, 3}, {45010001}, {99, 1}}), article(4003, 7, {}),
                                      article(8, 8, {{Hero}, {10202}}), article(9, 9, {{60}}),
                                      article(10, 10, {{45010002}, {45010001}, {10303}}), article(3, 3, {{5}}),
                                      Row<ShopHolder>({{"Key", 5}, {"ShopType", 7}})});
    Enter();
    savePort.MercenaryManager.CreateMercenary = [&](int32_t id, int32_t, bool) {
        Note("create", id);
        return hub.MyAvatarData->MakeRecord<MercenaryData>();
    };
    savePort.MercenaryManager.EmployMercenary = [&](const auto&, bool) { return true; };

    // The cases run in order on one account, so the totals build up. Goods that need a number and
    // have none are left out: article 2 gives no extra item, and the second entry of 4001 is
    // skipped. Item 99 has no row and is handed over without being shown. Articles 3, 5 and 6
    // count as nothing paid.
    const struct {
        int32_t shopID;
        int32_t paid;
        std::vector<std::string> notes;
    } cases[] = {
        {1, 300, {"award 41900102 300", "item 45010001 2", "award 45010001 2"}},
        {2, 300, {"award 41900102 300"}},
        {4001, 60, {"item 45010001 3", "award 45010001 3", "item 99 1"}},
        {4003, 60, {}},
        {8, 60, {"tip "}}, // only one of them has a name
        {9, 60, {"create 60", "tip "}},
        {10, 60, {}},
        {3, 0, {}},
        {5, 0, {}},
        {6, 0, {}},
    };
    int32_t total = 0;
    for (const auto& each : cases) {
        hub.PayCallBack(each.shopID);
        EXPECT_EQ(Notes(), each.notes) << each.shopID;
        total += each.paid;
        EXPECT_EQ(hub.ForverData.TotalPay(), total) << each.shopID;
    }
    EXPECT_EQ(hub.ForverData.Diamond(), 600);
    EXPECT_EQ(hub.ForverData.BuyGift(), 1);
    EXPECT_EQ(hub.ForverData.FirstRecharge(), 1); // the thanks for the first pack are still to be had
    // In the loop the packs had set FirstRecharge to 1 before 4003 came, and 4003 left that alone.
    // Starting from 0, the same article sets it to 2.
    hub.ForverData.FirstRecharge = 0;
    hub.PayCallBack(4003);
    EXPECT_EQ(hub.ForverData.FirstRecharge(), 2);
    // The 5 comes from the ScriptArg of item 45010002, which takes effect at once and leaves no
    // note of an item.
    EXPECT_EQ(hub.ForverData.ExtraDropRate(), 5);
    EXPECT_FALSE(hub.ForverData.IsHeroLocked(10202) || hub.ForverData.IsHeroLocked(10303));
    EXPECT_EQ(hub.ForverData.GetUnlockHeroData(Hero)->IsNewPlayer(), 0); // as it was
    EXPECT_EQ(hub.MyAvatarData->IsBuyMercenary(), 1);
    // The account has paid 960 by now and the state is still 0. The pack of 300 brings it to 1260
    // and the state to 1.
    EXPECT_EQ(hub.ForverData.TotalPayState(), 0);
    hub.PayCallBack(1);
    EXPECT_EQ(hub.ForverData.TotalPayState(), 1);
}

TEST_F(Hub, GoodsWaitUntilTheyCanBeHandedOver) {
    HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 60}})});
    HolderManager::m_ShopHolder.Init(
        {Row<ShopHolder>({{"Key", 7}, {"ShopType", 7}, {"GetItem", std::vector<IntList>{{45010001, 2}}}}),
         Row<ShopHolder>({{"Key", 9}, {"ShopType", 9}, {"GetItem", std::vector<IntList>{{60}}}})});
    AvatarDataManager& player = AvatarDataManager::GetInst(); // told of free slots
    player.LoadForverData();
    bool isFull = true;
    savePort.MercenaryManager.CreateMercenary = [&](int32_t, int32_t, bool) {
        return player.MyAvatarData->MakeRecord<MercenaryData>();
    };
    savePort.MercenaryManager.EmployMercenary = [&](const auto& mercenary, bool) {
        if (!isFull) {
            player.MyAvatarData->AddMercenary(mercenary, true);
        }
        return !isFull;
    };
    // No hero is in play yet, so both purchases are written into the account as text and no
    // manager is called.
    player.PayCallBack(7);
    player.PayCallBack(9);
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("item~45010001~2", "mercenary~60"));
    EXPECT_THAT(Notes(), IsEmpty());

    // Entering a hero hands over what is waiting. The item goes through, but there is no room for
    // the mercenary, so it is held again, now with the id of this hero at its end.
    player.ForverData.AddUnlockHero(Hero);
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(Notes().back(), "item 45010001 2");
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("mercenary~60~10101"));
    const auto fired = player.MyAvatarData->MakeRecord<MercenaryData>();
    player.MyAvatarData->AddMercenary(fired, true);
    // The slot has to count as free before the mercenary is removed. Removing it does not hand
    // over the waiting one at once; that happens in the next Update of BrioCallBackManager. The
    // one mercenary left is the one that was paid for.
    isFull = false;
    player.MyAvatarData->RemoveMercenary(fired, true);
    BrioCallBackManager::GetInst().Update();
    EXPECT_THAT(player.ForverData.HeldGoods(), IsEmpty());
    EXPECT_EQ(player.MyAvatarData->MyMercenaryData().size(), 1);

    // The channel tells at the title of what was paid in the town.
    player.MyAvatarData = nullptr;
    // With no hero in play, the last chosen one gets the mercenary, so the entry names it from the
    // start.
    player.ForverData.LastChooseHero = Hero;
    player.PayCallBack(9);
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("mercenary~60~10101"));
}
