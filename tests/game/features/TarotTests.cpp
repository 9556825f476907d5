#include "FeaturesTest.hpp"
#include "game/features/growth/TarotManager.hpp"

using namespace game;

using Tarot = FeaturesTest;

TEST_F(Tarot, NothingIsTurnedBeforeTheFirstDeal) {
    EXPECT_FALSE(TarotManager::GetInst().IsAnyOpen());
}
