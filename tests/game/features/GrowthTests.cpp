// God road, relics, special weapon, the lamplighter's blessings.
#include "FeaturesTest.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/growth/GodRoadManager.hpp"
#include "game/features/growth/ProtectUp.hpp"
#include "game/features/growth/ReliceManager.hpp"
#include "game/features/growth/WeaponManager.hpp"

using namespace game;

namespace {

using Groups = std::vector<IntList>;

// In the conditions every group has to be met, and one learned node is enough to meet a group. A
// group of just 0 asks for nothing. Each node costs 2 stones.
FileStreamElement Node(int32_t id, const Groups& conditions, int32_t sort = 1, int32_t extra = 0, int32_t arg = 0) {
    return Row<GodRoadHolder>({{"Key", id},
                               {"Conditions", conditions},
                               {"Sort", sort},
                               {"CostItemNUm", 2},
                               {"Extra", extra},
                               {"ExtraArgs", arg}});
}

class GodRoad : public FeaturesTest {
protected:
    GodRoad() { Stock({{DEFINE::GOD_ROAD_ITEM_ID, 100}}); }

    GodRoadManager& road = GodRoadManager::GetInst();
};

} // namespace

TEST_F(GodRoad, NodesStandOnOthers) {
    // 3001 needs 1001 and, besides that, either 2001 or 2002. 1001 counts as active from the
    // start, so it can be neither learned nor forgotten.
    HolderManager::m_GodRoadHolder.Init(
        {Node(1001, {}), Node(2001, {}), Node(2002, {{0}}), Node(3001, {{1001}, {2001, 2002}}), Node(3002, {{2001}})});
    EXPECT_FALSE(road.IsRoadConditionCan(3001));
    EXPECT_EQ(road.LearnNewRoad(3001), GodRoadManager::Learning::OthersFirst);
    EXPECT_EQ(road.LearnNewRoad(9999), GodRoadManager::Learning::Impossible);
    EXPECT_EQ(road.LearnNewRoad(1001), GodRoadManager::Learning::Impossible); // always is
    EXPECT_EQ(road.LearnNewRoad(2001), GodRoadManager::Learning::Done);
    EXPECT_EQ(road.LearnNewRoad(3001), GodRoadManager::Learning::Done);
    EXPECT_EQ(Has(DEFINE::GOD_ROAD_ITEM_ID), 96);

    player.ForverData.Diamond = 20;
    // 3001 rests on 2001 as long as 2002 is not learned. The 20 diamonds would be enough, so the
    // refusal comes from the dependency.
    EXPECT_EQ(road.ForgetRoad(2001), GodRoadManager::Forgetting::Needed);
    EXPECT_EQ(road.ForgetRoad(1001), GodRoadManager::Forgetting::Needed);
    EXPECT_EQ(road.ForgetRoad(2002), GodRoadManager::Forgetting::NotLearned); // not learned
    EXPECT_EQ(road.LearnNewRoad(2002), GodRoadManager::Learning::Done);
    EXPECT_EQ(road.ForgetRoad(2001), GodRoadManager::Forgetting::Done); // the other one does as well
    EXPECT_FALSE(road.IsRoadActive(2001));
    EXPECT_EQ(player.ForverData.Diamond(), 0);
    // Learning 2002 took the count from 96 to 94, and forgetting 2001 gave its 2 stones back. The
    // 20 diamonds are spent.
    EXPECT_EQ(Has(DEFINE::GOD_ROAD_ITEM_ID), 96);
    EXPECT_EQ(road.ForgetRoad(3001), GodRoadManager::Forgetting::TooFewDiamonds);

    Stock({{DEFINE::GOD_ROAD_ITEM_ID, 1}});
    EXPECT_EQ(road.LearnNewRoad(2001), GodRoadManager::Learning::TooFewStones);
}

TEST_F(GodRoad, BonusesAddUp) {
    using namespace eGodRoadExtraType;
    // The nodes have no conditions, so each can be learned in any order. Node 5 is left unlearned
    // to show that its bonus does not count.
    HolderManager::m_GodRoadHolder.Init({Node(1001, {}), Node(1, {}, 1, SelfBuffTime, 10),
                                         Node(2, {}, 1, SelfBuffTime, 15), Node(3, {}, 1, DoubleMiss, 7),
                                         Node(4, {}, 1, DoubleMiss, 7), Node(5, {}, 1, SkillLevel, 3)});
    for (int32_t id = 1; id <= 4; ++id) {
        EXPECT_EQ(road.LearnNewRoad(id), GodRoadManager::Learning::Done);
    }
    EXPECT_EQ(road.GetExtraArg(SelfBuffTime), 25);
    // This kind works as a switch: two learned nodes with 7 each still give 1, while the times
    // above are summed, 10 + 15.
    EXPECT_EQ(road.GetExtraArg(DoubleMiss), 1);
    EXPECT_EQ(road.GetExtraArg(SkillLevel), 0);
    // Bonuses may be asked for without an avatar and are then 0. From here on hero() must not be
    // called, as it would dereference null.
    player.MyAvatarData = nullptr;
    EXPECT_EQ(road.GetExtraArg(SelfBuffTime), 0);
}

namespace {

constexpr int32_t RedGem = 49000008;
constexpr int32_t GreenGem = 49000009;

// Builds on the road fixture because a relic is obtained by learning a road node: Extra says that
// it grants a relic and ExtraArgs names which one.
class Relics : public GodRoad {
protected:
    Relics() {
        HolderManager::m_GodRoadHolder.Init({Node(1001, {}), Node(1, {}, 3, eGodRoadExtraType::Relice, 1),
                                             Node(2, {}, 3, eGodRoadExtraType::Relice, 2)});
        // The ID of a tech is the relic times 10000, plus the hole times 100, plus the level. The
        // second level of the third hole of relic 1 is 10302.
        const auto relic = [](int32_t id, int32_t fullType, int32_t arg) {
            return Row<ReliceHolder>({{"Key", id},
                                      {"nFirstTechID", id * 10000 + 101},
                                      {"nSecondTechID", id * 10000 + 201},
                                      {"nThirdTechID", id * 10000 + 301},
                                      {"nFirstCostItem", RedGem},
                                      {"nSecondCostItem", GreenGem},
                                      {"byFullType", fullType},
                                      {"nFullArg", arg}});
        };
        HolderManager::m_ReliceHolder.Init(
            {relic(1, eReliceFullType::ExtraSummonAttr, 2000), relic(2, eReliceFullType::DamageReturn, 5)});
        std::vector<FileStreamElement> levels;
        for (const int32_t first : {10101, 10201, 10301, 20101, 20201, 20301}) {
            for (int32_t level = 0; level < 3; ++level) {
                // Three levels for each hole of both relics, 100 experience apiece. A next ID of 0
                // marks the last level.
                levels.push_back(Row<ReliceTechHolder>(
                    {{"Key", first + level}, {"nNextID", level < 2 ? first + level + 1 : 0}, {"nNeedExp", 100}}));
            }
        }
        HolderManager::m_ReliceTechHolder.Init(levels);
    }

    ReliceManager& relics = ReliceManager::GetInst();
};

} // namespace

TEST_F(Relics, HolesClimbOneLevelAtATime) {
    // Without a relic the gems must leave no trace, or the first step below would not end at 90.
    relics.RequestUpRelice(GemHoleType_red, {{RedGem, 1000}}); // there is no relic
    EXPECT_EQ(road.LearnNewRoad(1), GodRoadManager::Learning::Done);
    const struct {
        int32_t red, green;
        int32_t techID, exp;
    } steps[] = {
        {90, 500, 10101, 90}, {30, 0, 10102, 20},  {60, 0, 10102, 80}, {40, 0, 10103, 120}, // the last level keeps all
        {0, 0, 10103, 100},   {50, 0, 10103, 100},
    };
    // Each red gem gives 1 experience, and green gems do nothing for the red hole. 90 + 30 is 120,
    // which pays 100 for the level and keeps 20. Stepping from 80 + 40 to the last level deducts
    // nothing, and the next call cuts the 120 down to 100, even with no gems.
    for (const auto& step : steps) {
        const auto hole = relics.RequestUpRelice(GemHoleType_red, {{RedGem, step.red}, {GreenGem, step.green}});
        EXPECT_EQ(hole.techID, step.techID);
        EXPECT_EQ(hole.exp, step.exp);
        EXPECT_EQ(hero().ReliceRedLevel(), step.techID);
    }
    EXPECT_EQ(hero().ReliceGreenExp(), 0);
    player.MyAvatarData = nullptr; // at the title
    EXPECT_EQ(relics.GetHole(GemHoleType_red).techID, 0);
}

TEST_F(Relics, AnotherOneKeepsTheLevels) {
    std::vector<int32_t> shown;
    // Records each relic to be shown. The lambda refers to a local variable, which is fine because
    // the fixture's destructor empties the port before the next test.
    featuresPort.CPlayer.ReloadRelice = [&](int32_t relic) { shown.push_back(relic); };
    EXPECT_EQ(road.LearnNewRoad(1), GodRoadManager::Learning::Done);
    EXPECT_EQ(road.LearnNewRoad(2), GodRoadManager::Learning::OnlyOne);
    hero().ReliceRedLevel = 10103;
    player.ForverData.Diamond = 200;
    EXPECT_EQ(road.ForgetRoad(1), GodRoadManager::Forgetting::Done);
    EXPECT_EQ(road.LearnNewRoad(2), GodRoadManager::Learning::Done);
    // The level in the hole moves over to the new relic: 10103 becomes 20103, still the third
    // level of the first hole. The untouched green hole starts at its first level, 20201.
    EXPECT_EQ(hero().ReliceRedLevel(), 20103);
    EXPECT_EQ(hero().ReliceGreenLevel(), 20201);
    // Learning shows the relic, forgetting shows 0. The refused attempt with the second relic
    // shows nothing.
    EXPECT_THAT(shown, testing::ElementsAre(1, 0, 2));
}

TEST_F(Relics, ShowWhatTheyCanWhenAllHolesAreFull) {
    using namespace eReliceFullType;
    EXPECT_EQ(road.LearnNewRoad(1), GodRoadManager::Learning::Done);
    hero().ReliceRedLevel = 10103;
    hero().ReliceGreenLevel = 10203;
    hero().ReliceYellowLevel = 10303;
    hero().ReliceRedExp = 100;
    hero().ReliceGreenExp = 100;
    // One point short in a single hole is enough to withhold the whole effect, even though all
    // three are at their last level.
    hero().ReliceYellowExp = 99;
    EXPECT_FALSE(relics.IsAllFull());
    EXPECT_EQ(relics.GetExtraArg(ExtraSummonAttr), 0);
    hero().ReliceYellowExp = 100;
    EXPECT_EQ(relics.GetExtraArg(ExtraSummonAttr), 2000);
    // That effect belongs to relic 2, so a full relic 1 must not give it.
    EXPECT_EQ(relics.GetExtraArg(DamageReturn), 0);
}

namespace {

class Weapon : public FeaturesTest {
protected:
    static constexpr int32_t Steel = 49000002;

    Weapon() {
        HolderManager::m_PlayerHolder.Init({Row<PlayerHolder>({{"Key", Hero}, {"SpecialWeaponID", 1}})});
        // Quality 1 reads WhiteID, 2 GreenID and 7 RedID. BlueID names 777, which has no attribute
        // row, so quality 2 has nowhere to go.
        HolderManager::m_SpecialWeaponHolder.Init({Row<SpecialWeaponHolder>(
            {{"Key", 1}, {"WhiteID", 101}, {"GreenID", 102}, {"BlueID", 777}, {"RedID", 107}})});
        // The needs of a step stand in the row of the quality to be reached: going from 1 to 2
        // reads row 102. Its entry {2, 100, 200} turns a SkillUpID of 100 into 200, and the
        // shorter entries before it must not disturb that.
        HolderManager::m_WeaponAttrHolder.Init(
            {Row<WeaponAttrHolder>({{"Key", 101}}),
             Row<WeaponAttrHolder>({{"Key", 102},
                                    {"NeedExp", 1000},
                                    {"ChallengeID", 2001},
                                    {"MaterialList", std::vector<IntList>{{Steel, 5}}},
                                    {"EffectList", std::vector<IntList>{{1, 9}, {2, 100}, {2, 100, 200}}}}),
             Row<WeaponAttrHolder>({{"Key", 107}})});
        hero().WeaponQuality = 1;
    }

    WeaponManager& weapon = WeaponManager::GetInst();
};

} // namespace

TEST_F(Weapon, EvolvesWhenItIsFullAndProven) {
    const auto skill = hero().MakeRecord<SkillData>();
    skill->SkillUpID = 100;
    hero().AddSkill(skill, true);
    Stock({{Steel, 4}});

    EXPECT_TRUE(weapon.AddWeaponExp(900));
    // Only 100 of these 500 fit below the limit of 1000. The call still succeeds because something
    // was added, while the next one fails because nothing can be.
    EXPECT_TRUE(weapon.AddWeaponExp(500));
    EXPECT_FALSE(weapon.AddWeaponExp(1));
    EXPECT_EQ(hero().WeaponExp(), 1000);
    EXPECT_EQ(weapon.IsCanEvolve(), WeaponManager::Readiness::ChallengeOrMaterial);
    // A challenge other than the one named in the next row must not count.
    weapon.CheckChallengeSuccess(2002);
    EXPECT_EQ(hero().WeaponChallengeSuccess(), 0);
    weapon.CheckChallengeSuccess(2001);
    EXPECT_EQ(weapon.IsCanEvolve(), WeaponManager::Readiness::ChallengeOrMaterial); // a piece of steel is missing
    EXPECT_EQ(weapon.WeaponEvolve(), WeaponManager::Evolving::NotReady);
    // Evolving needs 5 of the 6, so one is left over at the end.
    Stock({{Steel, 6}});
    hero().WeaponExp = 999;
    EXPECT_EQ(weapon.IsCanEvolve(), WeaponManager::Readiness::TooLittleExp);
    hero().WeaponExp = 1000;
    EXPECT_EQ(weapon.IsCanEvolve(), WeaponManager::Readiness::Ready);
    EXPECT_EQ(weapon.WeaponEvolve(), WeaponManager::Evolving::Done);

    EXPECT_EQ(hero().WeaponQuality(), 2);
    // Experience and the passed challenge are cleared along with the step, so the next quality has
    // to be earned anew.
    EXPECT_EQ(hero().WeaponExp(), 0);
    EXPECT_EQ(hero().WeaponChallengeSuccess(), 0);
    EXPECT_EQ(Has(Steel), 1);
    EXPECT_EQ(skill->SkillUpID(), 200);
    EXPECT_EQ(weapon.GetCurrAttrID(), 102);
}

TEST_F(Weapon, StopsWhereNothingFollows) {
    // A missing next row and the real end are reported alike, and the refusals leave the quality
    // as it was.
    for (const uint8_t quality : {2 /* the next row is missing */, 7}) {
        hero().WeaponQuality = quality;
        EXPECT_FALSE(weapon.AddWeaponExp(1));
        EXPECT_EQ(weapon.IsCanEvolve(), WeaponManager::Readiness::LastQuality);
        EXPECT_EQ(weapon.WeaponEvolve(), WeaponManager::Evolving::LastQuality);
        EXPECT_EQ(hero().WeaponQuality(), quality);
    }
    EXPECT_EQ(weapon.GetCurrAttrID(), 107);
    EXPECT_EQ(weapon.GetNextWeaponAttrID(), 0);
}

// --- blessings ---

TEST_F(FeaturesTest, BlessingsCostMoreWithEachLevel) {
    using enum eProtectUpType;
    // The prices checked here fit 25 × (level + 1)²: 10000 at level 19 and 25 at level 0. After
    // the first purchase 24 gold remain, one short of the cheapest level.
    player.ForverData.ProtectHpLevel = 19;
    player.ForverData.Gold = 10024;
    EXPECT_EQ(ProtectUp::GetPrice(Hp), 10000);
    EXPECT_TRUE(ProtectUp::Raise(Hp, nullptr));
    EXPECT_EQ(ProtectUp::GetLevel(Hp), 20);
    EXPECT_EQ(player.ForverData.Gold(), 24);
    EXPECT_FALSE(ProtectUp::Raise(Defence, nullptr)); // costs 25
    EXPECT_EQ(ProtectUp::GetLevel(Defence), 0);

    // At the highest level the blessing is refused however much gold there is, and nothing may be
    // taken.
    player.ForverData.ProtectHpRateLevel = DEFINE::MAX_PROTECT_LEVEL;
    player.ForverData.Gold = 1000000;
    EXPECT_FALSE(ProtectUp::Raise(HpRate, nullptr));
    EXPECT_EQ(player.ForverData.Gold(), 1000000);
}
