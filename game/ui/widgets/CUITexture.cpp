/*
 * Shows a loose texture in a picture box and lets it be clicked, held or dragged to turn a target.
 * SetTexture, SetRenderTarget and ResetTexture share one path, which drops a pending request,
 * changes the picture and then checks the touch area. SetTexture may go on to fit the picture into
 * m_orignSize, which Init and SetSize set. Dragging needs a SpinWithDrag with a target, and a
 * collider to feel the finger.
 */
#include "game/ui/widgets/CUITexture.hpp"

#include "engine/physics/Collider.hpp"
#include "engine/ui/DragDrop.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/panels/CPanel.hpp"
#include "game/ui/widgets/ButtonEvent.hpp"
#include "game/ui/widgets/CLabel.hpp"

namespace game {

REGISTER_ELEMENT(Texture, CUITexture);

using engine::PictureBox;
using engine::Vector2;

void CUITexture::Init() {
    // Kept apart from the box's present size, which each fitted picture changes. Without it every
    // picture would be fitted into the one before.
    m_orignSize = Size();
}

// --- picture ---

engine::Ref<engine::Texture> CUITexture::GetTexture() const {
    const PictureBox* const box = MyTexture();
    return box ? box->GetTexture() : nullptr;
}

void CUITexture::SetTexture(engine::Ref<engine::Texture> value) {
    // Handed on as a copy, since the width and height are read below. A null value still clears
    // the box here before the return.
    SetRenderTarget(value);
    PictureBox* const box = MyTexture();
    if (!value || !m_bNeedPerfect || !box) {
        return;
    }
    box->SetKeepAspect(false);
    const Vector2 picture(value->Width(), value->Height());
    // The longer side of the picture takes that side of the base size, and the other follows in
    // proportion. With a base of 100 x 100, a picture of 200 x 50 becomes 100 x 25, and one of 50
    // x 200 becomes 25 x 100. A square goes by the height.
    const Vector2 fitted = picture.x > picture.y ? Vector2(m_orignSize.x, m_orignSize.x * picture.y / picture.x)
                                                 : Vector2(m_orignSize.y * picture.x / picture.y, m_orignSize.y);
    box->SetSize(engine::ToInt32(fitted.x), engine::ToInt32(fitted.y));
}

void CUITexture::SetRenderTarget(engine::Ref<engine::Texture> target) {
    Pictures.Cancel();
    if (PictureBox* const box = MyTexture()) {
        box->SetTexture(std::move(target));
        CheckDrag();
    }
}

void CUITexture::ResetTexture() {
    SetRenderTarget(nullptr);
}

// --- size ---

Vector2 CUITexture::Size() const {
    const PictureBox* const box = MyTexture();
    return box ? Vector2(box->Width(), box->Height()) : Vector2(0);
}

void CUITexture::SetSize(Vector2 size) {
    // Fitted pictures that come later use this size. MakePixelPerfect changes only the box and
    // leaves it alone.
    m_orignSize = size;
    if (PictureBox* const box = MyTexture()) {
        box->SetSize(engine::ToInt32(size.x), engine::ToInt32(size.y));
    }
}

void CUITexture::MakePixelPerfect() {
    if (PictureBox* const box = MyTexture()) {
        box->MakePixelPerfect();
    }
}

// --- looks ---

void CUITexture::SetColor(engine::Color color) {
    if (PictureBox* const box = MyTexture()) {
        box->SetColor(CLabel::ColorTrans(color));
    }
}

void CUITexture::SetAlpha(float alpha) {
    if (PictureBox* const box = MyTexture()) {
        box->SetAlpha(alpha);
    }
}

void CUITexture::SetGrayscale(bool bGray) {
    if (PictureBox* const box = MyTexture()) {
        const engine::Color& color = box->GetColor();
        // As in CSprite, red 0 means grey, and leaving grey sets red to 1 rather than to its
        // former value.
        if (bGray != (color.r == 0)) {
            box->SetColor({bGray ? 0.0f : 1.0f, color.g, color.b, color.a});
        }
    }
}

int CUITexture::Depth() const {
    const PictureBox* const box = MyTexture();
    return box ? box->Depth() : 0;
}

void CUITexture::SetDepth(int depth) {
    if (PictureBox* const box = MyTexture()) {
        box->SetDepth(depth);
    }
}

engine::Ref<engine::Material> CUITexture::GetMaterial() const {
    const PictureBox* const box = MyTexture();
    return box ? box->GetMaterial() : nullptr;
}

void CUITexture::SetMaterial(engine::Ref<engine::Material> material) {
    if (PictureBox* const box = MyTexture()) {
        box->SetMaterial(std::move(material));
    }
}

void CUITexture::SetShader(engine::Ref<engine::Shader> shader) {
    if (PictureBox* const box = MyTexture()) {
        box->SetShader(std::move(shader));
    }
}

// --- touch ---

void CUITexture::SetClickDelegate(Handler<CUITexture&> clickDelegate) {
    if (ButtonEvent* const event = Event()) {
        event->ClickCallback = [this, clickDelegate = std::move(clickDelegate)] { clickDelegate(*this); };
    }
}

void CUITexture::SetDurationPressDelegate(Handler<CUITexture&, bool> durationPressDelegate) {
    BindLongPress([this, handler = std::move(durationPressDelegate)](bool pressed) { handler(*this, pressed); });
}

// --- dragging ---

engine::SpinWithDrag* CUITexture::Spin() const {
    return ElementObj() ? ElementObj()->Get<engine::SpinWithDrag>() : nullptr;
}

void CUITexture::CheckDrag() {
    engine::SpinWithDrag* const spin = Spin();
    // Without a spin or a collider the touch state is not changed. The collider is checked first
    // because EnabledEvent(true) would add one.
    if (!spin || !ElementObj()->Get<engine::BoxCollider>()) {
        return;
    }
    if (!spin->target) {
        MyLog::LogWarning("the spin target is null  ,can't drag");
    }
    // This runs with each new picture, so it overrides an earlier EnabledEvent on a widget that
    // has both components.
    EnabledEvent(bool(spin->target));
}

void CUITexture::SetDrag(bool drag) {
    // Switches all touch on the widget, clicks included. Switching off leaves the spin component
    // and its target in place.
    EnabledEvent(drag);
    if (drag && ElementObj()) {
        auto& spin = ElementObj()->GetOrAdd<engine::SpinWithDrag>();
        // A spin that was just added may have no target yet, and then waits disabled until
        // SetDragTarget gives it one.
        spin.SetEnabled(bool(spin.target));
        if (!spin.target) {
            MyLog::LogWarning("the spin target is null  ,can't drag");
        }
    }
}

void CUITexture::SetDragTarget(engine::Object* target) {
    // The target is kept in the spin, so a widget without one needs SetDrag(true) first; otherwise
    // the target is dropped.
    if (engine::SpinWithDrag* const spin = Spin()) {
        spin->target = target;
        spin->SetEnabled(target);
        CheckDrag();
    }
}

engine::Object* CUITexture::DragTarget() const {
    const engine::SpinWithDrag* const spin = Spin();
    return spin ? spin->target.Get() : nullptr;
}

} // namespace game
