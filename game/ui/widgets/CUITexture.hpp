// "(Texture)": a loose picture, such as an icon (UITool::LoadIconTexture), or what a preview's camera sees.
#pragma once

#include "engine/ui/PictureBox.hpp"
#include "game/ui/panels/LatestRequest.hpp"
#include "game/ui/widgets/CTouchable.hpp"

namespace engine {
class SpinWithDrag;
}

namespace game {

class CUITexture final : public CTouchable {
public:
    engine::Ref<engine::Texture> GetTexture() const;
    void SetTexture(engine::Ref<engine::Texture> value);       // fitted into the base size if that is asked for
    void SetRenderTarget(engine::Ref<engine::Texture> target); // never fitted
    void ResetTexture();
    void SetNeedPerfect(bool needPerfect) { m_bNeedPerfect = needPerfect; }

    engine::Vector2 Size() const;
    void SetSize(engine::Vector2 size); // becomes the base size, which is the layout's at first
    void MakePixelPerfect();

    void SetColor(engine::Color color); // parts of 0 to 1 or to 255
    void SetAlpha(float alpha);
    void SetGrayscale(bool bGray);
    int Depth() const;
    void SetDepth(int depth);
    engine::Ref<engine::Material> GetMaterial() const;
    void SetMaterial(engine::Ref<engine::Material> material);
    void SetShader(engine::Ref<engine::Shader> shader);

    void SetClickDelegate(Handler<CUITexture&> clickDelegate); // without a sound
    void SetDurationPressDelegate(Handler<CUITexture&, bool> durationPressDelegate);

    // --- dragging turns the target, if the layout's texture can do that ---

    void SetDragTarget(engine::Object* target);
    engine::Object* DragTarget() const;
    void SetDrag(bool drag);
    void CheckDrag(); // touchable only while there is something to turn

    engine::PictureBox* MyTexture() const { return Component(m_uiTexture); }

    LatestRequest Pictures; // for those who fetch one

protected:
    void Init() override;

private:
    engine::SpinWithDrag* Spin() const;

    mutable engine::Ref<engine::PictureBox> m_uiTexture;
    engine::Vector2 m_orignSize{0};
    bool m_bNeedPerfect = false;
};

} // namespace game
