#include "game/world/town/NpcMediator.hpp"

#include "game/core/Common.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/ui/framework/widgets/CLabel.hpp"
#include "game/world/town/CHomeNpc.hpp"

namespace game {

void NpcMediator::ShowNames() {
    constexpr float Usual = 3; // metres above the ground
    ReleaseNpcName();
    SetCamera(CCamera::GetInst().GetCamera());
    for (const auto& npc : CHomeNpc::GetInst().All()) {
        const HomeNPCContent& row = npc->homeNpcLoader();
        CPanel& panel = m_pDymComponent->AddItem("component_npcname");
        if (auto* const name = panel.Get<CLabel>("(Label)systemname")) {
            name->SetText(row.Name == 0 ? "" : Common::GetText(row.Name));
        }
        m_names.push_back({&panel, row.Position + engine::Up * (row.height == 0 ? Usual : row.height)});
    }
}

void NpcMediator::ReleaseNpcName() {
    ClearItem();
    m_names.clear();
}

void NpcMediator::LateUpdate() {
    for (const NpcNameComponent& name : m_names) {
        if (name.panel) {
            UpdatePosition(*name.panel, name.place);
        }
    }
}

void NpcMediator::Release() {
    ReleaseNpcName();
    BillboardMediator::Release();
}

} // namespace game
