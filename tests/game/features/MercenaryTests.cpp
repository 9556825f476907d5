/*
 * Follows mercenaries from being drawn and hired through experience, evolution and the trial to
 * being dismissed, and checks the attributes they fight with. The fixture supplies one mercenary
 * of quality 1 and one of quality 7 with otherwise equal rows, and Hire puts either into the
 * hero's list at a chosen level. The tests then call MercenaryManager and look at the shared
 * mercenary record, the hero's list and the player's gold and items. Refused calls are checked for
 * their reason, and often for having taken nothing.
 */
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/tables/SkillTables.hpp"
#include "game/tables/StageTables.hpp"

using namespace game;
using namespace EnumAttr;
using testing::AllOf;
using testing::Each;
using testing::ElementsAre;
using testing::Ge;
using testing::Le;
using testing::SizeIs;

namespace {

constexpr int32_t Scout = 40001;
constexpr int32_t Legend = 40007;
constexpr int32_t Iron = 49000001; // what their evolutions take

class Mercenaries : public FeaturesTest {
protected:
    using Mercenary = MercenaryManager::Mercenary;

    // In Hp, Attack and Defence the first number is the value at level 1 and the second the growth
    // per level. SkillNum lets two of the three listed skills be drawn.
    Mercenaries() {
        const auto row = [](int32_t id, int32_t quality) {
            return Row<MercenaryHolder>({{"Key", id},
                                         {"Quality", quality},
                                         {"Cost", IntList{Iron, 10}},
                                         {"Hp", IntList{1000, 100}},
                                         {"Attack", IntList{50, 5}},
                                         {"Defence", IntList{20, 2}},
                                         {"SkillNum", 2},
                                         {"PhyleSkill", 1},
                                         {"UnActiveSkillList", IntList{11, 12, 13}}});
        };
        HolderManager::m_MercenaryHolder.Init({row(Scout, 1), row(Legend, 7)});
    }

    // Hires free of charge and with the row's exact numbers, as the last argument of
    // CreateMercenary switches the spread off. Level and Exp are written directly afterwards, so
    // the attributes stay those of level 1, even at level 390.
    Mercenary Hire(int32_t id = Scout, int32_t level = 1, bool fullStar = false) {
        const Mercenary made = mercenaries.CreateMercenary(id, 0, true);
        EXPECT_TRUE(mercenaries.EmployMercenary(made, false));
        made->Level = level;
        made->Exp = fullStar ? MercenaryManager::GetMaxExp(level) : 0;
        return made;
    }

    MercenaryManager& mercenaries = MercenaryManager::GetInst();
};

} // namespace

TEST_F(Mercenaries, AreDrawnAroundTheirRow) {
    const Mercenary special = mercenaries.CreateMercenary(Scout, 2, true);
    EXPECT_EQ(special->MaxHp(), 1000);
    EXPECT_EQ(special->DefenceRate(), 2);
    EXPECT_EQ(special->Pos(), 2);
    EXPECT_THAT(special->UnActiveSkill(), AllOf(SizeIs(2), Each(AllOf(Ge(11), Le(13)))));
    // Without the flag values spread by a fifth either way: 1000 gives 800 to 1200, and 5 gives 4
    // to 6, with a little room above for rounding.
    for (int i = 0; i < 50; ++i) {
        const Mercenary drawn = mercenaries.CreateMercenary(Scout, 0, false);
        EXPECT_THAT(drawn->MaxHp(), AllOf(Ge(800), Le(1200)));
        EXPECT_THAT(drawn->AttackRate(), AllOf(Ge(4), Le(6.001)));
    }
    // A granted mercenary gets the upper end, 1000 × 1.2 and 100 × 1.2, and only as many of the
    // given skills as SkillNum allows.
    EXPECT_TRUE(mercenaries.SpecialMercenary(Scout, {7, 8, 9}));
    const Mercenary granted = hero().MyMercenaryData().back();
    EXPECT_EQ(granted->MaxHp(), 1200);
    EXPECT_FLOAT_EQ(static_cast<float>(granted->HpRate()), 120);
    EXPECT_THAT(granted->UnActiveSkill(), ElementsAre(7, 8));
}

TEST_F(Mercenaries, HaveTenPlaces) {
    // The third one is moved from 2 to 3, which leaves a gap that the next one hired has to fill.
    for (const int32_t place : {0, 1, 3}) {
        Hire()->Pos = static_cast<uint8_t>(place);
    }
    EXPECT_EQ(Hire()->Pos(), 2);
    EXPECT_FALSE(mercenaries.EmployMercenary(hero().MyMercenaryData()[0], false)); // is there already
    EXPECT_FALSE(mercenaries.EmployMercenary(mercenaries.CreateMercenary(777, 0, true), false));
    // Four are there by now, so six more make the list full for hired and granted ones alike.
    for (int i = 0; i < 6; ++i) {
        Hire();
    }
    EXPECT_FALSE(mercenaries.EmployMercenary(mercenaries.CreateMercenary(Scout, 0, true), false));
    EXPECT_FALSE(mercenaries.SpecialMercenary(Scout, {}));
    EXPECT_EQ(hero().MyMercenaryData().size(), 10);
}

TEST_F(Mercenaries, FromTheShopArePaidFor) {
    const Mercenary offer = mercenaries.CreateMercenary(Scout, 1, true);
    hero().AddMercenaryShop(offer, true);
    const int32_t price = mercenaries.GetEmployPrice(offer);
    // One gold short, the offer is refused. With the exact price it leaves the shop, and its place
    // changes from 1 in the shop to 0, the first free one in the hero's list.
    player.ForverData.Gold = price - 1;
    EXPECT_FALSE(mercenaries.EmployMercenary(offer, true));
    player.ForverData.Gold = price;
    EXPECT_TRUE(mercenaries.EmployMercenary(offer, true));
    EXPECT_EQ(player.ForverData.Gold(), 0);
    EXPECT_TRUE(hero().MercenaryShopData().empty());
    EXPECT_EQ(offer->Pos(), 0);
}

TEST_F(Mercenaries, NeedMoreExperienceWithEachStar) {
    // A star has 30 levels, and these numbers are 50 × star² × level² with the level counted
    // within the star: level 60 is the 30th of the second star, so 50 × 4 × 900 = 180000.
    const std::pair<int32_t, int32_t> cases[] = {{1, 50}, {2, 200}, {30, 45000}, {31, 200}, {60, 180000}, {61, 450}};
    for (const auto& [level, exp] : cases) {
        EXPECT_EQ(MercenaryManager::GetMaxExp(level), exp) << "level " << level;
    }
}

TEST_F(Mercenaries, OfOlderSavesCatchUpOnce) {
    const Mercenary scout = Hire(Scout, 11);
    // The ten levels gained by level 11 each lacked 3 attack, so 30 are added to the 50. The
    // second round must add nothing, because the rate is already right.
    scout->AttackRate = 2; // of five
    for (int start = 0; start < 2; ++start) {
        mercenaries.CatchUp();
        EXPECT_EQ(scout->AttackRate(), 5);
        EXPECT_EQ(scout->Attack(), 50 + 3 * 10);
    }
}

TEST_F(Mercenaries, WaitAtTheEndOfAStarUntilTheyEvolve) {
    const Mercenary scout = Hire();
    // 50 and 200 pay for two levels and 7 remain. Growth is spread by a fifth as well, so two
    // levels bring 160 to 240 hit points.
    mercenaries.AddMercenaryExp(scout, 50 + 200 + 7);
    EXPECT_EQ(scout->Level(), 3);
    EXPECT_EQ(scout->Exp(), 7);
    EXPECT_THAT(scout->MaxHp(), AllOf(Ge(1160), Le(1240)));
    EXPECT_EQ(mercenaries.EvolveMercenary(scout), MercenaryManager::Evolving::StarNotFull);

    // The surplus is dropped at the last level of the star: Exp stops at its 45000, and more of it
    // no longer raises the attributes.
    mercenaries.AddMercenaryExp(scout, 1'000'000'000);
    EXPECT_EQ(scout->Level(), 30);
    EXPECT_EQ(scout->Exp(), 45000);
    const int32_t hp = scout->MaxHp();
    mercenaries.AddMercenaryExp(scout, 1000);
    EXPECT_EQ(scout->MaxHp(), hp);
    EXPECT_EQ(MercenaryManager::GetShowLevel(scout), 30);
    scout->Exp = 44'000; // there without being full
    for (const int32_t exp : {44'100, 45'000}) {
        mercenaries.AddMercenaryExp(scout, exp == 44'100 ? 100 : 5000);
        EXPECT_EQ(scout->Exp(), exp);
    }

    // Both are short here, so the first answer shows that gold is looked at before material. The
    // second shows that no gold is taken when the material is missing.
    Stock({{Iron, 9}});
    player.ForverData.Gold = 99'999;
    EXPECT_EQ(mercenaries.EvolveMercenary(scout), MercenaryManager::Evolving::TooLittleGold);
    player.ForverData.Gold = 100'000;
    EXPECT_EQ(mercenaries.EvolveMercenary(scout), MercenaryManager::Evolving::TooLittleMaterial);
    EXPECT_EQ(player.ForverData.Gold(), 100'000);
    Stock({{Iron, 12}});
    EXPECT_EQ(mercenaries.EvolveMercenary(scout), MercenaryManager::Evolving::Done);
    EXPECT_EQ(player.ForverData.Gold(), 0);
    EXPECT_EQ(Has(Iron), 2);
    EXPECT_EQ(scout->Level(), 31);
    EXPECT_EQ(scout->Exp(), 0);
    EXPECT_EQ(scout->MaxHp(), static_cast<int32_t>(hp * 1.2));

    // Level 390 is the end of the thirteenth star, after which there is nothing to evolve to.
    EXPECT_EQ(mercenaries.EvolveMercenary(Hire(Scout, 390, true)), MercenaryManager::Evolving::LastStar);
    EXPECT_EQ(mercenaries.EvolveMercenary(nullptr), MercenaryManager::Evolving::Unknown);
}

TEST_F(Mercenaries, LeaveTheirMaterialWhenTheyGo) {
    Stock({{Iron, 0}});
    // Level 61 lies in the third star, so two evolutions at 10 iron each come back as 20. Level 30
    // has had none and returns nothing. Dismissing the chosen fighter also sets the fight position
    // to 255, which means nobody.
    const Mercenary veteran = Hire(Scout, 61);
    hero().MercenaryFightPos = veteran->Pos();
    EXPECT_EQ(mercenaries.GetCurrFightMercenary(), veteran);
    EXPECT_TRUE(mercenaries.FireMercenary(veteran));
    EXPECT_FALSE(mercenaries.FireMercenary(veteran)); // has gone
    EXPECT_EQ(Has(Iron), 20);
    EXPECT_EQ(hero().MercenaryFightPos(), 255);
    EXPECT_FALSE(mercenaries.GetCurrFightMercenary());
    EXPECT_TRUE(mercenaries.FireMercenary(Hire(Scout, 30)));
    EXPECT_EQ(Has(Iron), 20);
}

TEST_F(Mercenaries, ProveThemselvesInATrial) {
    Stock({{DEFINE::ITEM_MERCENARY_PROMOTION_PASS, 0}});
    const Mercenary legend = Hire(Legend, 390, true);
    // He is legendary and fully grown, so only the pass is missing. None of the refusals that
    // follow may use up the one he gets next.
    EXPECT_EQ(mercenaries.JoinMercenaryTrial(legend), MercenaryManager::Trial::NoPass);
    Stock({{DEFINE::ITEM_MERCENARY_PROMOTION_PASS, 1}});
    const Mercenary scout = Hire(Scout, 390, true);
    hero().MercenaryFightPos = scout->Pos();
    EXPECT_EQ(mercenaries.JoinMercenaryTrial(scout), MercenaryManager::Trial::NotLegendary);
    EXPECT_EQ(mercenaries.JoinMercenaryTrial(Hire(Legend, 360, true)), MercenaryManager::Trial::NotGrown);
    EXPECT_EQ(mercenaries.JoinMercenaryTrial(legend), MercenaryManager::Trial::NotGrown); // there is no such battle
    EXPECT_EQ(Has(DEFINE::ITEM_MERCENARY_PROMOTION_PASS), 1);

    HolderManager::m_ChallengeHolder.Init({Row<ChallengeHolder>({{"Key", 3001}, {"MapID", 4}})});
    int32_t entered = 0;
    featuresPort.CBattleSceneLoading.EnterScene = [&](int32_t mapID) { entered = mapID; };
    // While the trial runs the legend is the current fighter, although MercenaryFightPos was set
    // to the scout, who is back once the trial is left.
    EXPECT_EQ(mercenaries.JoinMercenaryTrial(legend), MercenaryManager::Trial::Begins);
    EXPECT_EQ(entered, 4);
    EXPECT_EQ(player.CurrChallengeID, 3001);
    EXPECT_TRUE(mercenaries.IsInTrial());
    EXPECT_EQ(mercenaries.GetCurrFightMercenary(), legend);
    mercenaries.LeaveTrial();
    EXPECT_FALSE(mercenaries.IsInTrial());
    EXPECT_EQ(mercenaries.GetCurrFightMercenary(), scout);
}

TEST_F(Mercenaries, FightWithWhatTheirHeroGivesThem) {
    const auto skill = [](int32_t id, int32_t tech, int32_t summon = 0, int32_t type = 0) {
        return Row<SkillUpHolder>(
            {{"Key", id}, {"SkillId", tech}, {"SummonSkillID", summon}, {"SkillType", type}, {"SkillName", id}});
    };
    HolderManager::m_SkillUpHolder.Init(
        {skill(1, 101), skill(11, 102), skill(501, 0, 21), skill(502, 0, 22), skill(21, 103), skill(22, 103, 0, 1)});
    // The first number of a pair tells a fixed amount (1) from ten-thousandths (2). Skill 11 is
    // there twice and counts twice: (1000 + 500) × 1.2 = 1800 attack, and twice a hundredth of
    // 1000 hit points is 20 recovery.
    HolderManager::m_TechHolder.Init(
        {Row<TechHolder>({{"Key", 101}, {"Attackvaluemax", IntList{1, 500}}, {"Baojilv", IntList{2, 1000}}}),
         Row<TechHolder>({{"Key", 102}, {"Attackvaluemax", IntList{2, 1000}}, {"Shengminghuifu", IntList{2, 100}}}),
         Row<TechHolder>({{"Key", 103}, {"Fangyuvalue", IntList{1, 30}}})});
    const Mercenary scout = Hire();
    scout->Attack = 1000;
    scout->UnActiveSkill = {11, 11};
    // The hero's skills reach the mercenary through SummonSkillID, and only if GetCard is asked to
    // include them. Skill 21 then gives 30 defence per level: 20 + 2 × 30 = 80.
    for (const int32_t learned : {501, 502}) {
        const auto record = hero().MakeRecord<SkillData>();
        record->SkillUpID = learned;
        record->Level = 2;
        hero().AddSkill(record, true);
    }

    const stCharacterCard shown = mercenaries.GetCard(scout, false);
    const std::pair<int32_t, double> expected[] = {
        {ATTR_ATTACK, 1800},   {ATTR_DEFENSE, 20},         {ATTR_MAXHP, 1000},  {ATTR_MAXMP, 0},
        {ATTR_CRITRATE, 0.15}, {ATTR_CRITHURT, 0.5},       {ATTR_SPEED, 1},     {ATTR_ATTACKSPEED, 1},
        {ATTR_DODGERATE, 0},   {ATTR_HPRECOVER_VALUE, 20}, {ATTR_MAX_BINGO, 1}, {ATTR_MAX_SUCK_BLOOD, 10},
    };
    for (const auto& [attribute, value] : expected) {
        EXPECT_NEAR(shown.GetAttr(attribute), value, 1e-6) << "attribute " << attribute;
    }
    // By a skill of level 2; active ones give none.
    EXPECT_EQ(mercenaries.GetCard(scout, true).GetAttr(ATTR_DEFENSE), 80);
    EXPECT_EQ(mercenaries.GetCard(nullptr, true), stCharacterCard());
}

TEST_F(Mercenaries, LearnOtherSkillsForAnItem) {
    Stock({{DEFINE::ITEM_MERCENARY_REFRESH_ID, 1}});
    const Mercenary scout = Hire();
    // There is one item only, so the call with nullptr must not use it up. The new skills replace
    // all three old ones and keep to SkillNum.
    scout->UnActiveSkill = {99, 99, 99};
    EXPECT_EQ(mercenaries.RefreshSkill(nullptr), MercenaryManager::Training::Unknown);
    EXPECT_EQ(mercenaries.RefreshSkill(scout), MercenaryManager::Training::Done);
    EXPECT_THAT(scout->UnActiveSkill(), AllOf(SizeIs(2), Each(Le(13))));
    EXPECT_EQ(mercenaries.RefreshSkill(scout), MercenaryManager::Training::NoItem);
}

TEST_F(Mercenaries, HaveGrades) {
    // The grade goes by the rate divided by the row's rate, which is 1 here. Exactly 1.1 is still
    // an a, and exactly 0.9 still a b.
    const std::pair<double, std::string> cases[] = {{1.18, "ss"}, {1.11, "s"}, {1.1, "a"},
                                                    {1, "a"},     {0.9, "b"},  {0.89, "c"}};
    for (const auto& [rate, grade] : cases) {
        EXPECT_EQ(MercenaryManager::GetRateSprite(rate, 1), grade) << rate;
    }
}
