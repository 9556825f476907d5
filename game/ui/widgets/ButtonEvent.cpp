#include "game/ui/widgets/ButtonEvent.hpp"

#include "engine/base/Clock.hpp"
#include "engine/render/Camera.hpp"
#include "engine/ui/Button.hpp"
#include "engine/ui/Panel.hpp"
#include "engine/ui/Tween.hpp"
#include "game/core/sound/CMusicManager.hpp"
#include "game/ui/UIPort.hpp"

namespace game {

namespace {

// Its screen is closed, and only fades from sight.
bool IsLeaving(const engine::Object& button) {
    for (const engine::Object* above = &button; above; above = above->Parent()) {
        const auto* const fade = above->Get<engine::Panel>() ? above->Get<engine::TweenAlpha>() : nullptr;
        if (fade && fade->Running() && fade->to < fade->from) {
            return true;
        }
    }
    return false;
}

} // namespace

void ButtonEvent::SetButtonScale(bool bButtonScale) {
    if (bButtonScale) {
        GetObject().GetOrAdd<engine::ButtonScale>();
    }
}

engine::Camera* ButtonEvent::UiCamera() const {
    return m_uiCamera.Get();
}

void ButtonEvent::OnClick() {
    if (m_eventType == EventType::PressOver) {
        return; // that was the end of a long press
    }
    if (IsLeaving(GetObject())) {
        return;
    }
    if (!m_uiCamera) {
        m_uiCamera = uiPort.ImageEffectManager.GetCamera();
    }
    if (std::exchange(m_eventType, EventType::ClickEvent) == EventType::DurationPressEvent || !ClickCallback) {
        return;
    }
    const uint32_t sound = bplayAudio ? m_audioSoundId : 0; // the button may be gone afterwards
    ClickCallback();
    if (sound != 0) {
        CMusicManager::GetInst().CreateUISound(static_cast<int32_t>(sound));
    }
}

void ButtonEvent::OnMessage(const std::string& name, const engine::Value& pressed) {
    if (name != "OnPressing" || !DurationPressCallBack) {
        return;
    }
    if (pressed.AsBool()) {
        m_eventType = EventType::DurationPressEvent;
        DurationPressCallBack(true);
    } else if (m_eventType == EventType::DurationPressEvent) {
        DurationPressCallBack(false);
        if (m_eventType == EventType::DurationPressEvent) {
            m_eventType = EventType::PressOver;
            m_pressTimeFrame = engine::Clock::Frame();
        }
    }
}

void ButtonEvent::OnUpdate() {
    if (m_eventType == EventType::PressOver && engine::Clock::Frame() > m_pressTimeFrame) {
        m_eventType = EventType::None;
    }
}

} // namespace game
