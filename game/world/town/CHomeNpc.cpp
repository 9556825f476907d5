/*
 * Keeps the people standing in the town in step with the table and the account. WhoIsThere works
 * out afresh who belongs there; CreateHomeNpc builds the list anew, Welcome only adds to it and
 * SeeOff only removes from it. The last two renew the names only when somebody has come or gone.
 */
#include "game/world/town/CHomeNpc.hpp"

#include "game/core/loading/CLoadingBase.hpp"
#include "game/features/player/Player.hpp"
#include "game/features/progress/OpenManager.hpp"
#include "game/tables/HolderManager.hpp"
#include "game/world/stories/CStoryManage.hpp"
#include "game/world/town/NpcMediator.hpp"

namespace game {

std::vector<const HomeNPCContent*> CHomeNpc::WhoIsThere() {
    std::vector<const HomeNPCContent*> there;
    for (const auto& [id, row] : HolderManager::m_HomeNPCHolder.GetDict()) {
        if (!IsEmptied(row) && OpenManager::GetInst().IsOpen(row.OpenID)) {
            there.push_back(&row);
        }
    }
    return there;
}

// The first row with that screen, whether or not its feature is open, so the person need not be
// standing in the town.
const HomeNPCContent* CHomeNpc::Herald() {
    for (const auto& [id, row] : HolderManager::m_HomeNPCHolder.GetDict()) {
        if (row.UiName == "panel_ui_challenge") {
            return &row;
        }
    }
    return nullptr;
}

// Both halves are needed: CPlayer::Meet calls AddEgg for whomever the hero meets first, so without
// the ClickEvent test ordinary people would vanish after one talk.
bool CHomeNpc::IsEmptied(const HomeNPCContent& row) {
    return row.ClickEvent == 1 && Account().HasGetEgg(row.Key);
}

void CHomeNpc::Preload() {
    for (const HomeNPCContent* const row : WhoIsThere()) {
        CLoadingBase::AddAsset(row->ResPath);
        CLoadingBase::AddAsset(row->AnimatorPath);
    }
}

void CHomeNpc::CreateHomeNpc() {
    // With the list emptied, AddComing finds nobody there and brings them all.
    ReleaseHomeNpc();
    AddComing();
}

void CHomeNpc::AddComing() {
    for (const HomeNPCContent* const row : WhoIsThere()) {
        // Whoever is there already keeps his body and is not made twice.
        if (!GetNpcTrans(row->Key)) {
            m_npcs.push_back(std::make_unique<CHomeBaseNpc>(*row));
        }
    }
}

void CHomeNpc::Welcome() {
    const size_t before = m_npcs.size(); // none: there is no town
    if (before > 0) {
        AddComing();
    }
    if (m_npcs.size() > before) {
        InitNpcName();
    }
}

void CHomeNpc::SeeOff() {
    const std::vector<const HomeNPCContent*> there = WhoIsThere();
    const auto hasLeft = [&](const auto& npc) {
        return std::ranges::find(there, npc->homeNpcLoader().Key, &HomeNPCContent::Key) == there.end();
    };
    // This destroys the person, so a pointer from GetNpcTrans must not be kept across it.
    // CPlayer::Update asks each frame whether the one it goes to is still there.
    if (std::erase_if(m_npcs, hasLeft) > 0) {
        InitNpcName();
    }
}

void CHomeNpc::InitNpcName() {
    if (!CStoryManage::GetInst().IsInStory()) { // after it they come by themselves
        NpcMediator::GetInst().Open([] { NpcMediator::GetInst().ShowNames(); });
    }
}

void CHomeNpc::Update() {
    for (const auto& npc : m_npcs) {
        npc->Update();
    }
}

void CHomeNpc::ReleaseHomeNpc() {
    // The names go first, while the people they belong to still exist.
    NpcMediator::GetInst().ReleaseNpcName();
    m_npcs.clear();
}

CHomeBaseNpc* CHomeNpc::GetNpcTrans(int32_t npcID) const {
    const auto found = std::ranges::find_if(m_npcs, [&](const auto& npc) { return npc->homeNpcLoader().Key == npcID; });
    return found == m_npcs.end() ? nullptr : found->get();
}

} // namespace game
