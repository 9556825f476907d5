#include "game/world/town/CHomeNpc.hpp"

#include "game/features/progress/OpenManager.hpp"
#include "game/save/AvatarDataManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/town/NpcMediator.hpp"

namespace game {

void CHomeNpc::CreateHomeNpc() {
    ReleaseHomeNpc();
    const ForverData& account = AvatarDataManager::GetInst().ForverData;
    for (const auto& [id, row] : HolderManager::m_HomeNPCHolder.GetDict()) {
        const bool hasGone = row.ClickEvent == 1 && account.HasGetEgg(id);
        if (!hasGone && OpenManager::GetInst().IsOpen(row.OpenID)) {
            m_npcs.push_back(std::make_unique<CHomeBaseNpc>(row));
        }
    }
}

void CHomeNpc::InitNpcName() {
    NpcMediator::GetInst().Open([] { NpcMediator::GetInst().ShowNames(); });
}

void CHomeNpc::Update() {
    for (const auto& npc : m_npcs) {
        npc->Update();
    }
}

void CHomeNpc::ReleaseHomeNpc() {
    NpcMediator::GetInst().ReleaseNpcName();
    m_npcs.clear();
}

CHomeBaseNpc* CHomeNpc::GetNpcTrans(int32_t npcID) const {
    const auto found = std::ranges::find_if(m_npcs, [&](const auto& npc) { return npc->homeNpcLoader().Key == npcID; });
    return found == m_npcs.end() ? nullptr : found->get();
}

void CHomeNpc::PlayAction(int32_t npcID, const std::string& name) {
    if (CHomeBaseNpc* const npc = GetNpcTrans(npcID)) {
        npc->PlayAction(name);
    }
}

void CHomeNpc::Show(bool show) {
    for (const auto& npc : m_npcs) {
        if (engine::Object* const model = npc->gameObject()) {
            model->SetActive(show);
        }
    }
}

} // namespace game
