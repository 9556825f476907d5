/*
 * Sets and reads the sprite component of an element: its picture, colour, type and size. The
 * setters look it up through MySprite and leave out their work on it when there is none; the
 * getters then return zero or an empty text. Both forms of SetSprite meet in the one that takes
 * only a name, which also drops a pending request in Pictures. ResetSprite takes the same path
 * with an empty atlas and name.
 */
#include "game/ui/widgets/CSprite.hpp"

#include "engine/base/Text.hpp"
#include "engine/ui/RecordTransform.hpp"
#include "game/core/DEFINE.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(Sprite, CSprite);

// --- picture ---

void CSprite::SetSprite(engine::Ref<engine::Atlas> atlas, const std::string& name, bool bNeedPerfect) {
    engine::Sprite* const sprite = MySprite();
    if (!sprite) {
        return;
    }
    sprite->SetAtlas(std::move(atlas));
    // Only the simple type is used for a picture in its own size, so a sliced or filled sprite is
    // switched over, with a warning. It stays simple for later pictures too.
    if (bNeedPerfect && sprite->GetType() != engine::Sprite::Type::Simple) {
        MyLog::LogWarning(
            engine::Concat("SetSprite:", name, "..warning:type is ", static_cast<int>(sprite->GetType())));
        sprite->SetType(engine::Sprite::Type::Simple);
    }
    SetSprite(name, bNeedPerfect);
}

void CSprite::SetSprite(const std::string& name, bool bNeedPerfect) {
    // Comes before the new name, so that a picture requested earlier does not replace it when it
    // arrives late.
    Pictures.Cancel();
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetPictureName(name);
        if (bNeedPerfect) {
            sprite->MakePixelPerfect();
        }
    }
}

std::string CSprite::GetSpriteName() const {
    const engine::Sprite* const sprite = MySprite();
    return sprite ? sprite->PictureName() : std::string();
}

void CSprite::ResetSprite() {
    SetSprite(engine::Ref<engine::Atlas>(), "");
}

// --- looks ---

void CSprite::SetSpriteColor(engine::Color color) {
    // One part above 1 makes all three count as 0 to 255: (255, 51, 0) becomes (1, 0.2, 0). Alpha
    // is not divided, so it runs from 0 to 1 in both forms.
    if (color.r > 1 || color.g > 1 || color.b > 1) {
        color = {color.r / 255, color.g / 255, color.b / 255, color.a};
    }
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetColor(color);
    }
}

void CSprite::SetGrayscale(bool bGray) {
    if (engine::Sprite* const sprite = MySprite()) {
        const engine::Color& color = sprite->GetColor();
        // A red part of 0 is the mark for grey. Green, blue and alpha are kept, and going back
        // sets red to 1, whatever it was before.
        if (bGray != (color.r == 0)) {
            sprite->SetColor({bGray ? 0.0f : 1.0f, color.g, color.b, color.a});
        }
    }
}

float CSprite::GetAlpha() const {
    const engine::Sprite* const sprite = MySprite();
    return sprite ? sprite->Alpha() : 0;
}

void CSprite::SetAlpha(float a) {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetAlpha(a);
    }
}

int CSprite::Depth() const {
    const engine::Sprite* const sprite = MySprite();
    return sprite ? sprite->Depth() : 0;
}

void CSprite::SetDepth(int depth) {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetDepth(depth);
    }
}

void CSprite::SetSpriteType(engine::Sprite::Type type) {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetType(type);
    }
}

float CSprite::GetFillAmount() const {
    const engine::Sprite* const sprite = MySprite();
    return sprite && sprite->GetType() == engine::Sprite::Type::Filled ? sprite->FillAmount() : 0;
}

void CSprite::SetFillAmount(float fValue) {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetFillAmount(fValue);
    }
}

// --- size ---

engine::Vector2 CSprite::GetSpriteSize() const {
    const engine::Sprite* const sprite = MySprite();
    return sprite ? engine::Vector2(sprite->Width(), sprite->Height()) : engine::Vector2(0);
}

void CSprite::SetSpriteSize(engine::Vector2 size) {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetSize(engine::ToInt32(size.x), engine::ToInt32(size.y));
    }
}

void CSprite::SetWidthHeight(int width, int height) {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->SetSize(width, height);
        // Set on each call, so a bar that vanished at width 2 is back at width 3.
        sprite->SetEnabled(width > 2);
    }
}

void CSprite::MakePixelPerfect() {
    if (engine::Sprite* const sprite = MySprite()) {
        sprite->MakePixelPerfect();
    }
}

void CSprite::SetBackground(bool flag, BackgroundAnchor::BKAnchor anchor) {
    // With a false flag nothing changes: an anchor added earlier stays, and so does the size.
    if (flag && ElementObj()) {
        ElementObj()->GetOrAdd<BackgroundAnchor>().anchor = anchor;
        SetSpriteSize({DEFINE::STANDARD_WIDTH, DEFINE::STANDARD_HEIGHT});
    }
}

} // namespace game
