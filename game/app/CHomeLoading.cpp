/*
 * Prepares the town: the hero, the townspeople, the screens and the icon pictures are requested up
 * front, so that they need not be fetched when first shown. When the scene is complete, the blur
 * is warmed up and the player is created.
 */
#include "game/app/CHomeLoading.hpp"

#include "engine/base/Text.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/picture/FastBlur.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/platform/MyNetTime.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/tables/ProgressEnums.hpp"
#include "game/tables/ProgressTables.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/HomeScene.hpp"

namespace game {

namespace {

void KeepPicture(const std::string& name) {
    // The name becomes a path in the public icon folder with ".tex" at its end. No callback is
    // given, as nothing here waits for the single picture.
    LoadHelp::LoadObject("", engine::Concat(DEFINE::DEFUALT_PUBLIC_ICON_PATH, name, ".tex"), LoadPriority::Normal,
                         nullptr, false, true);
}

} // namespace

CBaseScene& CHomeLoading::InitScene(uint32_t uiSceneID) {
    HomeScene::GetInst().Init(uiSceneID);
    return HomeScene::GetInst();
}

void CHomeLoading::OtherLoadings() {
    if (const auto& hero = Player().MyAvatarData) {
        PreloadAvatar(hero->PlayerID(), false);
    }
    CHomeNpc::Preload();
    PreloadScreens({"panel_ui_pause", "panel_ui_itemtips_left", "panel_ui_itemtips_right", "panel_ui_home",
                    "panel_ui_systemopen", "panel_ui_task", "panel_ui_forceguide"});
    for (const char* const frame : DEFINE::EQUIP_QULITY_ITEM_ICON) {
        KeepPicture(frame);
    }
    // These backgrounds are shown for the collection, so they are left out until it is open.
    if (OpenManager::GetInst().IsOpen(eOpenType::Collect)) {
        for (const auto& [id, race] : HolderManager::m_CollectLockHolder.GetDict()) {
            KeepPicture(race.Racebg);
        }
    }
    MyNetTime::GetNetTime();
}

void CHomeLoading::LoadSceneCompleted() {
    FastBlur::WarmUp();
    HomeScene::GetInst().CreatePlayerMode(); // and with the hero the town begins
}

} // namespace game
