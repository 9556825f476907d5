#include "game/ui/widgets/UIPressingItem.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Pictures.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/ScrollView.hpp"
#include "engine/ui/Touch.hpp"

namespace game {

void UIPressingItem::OnPress(bool down) {
    bValue = false;
    m_isDown = down;
    m_nextTime = engine::Clock::RealTime() + pressTime; // not earlier, however long the last frame took
    if (const engine::Touch* const touch = engine::Touch::Current()) {
        m_finger = touch->finger;
    }
    if (!down) {
        GetObject().Tell("OnPressing", false);
    }
}

void UIPressingItem::OnUpdate() {
    const double now = engine::Clock::RealTime();
    if (m_isDown && now >= m_nextTime && !engine::Pictures::CatchesUp()) { // the finger may have left since
        m_nextTime = now + intervalTime;
        if (FingerIsThere()) {
            bValue = true;
            GetObject().Tell("OnPressing", true);
        }
    }
}

void UIPressingItem::OnDisable() {
    if (m_isDown) {
        OnPress(false);
    }
}

bool UIPressingItem::FingerIsThere() const {
    const auto* const area = GetObject().Get<engine::BoxCollider>();
    if (!area || !area->Running()) {
        return false; // what it showed has gone since, though a row beside it may have something of the same name there
    }
    const engine::Touch* const touch = engine::Touch::Find(m_finger);
    const engine::Object* const hovered = touch ? touch->hovered.Get() : nullptr;
    const auto* const list = GetObject().GetAbove<engine::ScrollView>();
    const bool scrolls = list && list->Dragging(); // then it does not mean the row below it
    return hovered && hovered->Name() == GetObject().Name() && !scrolls;
}

} // namespace game
