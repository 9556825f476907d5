#include "game/features/progress/EnterChallenge.hpp"

#include "game/core/loading/CLoadingManager.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/player/Player.hpp"
#include "game/tables/StageTables.hpp"

namespace game {

void EnterChallenge(const ChallengeContent& challenge) {
    featuresPort.HomeScene.RecordPlayerPosition();
    Player().CurrChallengeID = challenge.Key;
    const auto enter = [mapID = challenge.MapID] { featuresPort.CBattleSceneLoading.EnterScene(mapID); };
    CLoadingManager::GetInst().JumpTo(eGameState::Home, eGameState::Battle, enter, true);
}

} // namespace game
