// On the object of a button, a check box or a picture that can be tapped: tells a click from the end of a long press,
// and plays the sound.
#pragma once

#include "engine/scene/Component.hpp"
#include "engine/ui/TouchListener.hpp"
#include "game/ui/widgets/Handler.hpp"

namespace engine {
class Camera;
}

namespace game {

class ButtonEvent final : public engine::Component, public engine::TouchListener {
public:
    Handler<> ClickCallback;
    Handler<bool> DurationPressCallBack; // true again and again while it is held (UIPressingItem), false at its end
    uint32_t m_audioSoundId = 0;         // 0: none
    bool bplayAudio = true;

    void SetButtonScale(bool bButtonScale); // grows a little under the finger

    bool Enable() const { return Running(); }
    void SendToClick() { OnClick(); } // as if it had been tapped
    engine::Camera* UiCamera() const; // that was blurred at the first click

    void OnClick() override;
    void OnUpdate() override;
    void OnMessage(const std::string& name, const engine::Value& pressed) override;

private:
    enum class EventType { None, ClickEvent, DurationPressEvent, PressOver };
    EventType m_eventType = EventType::ClickEvent;
    int64_t m_pressTimeFrame = 0; // in which the last long press ended
    engine::Ref<engine::Camera> m_uiCamera;
};

} // namespace game
