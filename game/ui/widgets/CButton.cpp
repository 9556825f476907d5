#include "game/ui/widgets/CButton.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/render/Painter.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "engine/ui/UiRoot.hpp"
#include "game/core/DEFINE.hpp"
#include "game/ui/UITool.hpp"
#include "game/ui/panels/AnchorCamera.hpp"
#include "game/ui/panels/CPanel.hpp"
#include "game/ui/panels/UIManager.hpp"
#include "game/ui/widgets/ButtonEvent.hpp"

namespace game {

REGISTER_ELEMENT(Button, CButton);

using engine::Button;
using engine::Color;
using engine::Vector2;
using engine::Vector3;

namespace {

constexpr Color Grey{0, 250 / 255.0f, 250 / 255.0f, 1}; // without red a picture is drawn grey
constexpr Button::State States[] = {Button::State::Normal, Button::State::Hovered, Button::State::Pressed,
                                    Button::State::Disabled};

} // namespace

// --- touch ---

void CButton::SetClickDelegate(Handler<CButton&> clickDelegate, uint32_t uisoundindex, bool fullScreen,
                               bool bButtonScale) {
    ButtonEvent* const event = Event();
    if (!event) {
        return;
    }
    event->ClickCallback = [this, clickDelegate = std::move(clickDelegate)] {
        OnceClick(*this);
        clickDelegate(*this);
    };
    event->SetButtonScale(bButtonScale);
    if (fullScreen) {
        SetFullScreenButton();
    } else {
        event->m_audioSoundId = uisoundindex != 0 ? uisoundindex : DEFINE::UI_CLICK_SOUNDID;
    }
}

void CButton::EnableAudio(bool enable) {
    if (ButtonEvent* const event = Event()) {
        event->bplayAudio = enable;
    }
}

void CButton::SetDurationPressDelegate(Handler<CButton&, bool> durationPressDelegate) {
    BindLongPress([this, handler = std::move(durationPressDelegate)](bool pressed) { handler(*this, pressed); });
}

engine::Camera* CButton::UiCamera() {
    const ButtonEvent* const event = Event();
    return event ? event->UiCamera() : nullptr;
}

bool CButton::Enabled() const {
    const Button* const button = MyButton();
    return button && button->Enabled();
}

void CButton::SetEnabled(bool enabled) {
    if (Button* const button = MyButton()) {
        button->SetEnabled(enabled);
    }
}

void CButton::SetUsable(bool usable) {
    SetEnabled(usable);
    SetGrayscale(!usable);
}

// --- looks ---

void CButton::SetGrayscale(bool bGray) {
    Button* const button = MyButton();
    if (!button || bGray == m_gray) {
        return;
    }
    m_gray = bGray;
    for (size_t i = 0; i < std::size(States); ++i) {
        if (bGray) {
            m_colors[i] = button->StateColor(States[i]);
        }
        button->SetStateColor(States[i], bGray ? Grey : m_colors[i]);
    }
    button->ShowState(); // first: it ends the change of colour that is under way
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetColor(bGray ? Grey : Color());
    }
}

std::string CButton::Text() const {
    const engine::Label* const label = MyLabel();
    return label ? label->Text() : std::string();
}

void CButton::SetText(const std::string& text) {
    if (engine::Label* const label = MyLabel()) {
        label->SetText(text);
    }
}

int CButton::Depth() const {
    const engine::Sprite* const sprite = MySprite();
    return sprite ? sprite->Depth() : 0;
}

void CButton::SetDepth(int depth) {
    if (!ParentPanel()) {
        return;
    }
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetDepth(depth);
    }
    if (engine::Label* const label = MyLabel()) {
        label->SetDepth(depth + 1);
    }
}

void CButton::MakePixelPerfect() {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->MakePixelPerfect();
    }
    if (engine::Label* const label = MyLabel()) {
        label->MakePixelPerfect();
    }
}

engine::Label* CButton::MyLabel() const {
    if (!m_uiLabel && ElementObj()) {
        m_uiLabel = UITool::GetUILabel(*ElementObj());
    }
    return m_uiLabel.Get();
}

engine::Sprite* CButton::MySprite() const {
    if (!m_uiSprite && ElementObj()) {
        m_uiSprite = UITool::GetUISprite(*ElementObj());
    }
    return m_uiSprite.Get();
}

// --- full screen ---

namespace {

// Perspective cameras have no edges of their own: there it reaches beyond the screen.
Vector3 FullScreenSize(const engine::Sprite& sprite) {
    const auto* const root = sprite.GetObject().GetAbove<engine::UiRoot>();
    const engine::Object* const camera = root ? root->GetObject().Child("UICamera") : nullptr;
    const auto* const edges = camera ? camera->Get<AnchorCamera>() : nullptr;
    if (edges) {
        const engine::Transform& parent = sprite.GetObject().Parent()->GetTransform();
        return AnchorCamera::WorldScaleToLoaclScale(parent, edges->GetFullScreenScale());
    }
    return {engine::UiRoot::ScreenSize() + Vector2(500, 300), 0};
}

} // namespace

void CButton::SetFullScreenButton() {
    engine::BoxCollider* const area = MyCollider();
    engine::Sprite* const sprite = MySprite();
    if (!area || !sprite) {
        return;
    }
    const Vector3 size = FullScreenSize(*sprite);
    sprite->SetSize(engine::ToInt32(std::ceil(size.x)), engine::ToInt32(std::ceil(size.y)));
    area->SetSize(size);
    area->SetTrigger(true);
    const CUICameraAtr* const camera = UIManager::GetInst().GetCameraAtr(eUICameraType::OrthographicOne);
    if (camera && camera->m_anchorCamera) {
        camera->m_anchorCamera->onFit.Add(*this, "full screen", [this] { SetFullScreenButton(); });
    }
}

void CButton::SetFullScreenCollider() {
    if (engine::BoxCollider* const area = MyCollider()) {
        area->SetSize({engine::Painter::Width() + 1000, engine::Painter::Height() + 1000, 0});
    }
}

} // namespace game
