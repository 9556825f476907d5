#include "game/ui/widgets/CBaseComponent.hpp"

namespace game {

engine::Vector3 CBaseComponent::LocalPosition() const {
    return m_panel ? m_panel->LocalPosition() : engine::Vector3(0);
}

void CBaseComponent::SetLocalPosition(engine::Vector3 position) {
    if (m_panel) {
        m_panel->SetLocalPosition(position);
    }
}

engine::Vector3 CBaseComponent::EulerAngles() const {
    const engine::Object* const object = UiObject();
    return object ? object->GetTransform().Angles() : engine::Vector3(0);
}

void CBaseComponent::SetEulerAngles(engine::Vector3 angles) {
    if (engine::Object* const object = UiObject()) {
        object->GetTransform().SetAngles(angles);
    }
}

engine::Panel* CBaseComponent::UiPanel() const {
    return m_panel ? m_panel->GetUIPanel() : nullptr;
}

engine::Object* CBaseComponent::UiObject() const {
    return m_panel ? m_panel->ElementObj() : nullptr;
}

} // namespace game
