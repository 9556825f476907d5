/*
 * Tests the player around a hero: entering and saving one, money and experience, the numbers on
 * the character card, and the delivery of purchases. The fixture starts with no hero entered;
 * Enter goes through InitNewPlayerData, which loads or creates the record, and empties the list of
 * messages so that a test sees only its own. What belongs to the player, such as gold, held goods
 * and tower progress, lives in ForverData, while level, skills and equipment live in the hero's
 * record. Tests that change equipment or tables recompute the card before they read it.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/features/player/HeroChange.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/features/shops/CTimerManager.hpp"
#include "game/tables/BuffTables.hpp"
#include "game/tables/ItemEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/UIPort.hpp"

#include <csignal>
#include <sys/wait.h>

using namespace game;
using namespace EnumAttr;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class PlayerTest : public FeaturesTest {
protected:
    PlayerTest() {
        HolderManager::m_PlayerHolder.Init(
            {HeroRow({{"SkillList", IntList{501, 502}}, {"Tianfu", 599}, {"NpcName", 1}})});
        // Several tests depend on there being no hero yet, such as those for a locked hero and for
        // goods bought before one is entered.
        player.MyAvatarData = nullptr;
    }

    // Entering again loads the same hero, so tests also call this to see what was kept. The
    // returned reference belongs to the hero who is current after the call.
    AvatarData& Enter() {
        player.InitNewPlayerData(Hero);
        Told();
        return hero();
    }
    // Puts on a piece with these attributes (eEquipAttr).
    void Wear(const std::vector<std::pair<int32_t, double>>& attributes) const {
        // The attributes are pairs in a list, so the same key may be given more than once. The
        // card is not recomputed here; callers do that with UpdateAvatarCard.
        const auto piece = hero().MakeRecord<ItemData>();
        piece->ItemID = 30000001;
        for (const auto& [key, value] : attributes) {
            const auto attribute = piece->MakeRecord<ItemAttr>();
            attribute->Key = key;
            attribute->Value = value;
            piece->AddItemAttr(attribute, true);
        }
        hero().AddEquip(piece, true);
    }
};

} // namespace

// --- entering a hero ---

TEST_F(PlayerTest, ANewHeroGetsItsFirstGoodsOnce) {
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", DEFINE::ITEM_HP}, {"MaxPileNum", 99}}),
                                      Row<ItemHolder>({{"Key", DEFINE::ITEM_MP}, {"MaxPileNum", 99}})});
    player.InitNewPlayerData(10202);
    EXPECT_FALSE(player.MyAvatarData) << "it is locked";
    for (int time = 0; time < 2; ++time) { // the second one finds it as it was
        player.InitNewPlayerData(Hero);
        EXPECT_EQ(Has(DEFINE::ITEM_HP), 1);
        EXPECT_EQ(Has(DEFINE::ITEM_MP), 1);
        EXPECT_EQ(hero().Level(), 1);
        EXPECT_EQ(hero().MercenaryFightPos(), 255);
        EXPECT_EQ(hero().MainStoryID(), 1001);
        EXPECT_EQ(hero().WeaponQuality(), 1);
        EXPECT_EQ(player.ForverData.Gold(), 10000);
        EXPECT_EQ(player.ForverData.TowerNum(), 3);
        EXPECT_EQ(CTimerManager::GetInst().GetTowerLeftTime(), 4 * 3600);

        // Each entry is skill, level and place. The two from SkillList start at level 0 in places
        // 0 and 1, while the Tianfu skill is already at level 1 and has no place, which is written
        // as -1.
        const std::vector<std::array<int32_t, 3>> skills = {{501, 0, 0}, {502, 0, 1}, {599, 1, -1}};
        ASSERT_EQ(hero().SkillData().size(), skills.size());
        for (size_t i = 0; i < skills.size(); ++i) {
            const SkillData& skill = *hero().SkillData()[i];
            EXPECT_EQ((std::array{skill.SkillUpID(), skill.Level(), skill.Pos()}), skills[i]);
        }
    }
}

TEST_F(PlayerTest, TheBoardGoesOnWithTheNextNightAndFloor) {
    player.InitNewPlayerData(Hero);
    player.ForverData.SetChallengeSuccess(DEFINE::CHALLENGE_PROTECT_ID);
    player.ForverData.TowerFloor = 7;
    // Night and floor are the player's common progress, but a hero below level 5 is shown the
    // beginning. From level 5 on he is shown the night after the one won, and floor 7.
    for (const auto& [level, night, floor] : {std::tuple{1, 0, 0}, {4, 0, 0}, {5, 1, 7}}) { // young ones begin anew
        hero().Level = level;
        player.InitNewPlayerData(Hero);
        EXPECT_EQ(player.CurrProtectMode, night);
        EXPECT_EQ(player.CurrTowerLevel, floor);
    }
    // After a choice by hand, entering again must keep it and not jump to the furthest progress,
    // even though he is level 5 by now.
    player.ShowProtectMode(0); // others came to the second night and the seventh floor: he stays where he can fight
    player.ShowTowerLevel(0);
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(player.CurrProtectMode, 0);
    EXPECT_EQ(player.CurrTowerLevel, 0);
}

TEST_F(PlayerTest, EachHeroHasHisOwnWavesMilesAndWishes) {
    constexpr int32_t Night = DEFINE::CHALLENGE_PROTECT_ID, Other = 10102, Third = 10103;
    HolderManager::m_PlayerHolder.Init(
        {HeroRow(), Row<PlayerHolder>({{"Key", Other}}), Row<PlayerHolder>({{"Key", Third}})});
    player.ForverData.AddUnlockHero(Other);
    player.ForverData.AddUnlockHero(Third);
    CGameConfig& wishes = CGameConfig::GetInst();
    // The last wish, not to summon, is on only when sell is 1, so it follows from the other
    // arguments in all the expected arrays below.
    const auto come = [&](int32_t wave, int32_t mile, uint8_t sell, int32_t qualities) {
        player.ForverData.UpdateWave(Night, wave);
        player.ForverData.ForverFloor = mile;
        wishes.SetAutoSell(sell);
        wishes.SetAutoSellQuality(qualities);
        wishes.SetForbidSummon(sell == 1);
    };
    const auto now = [&] {
        return std::array{player.ForverData.GetBattleData(Night)->Wave(), player.ForverData.ForverFloor(),
                          int32_t{wishes.AutoSell()}, wishes.AutoSellQuality(), int32_t{wishes.ForbidSummon()}};
    };
    player.InitNewPlayerData(Hero);
    come(36, 120, 1, 7);
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(now(), (std::array{36, 120, 1, 7, 1}));
    // Wave, mile and wishes all start from zero for a hero who has none of his own, and the values
    // of the first hero must survive in the meantime.
    player.InitNewPlayerData(Other);
    EXPECT_EQ(now(), (std::array{0, 0, 0, 0, 0})) << "he begins with the first wave, and keeps what he finds";
    come(6, 2, 2, 1);
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(now(), (std::array{36, 120, 1, 7, 1}));
    player.InitNewPlayerData(Other);
    EXPECT_EQ(now(), (std::array{6, 2, 2, 1, 0}));

    // Heroes of old saves had it in common, and keep it whoever comes between.
    for (const int32_t each : {Hero, Other}) {
        GameDataManager::SaveByteData(player.ForverData.GetUnlockHeroData(each)->HeroGameDataString() + "_own", 0);
    }
    // What is in common at this moment is 6, 2, 2, 1. The change to 7 and 3 afterwards is this
    // hero's own. The other one, entered later, therefore gets 6 and 2: neither his former 36 and
    // 120 nor the newer 7 and 3. The third, whose mark was not cleared, begins with zeros.
    player.InitNewPlayerData(Other); // who was played last, and goes on
    come(7, 3, 2, 1);
    player.InitNewPlayerData(Third);
    EXPECT_EQ(now(), (std::array{0, 0, 0, 0, 0}));
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(now(), (std::array{6, 2, 2, 1, 0}));

    // What is changed on the title holds for whoever is entered then.
    come(9, 5, 0, 7);
    ReachTitle();
    // Qualities are bits, and only the difference made on the title is carried over. From 7 to 14
    // bit 1 goes off and bit 8 comes on, which turns this hero's own 1 into 8. His selling mode 2
    // was not touched and stays.
    wishes.SetAutoSellQuality(14);
    player.InitNewPlayerData(Other);
    EXPECT_EQ(now(), (std::array{7, 3, 2, 8, 0})) << "one quality was switched off, and one on";
    ReachTitle();
    // Here the difference alone would not do. From 8 to 2 means bit 8 off and bit 2 on, which
    // would leave this hero's 7 as it is. His selling was off and is switched on now, and the
    // expected 2 is exactly the choice made on the title.
    wishes.SetAutoSell(1);
    wishes.SetAutoSellQuality(2);
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(now(), (std::array{9, 5, 1, 2, 0})) << "nothing is sold that he did not see chosen";
    // The wishes sit in a shared instance outside the fixture, so they are put back before the
    // test ends.
    wishes.SetAutoSell(0);
    wishes.SetAutoSellQuality(0);
    wishes.SetForbidSummon(false);
}

TEST_F(PlayerTest, NoHeroIsMadeWithoutARow) {
    player.ForverData.AddUnlockHero(777);
    player.InitNewPlayerData(777);
    EXPECT_FALSE(player.MyAvatarData);
    // Still new, so the first entry has not been used up by the failed attempt.
    EXPECT_EQ(player.ForverData.GetUnlockHeroData(777)->IsNewPlayer(), 1);
}

TEST_F(PlayerTest, AHeroWhoseRecordIsLostBeginsAnewAndIsSaved) {
    Enter();
    player.ForverData.GetUnlockHeroData(Hero)->HeroGameDataString = "";
    // The record made in place of the lost one must be tied to the hero again: the 77 written here
    // is found by the next Enter, where another fresh record would have none.
    Enter().Exp = 77;
    EXPECT_EQ(hero().Level(), 1);
    EXPECT_EQ(Enter().Exp(), 77);
}

TEST_F(PlayerTest, BonusesAboveTheirLimitsComeBackAsItems) {
    Enter();
    Stock({{DEFINE::ITEM_LUCKY_FRUIT_ID, 0}, {DEFINE::ITEM_CHICKEN_ID, 0}, {DEFINE::ITEM_DROGRAN_BLOOD_ID, 0}});
    // The surplus is 1001 luck, 2 strength and 19 hit points, which comes back as 3, 2 and 1
    // items. Agility stands exactly at 10000 and adds nothing to what is counted. The bonus itself
    // is cut to the limit, so another entry finds no surplus.
    hero().AddExtraAttr(eTechAttr::TECH_ATTR_LUCK_VALUE, 6001);
    hero().AddExtraAttr(eTechAttr::TECH_ATTR_STRENGTH_VALUE, 10002);
    hero().AddExtraAttr(eTechAttr::TECH_ATTR_AGILITY_VALUE, 10000);
    hero().AddExtraAttr(eTechAttr::TECH_ATTR_MAXHP_VALUE, 100019);
    Enter();
    EXPECT_EQ(Has(DEFINE::ITEM_LUCKY_FRUIT_ID), 3);
    EXPECT_EQ(Has(DEFINE::ITEM_CHICKEN_ID), 2);
    EXPECT_EQ(Has(DEFINE::ITEM_DROGRAN_BLOOD_ID), 1);
    EXPECT_EQ(hero().GetExtraAttr(eTechAttr::TECH_ATTR_LUCK_VALUE), 5000);
    EXPECT_EQ(hero().GetExtraAttr(eTechAttr::TECH_ATTR_MAXHP_VALUE), 100000);
}

TEST_F(PlayerTest, AMapBringsItsAttributesIntoTheBattle) {
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 44000001}, {"ExtraArg", 9}})});
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 9}})});
    HolderManager::m_MapBuffHolder.Init(
        {Row<MapBuffHolder>({{"Key", 1}}), Row<MapBuffHolder>({{"Key", 2}, {"AttrType", 101}})});
    // No hero is entered in this test, so the map is not made from his record as Wear makes its
    // pieces.
    const auto map = engine::MakeShared<ItemData>();
    map->ItemID = 44000001;
    // Attribute 2 comes twice and is added up, 1.5 + 2.0 = 3.5, instead of the later one replacing
    // the first.
    for (const auto& [key, value] : {std::pair{2, 1.5}, {1, 4.0}, {2, 2.0}}) {
        const auto attribute = engine::MakeShared<ItemAttr>();
        attribute->Key = key;
        attribute->Value = value;
        map->AddItemAttr(attribute, false);
    }
    player.SetCurrMapAttr(map);
    EXPECT_EQ(player.CurrPhypleMapItemID, 44000001);
    EXPECT_EQ(player.CurrPhypleMapData[2], 3.5);
    EXPECT_EQ(player.CurrPhypleMapData[1], 4);
    EXPECT_TRUE(player.CurrPhypleDoubleBoss);
    // With this id the item is no map. The call has to leave the current map as it was and not
    // clear it.
    map->ItemID = 30000001;
    player.SetCurrMapAttr(map);
    EXPECT_EQ(player.CurrPhypleMapItemID, 44000001);
}

// The player pulls the plug: what the last whole frame wrote is there, and nothing of a half one.
TEST_F(PlayerTest, AKilledGameKeepsEverything) {
    // The child opens the store itself after the fork, so the parent must let go of it first and
    // opens it again only when the child is gone.
    engine::Store::Close();
    int pipe[2];
    ASSERT_EQ(::pipe(pipe), 0);
    const pid_t game = fork();
    if (game == 0) {
        engine::Store::Open(m_path);
        Enter();
        player.AddGold(345, false);
        Wear({{eEquipAttr::ATTR_ATTACK, 12.5}});
        hero().SkillData()[0]->Level = 4;
        // Everything above belongs to the frame that is written whole here. The one gold added
        // afterwards must be missing later: 10000 + 345 = 10345.
        engine::Store::CommitFrame();
        player.AddGold(1, false); // of a frame that never ends
        (void)!write(pipe[1], "x", 1);
        // The child must not return, or it would run the rest of the test as a second copy. pause
        // comes back after a handled signal, hence the loop.
        for (;;) {
            pause();
        }
    }
    char ready = 0;
    // Waits for the byte that the child sends after its commit; without it the kill could come
    // before anything was written.
    EXPECT_EQ(read(pipe[0], &ready, 1), 1);
    kill(game, SIGKILL);
    // Collects the child, so that its hold on the store has ended before the parent opens it.
    waitpid(game, nullptr, 0);
    close(pipe[0]);
    close(pipe[1]);

    ASSERT_TRUE(engine::Store::Open(m_path));
    player.LoadForverData();
    player.InitNewPlayerData(Hero);
    EXPECT_EQ(player.ForverData.Gold(), 10345);
    ASSERT_EQ(hero().EquipData().size(), 1);
    EXPECT_EQ(hero().EquipData()[0]->GetItemAttr(0)->Value(), 12.5);
    EXPECT_EQ(hero().SkillData()[0]->Level(), 4);
}

// --- money, experience, levels ---

TEST_F(PlayerTest, MoneyStaysWithinItsLimits) {
    player.ForverData.Gold = 1'999'999'000;
    // Only 1000 more fit below the limit of 2,000,000,000, yet the call succeeds and the message
    // names the full 5000. Taking more than there is, on the other hand, is refused as a whole.
    EXPECT_TRUE(player.AddGold(5000, true));
    EXPECT_EQ(player.ForverData.Gold(), 2'000'000'000);
    EXPECT_THAT(Told(), ElementsAre("Award: 5000 of 41900101, quality 0"));
    EXPECT_FALSE(player.AddGold(-2'000'000'001, true));
    EXPECT_FALSE(player.AddGold(0, true));
    EXPECT_TRUE(player.AddGold(-2'000'000'000, true));
    EXPECT_EQ(player.ForverData.Gold(), 0);

    // Diamonds differ from gold in two ways: 0 is accepted, and a sum that would not fit is
    // refused and not cut. Spending is not announced for either, which is why no message is left
    // at the end.
    EXPECT_TRUE(player.AddDiamond(10, false));
    EXPECT_FALSE(player.AddDiamond(-11, false));
    EXPECT_FALSE(player.AddDiamond(std::numeric_limits<int32_t>::max(), false));
    EXPECT_TRUE(player.AddDiamond(0, true));
    EXPECT_TRUE(player.AddDiamond(-10, true));
    EXPECT_EQ(player.ForverData.Diamond(), 0);
    EXPECT_THAT(Told(), IsEmpty());
}

TEST_F(PlayerTest, WhoeverIsShortOfMoneyIsOfferedSome) {
    SetTexts({{Texts::AskToTradeForGold, "gold?"},
              {Texts::AskToLookAtDiamonds, "diamonds?"},
              {Texts::NotEnoughDiamonds, "too few"}});
    bool isOpen = false;
    uiPort.RechargeMediator.IsOpen = [&] { return isOpen; };
    player.ForverData.Gold = 100;
    // The amounts are negative because they are costs. Exactly 100 is enough; with one more the
    // player is asked whether to get some. The check itself takes nothing, as the last line of the
    // test confirms.
    EXPECT_TRUE(player.CheckGold(-100, nullptr));
    EXPECT_FALSE(player.CheckGold(-101, nullptr));
    EXPECT_FALSE(player.CheckDiamond(-1, nullptr, false));
    EXPECT_THAT(Told(), ElementsAre("Message: gold?", "Message: diamonds?"));
    // With the shop already open there is no sense in asking the player to open it, so gold gets
    // no message and diamonds only a short tip.
    isOpen = true; // the shop for it
    EXPECT_FALSE(player.CheckGold(-101, nullptr));
    EXPECT_FALSE(player.CheckDiamond(-1, nullptr, false));
    EXPECT_THAT(Told(), ElementsAre("Tip: too few"));
    isOpen = false;
    uiPort.RechargeMediator.SellsDiamonds = [] { return false; }; // nobody takes the money
    EXPECT_FALSE(player.CheckDiamond(-1, nullptr, false));
    EXPECT_THAT(Told(), ElementsAre("Tip: too few"));
    uiPort.RechargeMediator.SellsDiamonds = [] { return true; };
    EXPECT_EQ(player.ForverData.Gold(), 100);
}

TEST_F(PlayerTest, ExperienceMakesLevels) {
    // Up to level 49 the numbers follow 250 × level², and at 50 and 99 they follow 500 × level²,
    // so 49 needs 600,250 and 50 already 1,250,000.
    const std::pair<int32_t, int32_t> needed[] = {{1, 250},        {49, 600'250},    {50, 1'250'000},
                                                  {99, 4'900'500}, {100, 6'000'000}, {700, 2'000'000'000}};
    for (const auto& [level, exp] : needed) {
        EXPECT_EQ(AvatarDataManager::GetMaxExp(level), exp) << level;
    }

    Enter();
    // Level 1 takes 250 and level 2 takes 1000, so 1 is left over at level 3, with a skill point
    // for each level gained. The level is also copied to the list of unlocked heroes.
    player.AddExp(1251, true);
    EXPECT_EQ(hero().Level(), 3);
    EXPECT_EQ(hero().Exp(), 1);
    EXPECT_EQ(hero().LeftSkillPoint(), 2);
    EXPECT_EQ(player.ForverData.GetUnlockHeroData(Hero)->HeroLevel(), 3);
    EXPECT_THAT(Told(), ElementsAre("Award: 1251 of 41900104, quality 0"));

    hero().Level = 99;
    hero().Exp = 0;
    // 4,900,500 lead to level 100. The next 6,000,000 are used up as well but bring neither a
    // level nor a point, and 10 remain. After that experience is neither added nor announced.
    player.AddExp(4'900'500 + 6'000'000 + 10, false); // one level too many
    EXPECT_EQ(hero().Level(), 100);
    EXPECT_EQ(hero().Exp(), 10);
    EXPECT_EQ(hero().LeftSkillPoint(), 3);
    player.AddExp(5, true);
    EXPECT_EQ(hero().Exp(), 10);
    EXPECT_THAT(Told(), IsEmpty());

    hero().Level = 130; // reached while the highest level was higher
    // A hero above today's limit is neither raised further nor pushed back, and gets no points.
    player.LevelUp(140);
    EXPECT_EQ(hero().Level(), 130);
    EXPECT_EQ(hero().LeftSkillPoint(), 3);
}

// --- the hero's numbers ---

TEST_F(PlayerTest, ABareHeroHasWhatItsRowGives) {
    Enter();
    // This is a reference to the player's own card, so the checks after LevelUp and AddStrength
    // read the new values without asking for it again.
    const stCharacterCard& card = player.CurrCharacterCard();
    // The comparison is exact. Values that have no exact binary form are written as float, because
    // 0.05f widened to double is not the same number as 0.05.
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

    // Ten levels bring strength from 10 to 30: 4 × 30 + 100 = 220 hit points and 30 + 5 = 35
    // attack. Each point added by hand then counts twice, 30 + 6 = 36.
    player.LevelUp(11);
    EXPECT_EQ(card.GetAttr(ATTR_MAXHP), 220);
    EXPECT_EQ(card.GetAttr(ATTR_ATTACK), 35);
    player.AddStrength(3);
    EXPECT_EQ(card.GetAttr(ATTR_STRENGTH), 36);
}

TEST_F(PlayerTest, EverySourceAddsToTheNumbers) {
    // The last argument is the key of a second TechHolder row, whose fixed bonus depends on the
    // hero's strength. The 50 hit points from skills further down come from it.
    const auto passive = [](int32_t key, int32_t techID, int32_t grows) {
        return Row<SkillUpHolder>({{"Key", key}, {"SkillId", techID}, {"StrengthPreAdd", grows}});
    };
    HolderManager::m_SkillUpHolder.Init({passive(501, 1, 2)});
    HolderManager::m_TechHolder.Init({Row<TechHolder>({{"Key", 1},
                                                       {"Strength", IntList{2, 500}},
                                                       {"Livevaluemax", IntList{2, 500}},
                                                       {"FinalAttackvaluemax", IntList{2, 2500}}}),
                                      Row<TechHolder>({{"Key", 2}, {"Livevaluemax", IntList{1, 100}}})});
    Enter();
    Wear({{eEquipAttr::ATTR_STRENGTH, 10},
          {eEquipAttr::ATTR_STRENGTH_PERCENT, 0.5},
          {eEquipAttr::ATTR_CRITRATE, 0.4},
          {eEquipAttr::ATTR_MAXHP_PERCENT, 0.1},
          {eEquipAttr::ATTR_HPRECOVER_PERCENT, 0.01},
          {eEquipAttr::ATTR_EMO_ADD, 0.25},
          {eEquipAttr::ATTR_SKILLLEVEL, 2.9}}); // so the skill works at level 2
    // The second argument chooses the kind of bonus: 3 adds a fixed 5, and 2 adds 40 %.
    Turn(eTarotEffectType::Strength, 3, 5);
    Turn(eTarotEffectType::Strength, 2, 40);
    player.UpdateAvatarCard();
    const stCharacterCard& card = player.CurrCharacterCard();
    // 10 + 10 + 5, and of these 25 half, a tenth and two fifths more
    EXPECT_EQ(card.GetAttr(ATTR_STRENGTH), 50);
    // 4 × 50 + 100 = 300; a tenth from equipment, a tenth and 50 from skills
    EXPECT_EQ(card.GetAttr(ATTR_MAXHP), 410);
    EXPECT_EQ(card.GetAttr(ATTR_HPRECOVER_VALUE), 9); // 5 + 1 + a hundredth of 330
    // 55 × 1.5 is 82.5, and the card drops the half. The recovery above likewise comes to 9.3 and
    // is shown as 9.
    EXPECT_EQ(card.GetAttr(ATTR_ATTACK), 82);         // (50 + 5) × 1.5
    EXPECT_EQ(card.GetAttr(ATTR_CRITRATE), 0.3f);     // the most
    EXPECT_EQ(card.GetAttr(ATTR_EMO_ADD), 0.25);
    // 2.9 additional levels count as 2, and the sum never falls below 1.
    EXPECT_EQ(player.GetExtraLevel(5), 7);
    EXPECT_EQ(player.GetExtraLevel(-9), 1);
}

TEST_F(PlayerTest, AFighterKeepsItsPartOfLifeAndMana) {
    // Plays the fighter on the field: the functions below read and write this struct in place of a
    // real one. The buff of 60 is part of his maximum but not of the card, so he starts with 70 of
    // 200, which is 35 %.
    struct {
        int64_t hp = 70;
        int32_t mp = 40;
        stCharacterCard card;
    } fighter;
    Enter();
    fighter.card = player.CurrCharacterCard(); // 140 and 80
    featuresPort.BattleScene.BattleType = [] { return 3; };
    featuresPort.Avatar.GetHp = [&] { return fighter.hp; };
    featuresPort.Avatar.GetMp = [&] { return fighter.mp; };
    featuresPort.Avatar.GetMaxHp = [&] {
        return static_cast<int64_t>(fighter.card.GetAttr(ATTR_MAXHP)) + 60;
    }; // a buff
    featuresPort.Avatar.GetMaxMp = [&] { return static_cast<int32_t>(fighter.card.GetAttr(ATTR_MAXMP)); };
    featuresPort.Avatar.SetHp = [&](int64_t hp) { fighter.hp = hp; };
    featuresPort.Avatar.SetMp = [&](int32_t mp) { fighter.mp = mp; };
    featuresPort.Avatar.UpdateOriginCard = [&](const stCharacterCard& card) { fighter.card = card; };

    player.UpdateAvatarCard();
    EXPECT_EQ(fighter.hp, 70); // nothing has changed
    // The share is taken from the maximum before the change and applied to the one after it: 220 +
    // 60 = 280 hit points, and half of 130 mana is 65.
    player.LevelUp(11);        // 80 more hit points and 50 more mana
    EXPECT_EQ(fighter.hp, 98); // 35 % of 280
    EXPECT_EQ(fighter.mp, 65);
    // This runs during the update, after the new card has been handed over, and lowers the maximum
    // from 130 to 65. The share must be applied after it: half of 65 is 32.5, rounded to 33.
    featuresPort.Avatar.ResetPhypleMapBuff = [&] { // takes half of the mana away
        fighter.card.SetAttr(ATTR_MAXMP, fighter.card.GetAttr(ATTR_MAXMP) / 2);
    };
    player.UpdateAvatarCard();
    // The second update must not wear the mana down. It would if the share were measured while the
    // card is back at 130 and not yet halved.
    player.UpdateAvatarCard();
    EXPECT_EQ(fighter.mp, 33); // still a half
    // The maximum falls from 280 to 200, and 1 × 200 / 280 is about 0.7. A fighter who is alive
    // must not end at 0 by that.
    fighter.hp = 1;
    hero().Level = 1;
    player.UpdateAvatarCard();
    EXPECT_EQ(fighter.hp, 1);
    fighter.hp = 0;
    player.AddStrength(1);
    EXPECT_EQ(fighter.hp, 0); // dead is dead
}

TEST_F(PlayerTest, ANewLevelRefillsAFighterHoweverMuchHeHolds) {
    int64_t hp = 1;
    int32_t mp = 1;
    Enter();
    SetCurrentState(eGameState::Battle);
    // The hit points go beyond two million, which the sum has to bear. Adding at least the full
    // maximum refills him whatever he had left.
    featuresPort.Avatar.GetMaxHp = [] { return 2'400'000; };
    featuresPort.Avatar.GetMaxMp = [] { return 300'000; };
    featuresPort.Avatar.AddHp = [&](int64_t more) { hp += more; };
    featuresPort.Avatar.AddMp = [&](int32_t more) { mp += more; };
    player.LevelUp(11);
    EXPECT_GE(hp, 2'400'000);
    EXPECT_GE(mp, 300'000);
}

TEST_F(PlayerTest, SkillsRaiseOddsAndDrops) {
    Enter();
    // 1000 stands for a tenth. Skill 501 gives 0.1, skill 502 nothing because it is active, and
    // skill 700 gives 0.05.
    HolderManager::m_SkillUpHolder.Init({Row<SkillUpHolder>({{"Key", 501}, {"LeaderOdds", 1000}}),
                                         Row<SkillUpHolder>({{"Key", 502}, {"LeaderOdds", 1000}, {"SkillType", 1}}),
                                         Row<SkillUpHolder>({{"Key", 700}, {"LeaderOdds", 500}})});
    HolderManager::m_JewelHolder.Init(
        {Row<JewelHolder>({{"Key", 1}, {"jewel1", 5}, {"jewel2", 6}, {"jewel3", 7}, {"SkillupId", 700}})});
    // The three jewels of the row sit in three different pieces and bring skill 700 only together.
    // The card is updated afterwards, since neither Wear nor the jewel does that.
    for (const int32_t jewel : {5, 6, 7}) {
        Wear({});
        hero().EquipData().back()->JewelID = jewel;
    }
    player.UpdateAvatarCard();
    EXPECT_FLOAT_EQ(player.ExtraLeaderOdds(), 0.15f);
    player.ForverData.TotalPayState = 1;
    EXPECT_EQ(player.ExtraDropItem(), 0);
    player.ForverData.TotalPayState = 2;
    EXPECT_EQ(player.ExtraDropItem(), 1);
}

// --- purchases ---

TEST_F(PlayerTest, WhatIsPaidForIsHandedOver) {
    using Goods = std::vector<IntList>;
    SetTexts({{1, "Anna"}, {2, "Bert"}, {Texts::HeroWalksWithYou, "%s!"}, {Texts::MercenaryJoined, "%s!"}});
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 45010001}, {"Quality", 4}, {"MaxPileNum", 99}}),
                                      Row<ItemHolder>({{"Key", 45010002}, {"ScriptID", 29}, {"ScriptArg", "5"}})});
    HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 60}, {"Name", 2}})});
    HolderManager::m_PlayerHolder.Init(
        {HeroRow({{"NpcName", 2}}), Row<PlayerHolder>({{"Key", 10202}, {"NpcName", 1}})});
    const auto article = [](int32_t key, int32_t type, const Goods& goods, const IntList& extra = {}) {
        return Row<ShopHolder>(
            {{"Key", key}, {"ShopType", type}, {"GetItem", goods}, {"ExtraItem", extra}, {"Price", IntList{6, 1}}});
    };
    // The odd articles are deliberate: a lone id without a count, an id without an item row, an
    // article without goods, and one without a price. The first two are passed over while the rest
    // of the article is still given.
    HolderManager::m_ShopHolder.Init({article(1, 1, {{300}}, {45010001, 2}), article(2, 1, {{300}}, {45010001}),
                                      article(4001, 7, {{45010001, 3}, {45010001}, {99, 1}}), article(4003, 7, {}),
                                      article(8, 8, {{Hero}, {10202}}), article(9, 9, {{60}}),
                                      article(10, 10, {{45010002}, {45010001}, {10303}}), article(3, 3, {{5}}),
                                      Row<ShopHolder>({{"Key", 5}, {"ShopType", 7}})});
    Enter();
    const struct {
        int32_t shopID;
        int32_t paid;
        std::vector<std::string> told;
    } cases[] = {
        {1, 300, {"Award: 300 of 41900102, quality 0", "Award: 2 of 45010001, quality 4"}},
        {2, 300, {"Award: 300 of 41900102, quality 0"}},
        {4001, 60, {"Award: 3 of 45010001, quality 4"}},
        {4003, 60, {}},
        {8, 60, {"Tip: Anna!"}}, // the other one is there already
        {9, 60, {"Tip: Bert!"}},
        {10, 60, {}},
        {3, 0, {}},
        {5, 0, {}},
        {6, 0, {}},
    };
    int32_t total = 0;
    // For type 1 the amount paid is counted as the diamonds bought, 300. For the others it is ten
    // times the first number in Price, so 6 gives 60. An article of type 3, one without a price
    // and one without a row count nothing.
    for (const auto& each : cases) {
        player.PayCallBack(each.shopID);
        EXPECT_EQ(Told(), each.told) << each.shopID;
        total += each.paid;
        EXPECT_EQ(player.ForverData.TotalPay(), total) << each.shopID;
    }
    // 2 from article 1 and 3 from article 4001. The same item in article 10 is not handed out, nor
    // is the lone id in article 2.
    EXPECT_EQ(Has(45010001), 5);
    EXPECT_EQ(hero().MyMercenaryData().size(), 1);
    EXPECT_EQ(player.ForverData.Diamond(), 600);
    EXPECT_EQ(player.ForverData.BuyGift(), 1);
    EXPECT_EQ(player.ForverData.FirstRecharge(), 1); // the thanks for the first pack are still to be had
    // Article 4003 was bought above too, but left the 1 alone so that the thanks were not lost.
    // Only from 0 does it lead to 2.
    player.ForverData.FirstRecharge = 0;
    player.PayCallBack(4003);
    EXPECT_EQ(player.ForverData.FirstRecharge(), 2);
    // This comes from the script item in article 10, whose ScriptArg is 5; the same article
    // unlocks hero 10303 without a message.
    EXPECT_EQ(player.ForverData.ExtraDropRate(), 5);
    EXPECT_FALSE(player.ForverData.IsHeroLocked(10202) || player.ForverData.IsHeroLocked(10303));
    EXPECT_EQ(player.ForverData.GetUnlockHeroData(Hero)->IsNewPlayer(), 0); // as it was
    EXPECT_EQ(hero().IsBuyMercenary(), 1);
    EXPECT_EQ(player.ForverData.TotalPayState(), 0);
    // The total was 900 after the list and 960 after the second 4003; this one makes it 1260. The
    // next state lies between the last two.
    player.PayCallBack(1);
    EXPECT_EQ(player.ForverData.TotalPayState(), 1);
}

TEST_F(PlayerTest, GoodsWaitUntilTheyCanBeHandedOver) {
    HolderManager::m_MercenaryHolder.Init({Row<MercenaryHolder>({{"Key", 60}, {"SkillNum", 2}})});
    HolderManager::m_ShopHolder.Init(
        {Row<ShopHolder>({{"Key", 7}, {"ShopType", 7}, {"GetItem", std::vector<IntList>{{45010001, 2}}}}),
         Row<ShopHolder>({{"Key", 9}, {"ShopType", 9}, {"GetItem", std::vector<IntList>{{60}}}})});
    HolderManager::m_ItemHolder.Init({Row<ItemHolder>({{"Key", 45010001}, {"MaxPileNum", 99}})});
    // Without a hero there is nobody to receive anything, so both purchases are written down as
    // text, each with its kind, its id and, for items, the count.
    player.PayCallBack(7);
    player.PayCallBack(9);
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("item~45010001~2", "mercenary~60"));
    EXPECT_THAT(Told(), IsEmpty());

    Enter();
    player.GiveHeldGoods();
    EXPECT_EQ(Has(45010001), 2);
    EXPECT_THAT(player.ForverData.HeldGoods(), IsEmpty());
    // One came from the held goods, so nine more fill the list to ten.
    while (hero().MyMercenaryData().size() < 10) {
        hero().AddMercenary(hero().MakeRecord<MercenaryData>(), true);
    }
    player.PayCallBack(9);
    // This time the buyer is known, and his id is kept in the entry so that the mercenary reaches
    // him and no other hero.
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("mercenary~60~10101"));
    hero().RemoveMercenary(hero().MyMercenaryData().back(), true);
    // Freeing a place is enough; the entry is delivered by the next Update without another call to
    // GiveHeldGoods. The list is full again afterwards.
    BrioCallBackManager::GetInst().Update();
    EXPECT_THAT(player.ForverData.HeldGoods(), IsEmpty());
    EXPECT_EQ(hero().MyMercenaryData().size(), 10);
    player.GiveFriend(60, {11, 12}); // so do those that friends send
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("friend~60~10101~11~12"));
    // A try that fails for lack of room must leave the entry in place, with its skills, and
    // neither lose nor double it.
    player.GiveHeldGoods();
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("friend~60~10101~11~12"));
    hero().RemoveMercenary(hero().MyMercenaryData().back(), true);
    BrioCallBackManager::GetInst().Update();
    EXPECT_THAT(player.ForverData.HeldGoods(), IsEmpty());
    EXPECT_THAT(hero().MyMercenaryData().back()->UnActiveSkill(), ElementsAre(11, 12));

    // The channel tells at the title of what was paid in the town.
    player.MyAvatarData = nullptr;
    // With nobody entered, the hero chosen last counts as the buyer. That is why the entry carries
    // his id here, unlike the one made at the start of the test.
    player.ForverData.LastChooseHero = Hero;
    player.PayCallBack(9);
    EXPECT_THAT(player.ForverData.HeldGoods(), ElementsAre("mercenary~60~10101"));
}
