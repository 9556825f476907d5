/*
 * Fills slots of placesPort and featuresPort with lambdas that forward to the singletons of town
 * and stories, so that the callers need not include them. Each lambda asks for its instance only
 * when the slot is called, not while it is being filled.
 */
#include "game/world/ConnectWorld.hpp"

#include "game/features/FeaturesPort.hpp"
#include "game/places/PlacesPort.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

void ConnectWorld() {
    placesPort.CStoryManage.BreakOff = [] { CStoryManage::GetInst().BreakOff(); };
    placesPort.HomeScene.Stands = [] { return HomeScene::GetInst().GetSceneObj() != nullptr; };

    featuresPort.HomeScene.RecordPlayerPosition = [] { HomeScene::GetInst().RecordPlayerPosition(); };
    // Those who are there are seen off before the new ones are welcomed.
    featuresPort.CHomeNpc.CreateHomeNpc = [] {
        CHomeNpc::GetInst().SeeOff();
        CHomeNpc::GetInst().Welcome();
    };
    featuresPort.CPlayer.ReloadRelice = [](int32_t reliceID) { CPlayer::GetInst().ReloadRelice(reliceID); };
    featuresPort.CPlayer.UpdatePlayerSpeed = [] { CPlayer::GetInst().UpdatePlayerSpeed(); };
    featuresPort.CPlayer.UpdataMercenarySpeed = [] { CPlayer::GetInst().UpdataMercenarySpeed(); };
    // The result goes back to the caller, who learns from it whether the story began.
    featuresPort.CStoryManage.SetInitStoryEffect = [](int32_t storyID, std::function<void()> over) {
        return CStoryManage::GetInst().SetInitStoryEffect(storyID, std::move(over));
    };
}

} // namespace game
