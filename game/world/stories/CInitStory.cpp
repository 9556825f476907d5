/*
 * Prepares the scene for a story and puts it back afterwards. Init locks the camera at once, while
 * pause, lens, screens and music wait for Enter, after the row's delay. Undo is called by
 * CStoryManage when the story ends, not when this step leaves, so these changes last through the
 * steps that follow.
 */
#include "game/world/stories/CInitStory.hpp"

#include "engine/scene/Object.hpp"
#include "game/battle/stage/BattleScene.hpp"
#include "game/core/GameState.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/effects/picture/PictureEffects.hpp"
#include "game/ui/notices/BannerMediator.hpp"
#include "game/ui/panels/UIManager.hpp"
#include "game/world/stories/TaskMediator.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

namespace {

bool InBattle() {
    return GetCurrentState() == eGameState::Battle;
}

int32_t SceneMusic() {
    const CBaseScene& scene =
        InBattle() ? static_cast<const CBaseScene&>(BattleScene::GetInst()) : HomeScene::GetInst();
    return scene.SceneLoaderInfo() ? scene.SceneLoaderInfo()->MusicTypeID : 0;
}

// What some places keep for their stories.
void TiltLens(bool tilted) {
    engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    if (auto* const lens = camera ? camera->Get<TiltShiftHdrNew>() : nullptr) {
        lens->SetEnabled(tilted);
    }
}

} // namespace

void CInitStory::Init(const SceneStoryContent& info) {
    CBaseStory::Init(info);
    // Forgets the music of an earlier story, which Undo would else start again after a story
    // without music.
    m_oldMusicID = 0;
    CCamera::GetInst().Lock(LockObject());
    BannerMediator::Wait(info.DelayTime + 1); // then the dialogue box is there, before which none comes
}

void CInitStory::Enter() {
    PauseBattle(true);
    TiltLens(true);
    UIManager::GetInst().CloseAllWnd(false);
    TaskMediator::GetInst().Open([] { TaskMediator::GetInst().SetBottomActive(false); });
    if (const int32_t music = Number(0); music != 0) {
        m_oldMusicID = SceneMusic();
        CMusicManager::GetInst().CreateMusic(music);
    }
}

void CInitStory::Undo() {
    PauseBattle(false);
    TiltLens(false);
    // A shake works on the camera object itself and not on its rig, so its place within the rig is
    // put right here.
    if (engine::Object* const camera = CameraObj()) {
        camera->GetTransform().SetLocalPosition(engine::Vector3(0));
        camera->GetTransform().SetLocalScale(engine::Vector3(1));
    }
    FollowHero(eCAMERAFOLLOW::DIRECT);
    TaskMediator::GetInst().Close();
    if (!InBattle() || !BattleScene::GetInst().IsGameOver()) { // else the defeat is told meanwhile
        UIManager::GetInst().OpenCurrentWnd();
    }
    // Still 0 if the story brought no music or the scene names none; then the music is left as it
    // is.
    if (m_oldMusicID != 0) {
        CMusicManager::GetInst().CreateMusic(m_oldMusicID);
    }
}

void CInitStory::PauseBattle(bool pause) const {
    if (InBattle()) {
        BattleScene::GetInst().PauseAllNpc(pause, this);
    }
}

} // namespace game
