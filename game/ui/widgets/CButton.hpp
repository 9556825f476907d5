// "(Button)": a tap calls back.
#pragma once

#include "engine/ui/Button.hpp"
#include "engine/ui/Label.hpp"
#include "engine/ui/Sprite.hpp"
#include "game/ui/widgets/CTouchable.hpp"

#include <array>

namespace engine {
class Camera;
}

namespace game {

class CButton : public CTouchable {
public:
    // A sound of 0 is the usual click. A full-screen button fills the screen and has no sound: it closes what lies
    // above it.
    void SetClickDelegate(Handler<CButton&> clickDelegate, uint32_t uisoundindex = 0, bool fullScreen = false,
                          bool bButtonScale = true);
    void EnableAudio(bool enable);
    // True each time that CTouchable::SetPressTime says, false when it is let go.
    void SetDurationPressDelegate(Handler<CButton&, bool> durationPressDelegate);

    bool Enabled() const; // a disabled one looks so, and hears no taps
    void SetEnabled(bool enabled);
    void SetGrayscale(bool bGray); // only the look
    void SetUsable(bool usable);   // both: disabled and grey, or neither

    std::string Text() const override;
    void SetText(const std::string& text) override;
    int Depth() const; // of the sprite; the text lies over it
    void SetDepth(int depth);
    void MakePixelPerfect();

    void SetFullScreenButton();           // and again after each change of the window
    virtual void SetFullScreenCollider(); // only the touch area

    engine::Button* MyButton() const { return Component(m_uiButton); }
    engine::Label* MyLabel() const;
    engine::Sprite* MySprite() const;
    engine::Camera* UiCamera(); // see ButtonEvent

private:
    mutable engine::Ref<engine::Button> m_uiButton;
    mutable engine::Ref<engine::Label> m_uiLabel;
    mutable engine::Ref<engine::Sprite> m_uiSprite;
    bool m_gray = false;
    std::array<engine::Color, 4> m_colors; // of the button's states, while it is grey
};

class CImageButton : public CButton {};

} // namespace game
