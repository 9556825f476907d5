// Shows a whole texture: an icon, a background, what a camera sees.
#pragma once

#include "engine/ui/Widget.hpp"

namespace engine {

class PictureBox final : public Widget {
public:
    void SetTexture(Ref<Texture> texture);
    // Draws with a material of the game's; without a texture its own "_MainTex" is shown.
    void SetMaterial(Ref<Material> material);
    void SetShader(const Ref<Shader>& shader); // a material of its own with this shader; absent: the usual one

    void SetPart(Rect uv);         // of the texture; all of it at first
    void SetKeepAspect(bool keep); // as large as it fits, not stretched

    void MakePixelPerfect() override; // one unit for each of the texture's pixels
    Ref<Texture> GetTexture() const override;
    Ref<Material> GetMaterial() const override { return m_material; }
    static void Describe(Fields& fields);

protected:
    void Fill(Geometry& geometry, const DrawPlace& place) const override;

private:
    Ref<Texture> m_texture;
    Ref<Material> m_material;
    Rect m_part{0, 0, 1, 1};
    bool m_keepAspect = false;
};

} // namespace engine
