/*
 * Answers which shader and values something is drawn with. The shader is kept by name and looked
 * for when somebody asks, so a material can be read and filled before its shader has loaded.
 * Numbers, colours, scales and offsets live as vectors in one map, so their getters share the
 * fallbacks of GetVector.
 */
#include "engine/render/Material.hpp"

namespace engine {

namespace {

const AssetKind materials("material", &Material::Read);

constexpr std::string_view ScaleAndOffset = "_ST";

} // namespace

const Ref<Shader>& Material::GetShader() const {
    // An absent shader is looked for again at each call, until it is found; an empty name is never
    // looked for.
    if (!m_shader && !m_shaderName.empty()) {
        m_shader = Shader::Find(m_shaderName);
    }
    return m_shader;
}

void Material::SetShader(Ref<Shader> shader) {
    // The name has to be taken before the move empties the reference.
    m_shaderName = shader ? shader->Name() : std::string();
    m_shader = std::move(shader);
}

int Material::Queue() const {
    const Ref<Shader>& shader = GetShader();
    // A queue of 0 or more set here wins; else the shader's counts, and -1 comes out while that is
    // absent.
    return m_queue >= 0 || !shader ? m_queue : shader->Queue();
}

bool Material::Has(const std::string& property) const {
    const Ref<Shader>& shader = GetShader();
    return shader && shader->FindProperty(property);
}

int Material::GetInt(const std::string& name) const {
    // Rounded, since a cast would make 2 of 2.9999.
    return static_cast<int>(std::lround(GetFloat(name)));
}

Color Material::GetColor(const std::string& name) const {
    const Vector4 value = GetVector(name);
    return {value.x, value.y, value.z, value.w};
}

Vector4 Material::GetVector(const std::string& name) const {
    if (const Vector4* const set = m_vectors.Find(name)) {
        return *set;
    }
    // Asked before the shader: a scale of 1 and an offset of 0 leave the texture as it is, where
    // the 0 for unknown names would shrink it to a single point.
    if (name.ends_with(ScaleAndOffset)) {
        return {1, 1, 0, 0};
    }
    const Ref<Shader>& shader = GetShader();
    const Shader::Property* const property = shader ? shader->FindProperty(name) : nullptr;
    return property ? property->value : Vector4(0);
}

Matrix Material::GetMatrix(const std::string& name) const {
    const Matrix* const set = m_matrices.Find(name);
    return set ? *set : Matrix(1);
}

Ref<Texture> Material::GetTexture(const std::string& name) const {
    const Ref<Texture>* const set = m_textures.Find(name);
    return set ? *set : nullptr;
}

Vector2 Material::TextureScale(const std::string& name) const {
    return Vector2(GetVector(name + std::string(ScaleAndOffset)));
}

Vector2 Material::TextureOffset(const std::string& name) const {
    const Vector4 both = GetVector(name + std::string(ScaleAndOffset));
    return {both.z, both.w};
}

void Material::SetVector(const std::string& name, Vector4 value) {
    m_vectors[name] = value;
}

void Material::SetMatrix(const std::string& name, const Matrix& value) {
    m_matrices[name] = value;
}

void Material::SetTexture(const std::string& name, Ref<Texture> texture) {
    m_textures[name] = std::move(texture);
}

void Material::SetTextureScale(const std::string& name, Vector2 scale) {
    // Both halves share one vector, so the other half is read and written back. A scale of 2
    // without an earlier offset stores (2, 2, 0, 0).
    SetVector(name + std::string(ScaleAndOffset), Vector4(scale, TextureOffset(name)));
}

void Material::SetTextureOffset(const std::string& name, Vector2 offset) {
    SetVector(name + std::string(ScaleAndOffset), Vector4(TextureScale(name), offset));
}

Ref<Asset> Material::Read(ByteReader& bytes, AssetLinks& links) {
    const Ref<Material> material = MakeShared<Material>();
    material->m_shaderName = bytes.GetText();
    material->m_queue = bytes.Get<int32_t>();
    for (uint32_t left = bytes.GetCount(sizeof(Vector4)); left > 0; --left) {
        // Read in a statement of its own: the order in which arguments are evaluated is not fixed,
        // and the name comes first in the bytes.
        const std::string name = bytes.GetText();
        material->SetVector(name, bytes.Get<Vector4>());
    }
    for (uint32_t left = bytes.GetCount(sizeof(uint32_t)); left > 0; --left) {
        const std::string name = bytes.GetText();
        material->SetTexture(name, links.Find<Texture>(bytes.GetText()));
    }
    return bytes.Failed() ? nullptr : material;
}

Bytes Material::Write(const Content& content) {
    // The order has to match Read; matrices are not kept.
    ByteWriter writer;
    writer.PutText(content.shader);
    writer.Put(int32_t{content.queue});
    writer.Put(static_cast<uint32_t>(content.vectors.size()));
    for (const auto& [name, value] : content.vectors) {
        writer.PutText(name);
        writer.Put(value);
    }
    writer.Put(static_cast<uint32_t>(content.textures.size()));
    for (const auto& [name, reference] : content.textures) {
        writer.PutText(name);
        writer.PutText(reference);
    }
    return writer.Take();
}

} // namespace engine
