#include "game/world/town/HomeScene.hpp"

#include "engine/scene/Object.hpp"
#include "game/features/player/AvatarDataManager.hpp"
#include "game/world/town/CHomeNpc.hpp"
#include "game/world/town/CPlayer.hpp"

namespace game {

engine::Vector3 HomeScene::GetBornPosition() const {
    engine::Object* const born = FindTrigger("born");
    return born ? born->GetTransform().Position() : engine::Vector3(0);
}

void HomeScene::CreatePlayerMode() {
    const auto& hero = AvatarDataManager::GetInst().MyAvatarData;
    CPlayer::GetInst().Init(m_lastPlayerPosition.value_or(GetBornPosition()), engine::NoRotation,
                            hero ? hero->PlayerID() : 0);
}

void HomeScene::RecordPlayerPosition() {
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
