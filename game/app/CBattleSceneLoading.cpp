/*
 * Brings a stage up in two parts: first the assets are requested, then, once the scene is loaded,
 * Update() takes one step per call. LoadSceneCompleted() starts these steps by leaving None. The
 * hero comes first, then the pet, which needs his position, and at last the switch to the battle
 * state.
 */
#include "game/app/CBattleSceneLoading.hpp"

#include "game/app/ClientMain.hpp"
#include "game/battle/actors/Avatar.hpp"
#include "game/battle/actors/Monster.hpp"
#include "game/battle/actors/Pet.hpp"
#include "game/battle/body/ActorBody.hpp"
#include "game/battle/body/BodyLook.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/effects/picture/PictureEffects.hpp"
#include "game/effects/words/FlywordMediator.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"

namespace game {

void CBattleSceneLoading::EnterScene(uint32_t uiSceneID, bool bEnterLoading) {
    // This object serves every stage and still stands at EnterBattle after the last one. Without
    // the reset before the base begins, Update() could start the battle while the new stage loads.
    m_battleLoadingState = eBattleSceneLoadingState::None;
    CBaseSceneLoading::EnterScene(uiSceneID, bEnterLoading);
}

CBaseScene& CBattleSceneLoading::InitScene(uint32_t uiSceneID) {
    BattleScene::GetInst().Init(uiSceneID);
    return BattleScene::GetInst();
}

void CBattleSceneLoading::OtherLoadings() {
    if (const auto& hero = Player().MyAvatarData) {
        PreloadAvatar(hero->PlayerID(), true);
    }
    PreloadScreens({"panel_ui_battle", "panel_ui_npcname", "panel_ui_fightblood"});
    AddAsset(DEFINE::ASSETBUNDLE_PATH_CAMERA_EFFECT_SHELTER);
    FlywordMediator::GetInst().preload();
    // A mercenary is preloaded only when one is chosen to fight.
    if (const auto mercenary = MercenaryManager::GetInst().GetCurrFightMercenary()) {
        PreloadMercenary(mercenary->MercenaryID());
    }
}

// Not where the hero has to stand alone.
void CBattleSceneLoading::CreatePet() {
    BattleScene& scene = BattleScene::GetInst();
    const int32_t petID = OpenManager::GetInst().PetAlong();
    // An ID of 0 means that no pet comes along.
    if (petID == 0 || scene.IsForbidSummon() || MercenaryManager::GetInst().IsInTrial()) {
        return;
    }
    Avatar& hero = Avatar::GetInst();
    // The scene may give no pet; then the hero is left unbound.
    if (Pet* const pet = scene.CreateGameStoryPet(static_cast<uint32_t>(petID), hero.Body().GetPosition())) {
        hero.BindPet(*pet);
    }
}

void CBattleSceneLoading::LoadSceneCompleted() {
    FlywordMediator::GetInst().WarmUp();
    BodyLook::WarmUp();
    GrayEffect::WarmUp();
    // Set last, so that the warming up is over before Update() creates anybody.
    m_battleLoadingState = eBattleSceneLoadingState::CreateAvatar;
}

void CBattleSceneLoading::Update() {
    switch (m_battleLoadingState) {
    case eBattleSceneLoadingState::None:
        break;
    case eBattleSceneLoadingState::CreateAvatar:
        BattleScene::GetInst().CreateAvatar();
        BattleScene::GetInst().CreateProtectNpc();
        // Moving on by one state and leaving the switch puts each step into a call of its own.
        m_battleLoadingState = eBattleSceneLoadingState::CreatePet;
        break;
    case eBattleSceneLoadingState::CreatePet: // a frame for the hero's body
        CreatePet();
        m_battleLoadingState = eBattleSceneLoadingState::EnterBattle;
        break;
    case eBattleSceneLoadingState::EnterBattle:
        MyLog::Log("eBattleSceneLoadingState.EnterBattle");
        ClientMain::GetInst()->SetGameState(eGameState::Battle);
        break;
    }
}

} // namespace game
