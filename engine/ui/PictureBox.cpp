/*
 * Draws one texture, or a part of it, as a single quad in the widget's rectangle. The setters
 * store their value and call Changed(), since a widget at rest is not filled again. Fill and
 * MakePixelPerfect both ask GetTexture, so a picture that has only a material works the same way.
 */
#include "engine/ui/PictureBox.hpp"

#include <algorithm>

namespace engine {

REGISTER_COMPONENT(PictureBox);

void PictureBox::SetTexture(Ref<Texture> texture) {
    m_texture = std::move(texture);
    Changed();
}

void PictureBox::SetMaterial(Ref<Material> material) {
    m_material = std::move(material);
    Changed();
}

void PictureBox::SetShader(const Ref<Shader>& shader) {
    SetMaterial(shader ? MakeShared<Material>(shader) : nullptr);
}

void PictureBox::SetPart(Rect uv) {
    m_part = uv;
    Changed();
}

void PictureBox::SetKeepAspect(bool keep) {
    m_keepAspect = keep;
    Changed();
}

void PictureBox::MakePixelPerfect() {
    if (const Ref<Texture> texture = GetTexture()) {
        SetSize(static_cast<int>(static_cast<float>(texture->Width()) * m_part.width),
                static_cast<int>(static_cast<float>(texture->Height()) * m_part.height));
    }
}

// Its own texture wins over the material's; with neither the answer is null, and Fill then adds no
// quad.
Ref<Texture> PictureBox::GetTexture() const {
    return m_texture || !m_material ? m_texture : m_material->GetTexture("_MainTex");
}

void PictureBox::Fill(Geometry& geometry, const DrawPlace& place) const {
    Rect rect = LocalRect();
    const Ref<Texture> texture = GetTexture();
    if (!texture) {
        return;
    }
    if (m_keepAspect && texture->Height() > 0 && rect.width > 0 && rect.height > 0) {
        const float aspect = static_cast<float>(texture->Width()) * m_part.width /
                             (static_cast<float>(texture->Height()) * m_part.height);
        // The largest size of this aspect that fits, centred by the next line: a 200x100 texture
        // in a 100x100 rectangle has aspect 2, becomes 100x50 and moves by 25 along y.
        const Vector2 size(std::min(rect.width, rect.height * aspect), std::min(rect.height, rect.width / aspect));
        rect = {rect.x + (rect.width - size.x) / 2, rect.y + (rect.height - size.y) / 2, size.x, size.y};
    }
    geometry.AddQuad(rect, m_part, place.color);
}

void PictureBox::Describe(Fields& fields) {
    DescribeWidget(fields);
    fields.Add("texture", &PictureBox::m_texture);
    fields.Add("material", &PictureBox::m_material);
    fields.Add("part", &PictureBox::m_part);
    fields.Add("keep aspect", &PictureBox::m_keepAspect);
}

} // namespace engine
