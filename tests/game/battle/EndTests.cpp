#include "game/battle/BattlePort.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Ghost.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/loot/DropGoldEx.hpp"
#include "game/battle/stage/StageClock.hpp"
#include "game/battle/stage/TriggerManager.hpp"
#include "game/core/time/BrioCallBackManager.hpp"
#include "game/tables/StageTables.hpp"
#include "tests/game/battle/BattleTest.hpp"

namespace game {

namespace {

// A fight goes on when the hero rises. His ghost has his powers, and may be struck down by the same blow as the last
// boss: if its rising brought the fight back, the victory would never be told.
TEST_F(BattleTest, GoesOnForTheHeroAlone) {
    HolderManager::m_PlayerHolder.Init({HeroRow({{"ModelPath", std::string(Fighter::Look)}})});
    BattleScene& scene = BattleScene::GetInst();
    Avatar& avatar = Avatar::GetInst();
    ASSERT_TRUE(avatar.Init({.scene = &scene, .index = 1000, .npcType = Hero, .sort = eNpcSort::Avatar}));
    Ghost ghost(avatar, 1, -1);
    ASSERT_TRUE(ghost.Init({.scene = &scene, .index = 1001, .npcType = Hero, .sort = eNpcSort::Ghost}));
    scene.GameOver(true, false);
    const double fallen = StageClock::Now();
    ghost.Resurrect(false);
    EXPECT_TRUE(scene.IsGameOver());
    engine::Clock::Advance(5);
    scene.PauseAllNpc(false, this); // a boss was shown
    engine::Clock::Advance(5);
    avatar.Resurrect(false);
    EXPECT_FALSE(scene.IsGameOver());
    EXPECT_EQ(StageClock::Now(), fallen) << "the time that he has left ran on";
    engine::Clock::Advance(5);
    EXPECT_EQ(StageClock::Now(), fallen + 5);
    ghost.Release(eObjectDestroyType::Memory);
    avatar.Release(eObjectDestroyType::Memory);
}

// Whoever pays for a revival has to have something of it.
TEST_F(BattleTest, GoesOnWhereThatIsNotLostAtOnce) {
    using namespace eBattleLoseCondition;
    HolderManager::m_SceneHolder.Init({Row<SceneHolder>(
        {{"Key", 1}, {"LoseConditions", IntList{TimeLimit, MonsterNum}}, {"LoseArgs", IntList{60, 6}}})});
    struct Case {
        const char* when;
        float seconds;
        int enemies;
        bool won;
        bool mayGoOn;
    };
    for (const Case& the : {Case{"it has just begun", 5, 1, false, true},
                            {"time runs out", 51, 1, false, false},
                            {"the next wave would be too many", 5, 2, false, false},
                            {"the last enemy fell after the hero", 55, 1, true, true}}) {
        BattleScene& scene = BattleScene::GetInst();
        scene.Init(1);
        TriggerManager::GetInst().EnterWorld("");
        TriggerManager::GetInst().StartBattle();
        engine::Clock::Advance(the.seconds);
        for (int i = 0; i < the.enemies; ++i) {
            scene.AddNpc(std::make_unique<Fighter>(Fighter::Attributes{{EnumAttr::ATTR_MAXHP, 10}}, eNpcGroup::Evil,
                                                   eNpcSort::Monster));
        }
        scene.GameOver(true, false);
        if (the.won) {
            scene.GameOver(true, true);
        }
        EXPECT_EQ(scene.MayGoOn(), the.mayGoOn) << the.when;
        scene.GameOver(false, false);
        scene.UpdateLoseProcess(TimeLimit, "60"); // while he rises
        EXPECT_EQ(scene.IsGameOver(), !the.won) << the.when;
    }
    TriggerManager::GetInst().EnterWorld("");
    BrioCallBackManager::GetInst().Update(); // drops what was to follow
    HolderManager::m_SceneHolder.Init({});
}

// Whoever leaves a fight has earned what would have come to him a moment later, and after a victory all that lies
// there.
TEST_F(BattleTest, GivesGoldToWhoLeaves) {
    MakeModel("hero.x", "CharacterController", "BP_Spine");
    MakeModel("coin.x", "ParticleSystem");
    HolderManager::m_PlayerHolder.Init({HeroRow({{"ModelPath", std::string("hero.x")}})});
    Avatar& avatar = Avatar::GetInst();
    ASSERT_TRUE(
        avatar.Init({.scene = &BattleScene::GetInst(), .index = 1000, .npcType = Hero, .sort = eNpcSort::Avatar}));
    avatar.Update(); // looks at its body
    for (const bool won : {false, true}) {
        DropGoldEx gold("coin.x", 5);
        gold.SetAllCome(won);
        gold.CreateGold(2500, {3, 0, 0});
        gold.CreateGold(70, {30, 0, 0});
        const int32_t before = Account().Gold();
        gold.GiveRest();
        gold.GiveRest(); // he leaves, and closes the game
        EXPECT_EQ(Account().Gold() - before, won ? 2570 : 2500);
    }
    avatar.Release(eObjectDestroyType::Memory);
}

// Whose last enemy fell after him has won as soon as he rises: he may leave while he gets up, or the program end.
TEST_F(BattleTest, IsWonByWhoRisesAfterIt) {
    HolderManager::m_PlayerHolder.Init({HeroRow({{"ModelPath", std::string(Fighter::Look)}})});
    HolderManager::m_SceneHolder.Init({Row<SceneHolder>({{"Key", 1}})});
    std::vector<int32_t> won; // kinds of battle
    const BattlePort before = battlePort;
    battlePort.BattleResultWinMediator.Grant = [&] { won.push_back(BattleScene::GetInst().BattleType); };
    BattleScene& scene = BattleScene::GetInst();
    scene.Init(1);
    scene.BattleType = eBattleType::Protect;
    Avatar* const avatar = &Avatar::GetInst();
    ASSERT_TRUE(avatar->Init({.scene = &scene, .index = 1000, .npcType = Hero, .sort = eNpcSort::Avatar}));
    scene.AddNpc(std::unique_ptr<CBaseNpc>(avatar)); // which lets him live on
    scene.GameOver(true, false);
    scene.GameOver(true, true);
    Account().PaidRevival = 100;
    avatar->Resurrect(false);
    EXPECT_EQ(won, std::vector<int32_t>{eBattleType::Protect});
    EXPECT_EQ(Account().PaidRevival(), 0);
    scene.GameOver(true, true); // he stands
    scene.Release();
    EXPECT_EQ(won.size(), 1u);
    battlePort = before;
    HolderManager::m_SceneHolder.Init({});
}

// Whoever has risen and brought home a wave has had something for his diamonds, even if the program ends then.
TEST_F(BattleTest, KeepsTheRevivalsPriceWithTheWave) {
    HolderManager::m_SceneHolder.Init({Row<SceneHolder>(
        {{"Key", 1}, {"WinCondition", eBattleWinCondition::ProtectNpc}, {"WinArg", IntList{1, 50}}})});
    BattleScene& scene = BattleScene::GetInst();
    scene.Init(1);
    Account().PaidRevival = 100;
    scene.UpdateWinProcess(eBattleWinCondition::ProtectNpc, "10");
    EXPECT_EQ(Account().PaidRevival(), 100);
    scene.UpdateWinProcess(eBattleWinCondition::ProtectNpc, "11");
    EXPECT_EQ(Account().PaidRevival(), 0);
    HolderManager::m_SceneHolder.Init({});
}

// A monster pays a moment after its death, or before, when the hero leaves: once in any case.
TEST_F(BattleTest, PaysOnceForWhoLeaves) {
    HolderManager::m_MonsterHolder.Init({Row<MonsterHolder>({{"Key", 1}})});
    Monster monster;
    ASSERT_TRUE(monster.Init({.scene = &BattleScene::GetInst(),
                              .index = 1,
                              .npcType = 1,
                              .group = eNpcGroup::Evil,
                              .level = 1,
                              .sort = eNpcSort::Monster}));
    const int32_t before = game::Hero().Exp();
    monster.PayLoot(); // it lives
    EXPECT_EQ(game::Hero().Exp(), before);
    monster.HasDied(true);
    monster.PayLoot();
    const int32_t paid = game::Hero().Exp();
    EXPECT_GT(paid, before);
    monster.PayLoot(); // he leaves, and closes the game
    engine::Clock::Advance(1);
    BrioCallBackManager::GetInst().Update();
    EXPECT_EQ(game::Hero().Exp(), paid);
}

} // namespace

} // namespace game
