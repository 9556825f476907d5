// Shows a whole texture: an icon, a background, what a camera sees.
#pragma once

#include "engine/ui/Widget.hpp"

namespace engine {

class PictureBox final : public Widget {
public:
    void SetTexture(Ref<Texture> texture);
    void SetMaterial(Ref<Material> material); // its "_MainTex" is shown when there is no texture
    void SetShader(Ref<Shader> shader);       // for the texture; a material wins
    const Ref<Shader>& GetShader() const { return m_shader; }
    void SetPart(Rect uv);         // of the texture; all of it at first
    void SetKeepAspect(bool keep); // shows the texture as large as it fits, instead of stretching it

    void MakePixelPerfect() override;
    Ref<Texture> GetTexture() const override;
    Ref<Material> GetMaterial() const override;
    static void Describe(Fields& fields);

protected:
    void Fill(Geometry& geometry, Color color) const override;

private:
    Ref<Texture> m_texture;
    Ref<Material> m_material;
    Ref<Material> m_ownMaterial; // made for the shader
    Ref<Shader> m_shader;
    Rect m_part{0, 0, 1, 1};
    bool m_keepAspect = false;
};

} // namespace engine
