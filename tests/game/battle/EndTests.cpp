#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Ghost.hpp"
#include "game/battle/stage/StageClock.hpp"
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

} // namespace

} // namespace game
