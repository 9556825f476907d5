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
            m_names.push_back({&panel, name, name->CalculatePrintedSize(),
                               row.Position + engine::Up * (row.height == 0 ? Usual : row.height)});
        }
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
    HideCovered();
}

void NpcMediator::HideCovered() {
    const engine::Object* const camera = CCamera::GetInst().GetCameraObj();
    if (!camera) {
        return;
    }
    const engine::Vector3 eye = camera->GetTransform().Position();
    std::ranges::sort(m_names, {}, [&](const NpcNameComponent& name) { return glm::distance(name.place, eye); });
    std::vector<const NpcNameComponent*> readable;
    for (const NpcNameComponent& name : m_names) {
        const bool covered = std::ranges::any_of(readable, [&](const auto* other) { return Meet(name, *other); });
        if (!covered) {
            readable.push_back(&name);
        }
        if (name.text) {
            name.text->SetAlpha(covered ? 0 : 1);
        }
    }
}

bool NpcMediator::Meet(const NpcNameComponent& one, const NpcNameComponent& other) {
    if (!one.panel || !other.panel) {
        return false;
    }
    const engine::Vector2 apart(one.panel->LocalPosition() - other.panel->LocalPosition());
    return glm::all(glm::lessThan(glm::abs(apart) * 2.0f, one.size + other.size));
}

void NpcMediator::Release() {
    ReleaseNpcName();
    BillboardMediator::Release();
}

} // namespace game
