// "(Sprite)": a picture of an atlas. UITool::LoadSprite fetches others.
#pragma once

#include "engine/ui/Sprite.hpp"
#include "game/ui/panels/BackgroundAnchor.hpp"
#include "game/ui/panels/LatestRequest.hpp"
#include "game/ui/widgets/CElementBase.hpp"

namespace game {

class CSprite final : public CElementBase {
public:
    void SetSprite(engine::Ref<engine::Atlas> atlas, const std::string& name, bool bNeedPerfect = false);
    void SetSprite(const std::string& name, bool bNeedPerfect = false); // of the same atlas
    std::string GetSpriteName() const;
    void ResetSprite(); // shows nothing

    void SetSpriteColor(engine::Color color); // red, green and blue of 0 to 1, or to 255
    void SetGrayscale(bool bGray);
    float GetAlpha() const;
    void SetAlpha(float a);
    int Depth() const;
    void SetDepth(int depth);

    void SetSpriteType(engine::Sprite::Type type);
    float GetFillAmount() const; // 0 unless the sprite is of the filled type
    void SetFillAmount(float fValue);

    engine::Vector2 GetSpriteSize() const;
    void SetSpriteSize(engine::Vector2 size);
    void SetWidthHeight(int width, int height); // hidden when no wider than 2
    void MakePixelPerfect();
    void SetBackground(bool flag, BackgroundAnchor::BKAnchor anchor); // stretches it over the screen

    engine::Sprite* MySprite() const { return Component(m_sprite); }

    LatestRequest Pictures; // for those who fetch one

private:
    mutable engine::Ref<engine::Sprite> m_sprite;
};

} // namespace game
