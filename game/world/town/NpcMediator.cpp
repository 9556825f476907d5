#include "game/world/town/NpcMediator.hpp"

#include "engine/render/Camera.hpp"
#include "engine/ui/EventCamera.hpp"
#include "game/core/Common.hpp"
#include "game/core/DEFINE.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/ui/widgets/CLabel.hpp"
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
        const bool covered =
            IsUnderButton(name) || std::ranges::any_of(readable, [&](const auto* other) { return Meet(name, *other); });
        if (!covered) {
            readable.push_back(&name);
        }
        if (name.text) {
            name.text->SetAlpha(covered ? 0 : 1);
        }
    }
}

// The town's buttons stand before its people; a name between them could not be read, nor could theirs.
bool NpcMediator::IsUnderButton(const NpcNameComponent& name) const {
    const engine::Camera* const camera = GetCamera();
    if (!camera || !name.panel) {
        return false;
    }
    const engine::Vector2 window = camera->PixelSize();
    const engine::Vector3 part = camera->WorldToViewport(name.place);
    if (part.z <= 0 || part.x < 0 || part.x > 1 || part.y < 0 || part.y > 1) {
        return false;
    }
    const float unit = window.y / DEFINE::STANDARD_HEIGHT;
    for (const float side : {-0.5f, 0.0f, 0.5f}) {
        for (const float above : {0.0f, 44.0f}) { // what a button is called stands below it
            const engine::Vector2 point(part.x * window.x + side * name.size.x * unit,
                                        part.y * window.y + above * unit);
            if (engine::EventCamera::Under(point).object) {
                return true;
            }
        }
    }
    return false;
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
