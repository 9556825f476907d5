/*
 * Leads from a battle to the town, to the same stage again or to another challenge, each by a jump
 * of CLoadingManager with a callback that enters the new scene. AskToLeave stands before such a
 * step: it runs the given action at once if nothing is at stake, and otherwise hands it to a
 * question.
 */
#include "game/screens/battle/BattleExits.hpp"

#include "game/battle/stage/BattleScene.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/loading/CLoadingManager.hpp"
#include "game/features/FeaturesPort.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/EnterChallenge.hpp"
#include "game/screens/ScreensPort.hpp"
#include "game/tables/StageTables.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/notices/Ask.hpp"

namespace game::BattleExits {

namespace {

void EnterStage(int32_t mapID) {
    const auto enter = [mapID] { featuresPort.CBattleSceneLoading.EnterScene(mapID); };
    CLoadingManager::GetInst().JumpTo(eGameState::Battle, eGameState::Battle, enter, true);
}

} // namespace

void Leave() {
    BattleScene::GetInst().Release();
    const auto enter = [] { screensPort.CHomeLoading.EnterScene(); };
    CLoadingManager::GetInst().JumpTo(eGameState::Battle, eGameState::Home, enter, true);
}

void AskToLeave(std::function<void()> agreed) {
    // The destiny challenge asks unless its entry price is still owed.
    const bool isFate = Player().CurrChallengeID == DEFINE::CHALLENGE_DESTINY_ID && !EntryPrice::IsOwed();
    // A price already taken matters only until the game is over, but a paid revival brings up the
    // question even after that.
    const bool hasPaid =
        (EntryPrice::IsTaken() && !BattleScene::GetInst().IsGameOver()) || Account().PaidRevival() != 0;
    if (!isFate && !hasPaid) {
        agreed();
        return;
    }
    Ask(Common::GetText(Texts::AskToLeaveFate), std::move(agreed));
}

void Again() {
    // Without a loaded stage there is no map to enter again, and the call does nothing.
    if (const SceneContent* const stage = BattleScene::GetInst().GetSceneLoader()) {
        EnterStage(stage->Key);
    }
}

void GoTo(const ChallengeContent& next) {
    // Set before the jump, since the battle screen looks up its challenge, with its name and mode,
    // by this ID.
    Player().CurrChallengeID = next.Key;
    EnterStage(next.MapID);
}

} // namespace game::BattleExits
