/*
 * Keeps one name panel over the mercenary's body. SetName stores the data and the body, then
 * rebuilds the panel or opens the screen; UpdatePanel builds from what is stored, and LateUpdate
 * moves the panel after the body.
 */
#include "game/world/town/MercenaryNameMediator.hpp"

#include "engine/physics/CharacterController.hpp"
#include "game/effects/camera/CCamera.hpp"
#include "game/features/companions/MercenaryManager.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/world/stories/CStoryManage.hpp"

namespace game {

void MercenaryNameMediator::SetName(const engine::Ref<MercenaryData>& data, engine::Object& body) {
    // Stored before anything else, as UpdatePanel reads it. During a story with the screen closed,
    // storing is all that happens.
    m_data = data;
    m_npcObj = &body;
    if (IsOpen()) {
        UpdatePanel();
    } else if (!CStoryManage::GetInst().IsInStory()) { // after it names come by themselves
        Open();
    }
}

void MercenaryNameMediator::ClearName() {
    m_data = nullptr;
    m_npcObj = nullptr;
    ClearItem();
}

void MercenaryNameMediator::UpdatePanel() {
    BillboardMediator::UpdatePanel();
    // Clears first, so that repeated calls leave one name and a call without data leaves none.
    ClearItem();
    if (!m_data) {
        return;
    }
    SetCamera(CCamera::GetInst().GetCamera());
    m_name = &m_pDymComponent->AddItem("component_mercenaryname");
    if (auto* const name = m_name->Get<CLabel>("(Label)name")) {
        name->SetText(MercenaryManager::GetShowName(m_data));
    }
    if (CElementBase* const health = m_name->GetElementBase("(ProgressBar)fightblood")) {
        health->SetActive(false);
    }
}

void MercenaryNameMediator::LateUpdate() {
    constexpr float Usual = 2; // metres above the feet
    if (m_name && m_npcObj) {
        const auto* const body = m_npcObj->Get<engine::CharacterController>();
        // A controller 1.8 high puts the name 1.8 above the body's position.
        UpdatePosition(*m_name, m_npcObj->GetTransform().Position() + engine::Up * (body ? body->Height() : Usual));
    }
}

} // namespace game
