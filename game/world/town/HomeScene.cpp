/*
 * Decides where the player's hero enters the town and passes each frame, and the end, on to the
 * hero and the townspeople. The recorded position is not cleared by Release, so it is still there
 * when the town is built again; ResetLastPosition drops it.
 */
#include "game/world/town/HomeScene.hpp"

#include "engine/scene/Object.hpp"
#include "game/core/DEFINE.hpp"
#include "game/features/player/Player.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

engine::Vector3 HomeScene::GetBornPosition() const {
    engine::Object* const born = FindTrigger("born");
    return born ? born->GetTransform().Position() : engine::Vector3(0);
}

engine::Vector3 HomeScene::BesideHerald() {
    constexpr float Apart = 2.2f;
    const HomeNPCContent* const herald = CHomeNpc::Herald();
    // Turns the forward vector by the herald's direction, which gives a place 2.2 in front of him.
    return herald ? herald->Position + engine::FromEuler(herald->Direction) * engine::Forward * Apart
                  : engine::Vector3(0);
}

void HomeScene::CreatePlayerMode() {
    const auto& hero = Player().MyAvatarData;
    // No hero data counts as new, just like a main story that is still at its first id.
    const bool isNew = !hero || hero->MainStoryID() == DEFINE::MAIN_STORY_ID;
    CPlayer::GetInst().Init(m_lastPlayerPosition.value_or(isNew ? GetBornPosition() : BesideHerald()),
                            engine::NoRotation, hero ? hero->PlayerID() : 0);
}

void HomeScene::RecordPlayerPosition() {
    // Without a model the earlier record stays.
    if (CPlayer::GetInst().Model()) {
        m_lastPlayerPosition = CPlayer::GetInst().GetPosition();
    }
}

void HomeScene::Update() {
    CBaseScene::Update();
    CPlayer::GetInst().Update();
    CHomeNpc::GetInst().Update();
}

void HomeScene::Release() {
    CBaseScene::Release();
    CHomeNpc::GetInst().ReleaseHomeNpc();
    CPlayer::GetInst().Release();
}

} // namespace game
