// A shader with the values it is drawn with.
#pragma once

#include "engine/base/OrderedMap.hpp"
#include "engine/render/Shader.hpp"
#include "engine/render/Texture.hpp"

#include <string>
#include <vector>

namespace engine {

class Material final : public Asset {
public:
    explicit Material(Ref<Shader> shader = nullptr) { SetShader(std::move(shader)); }
    Material(const Material& other) = default; // a copy of its own, with the same textures

    const Ref<Shader>& GetShader() const; // absent until its bundle has loaded
    void SetShader(Ref<Shader> shader);   // keeps the values

    // 2000 solid, 2450 cut out, 3000 transparent and above. -1: as the shader says.
    int Queue() const;
    void SetQueue(int queue) { m_queue = queue; }
    // From here on things are drawn from far to near, before it from near to far.
    static constexpr int FarToNear = 2500;

    // Whether the shader has it. What it has not is kept for the next shader, and seen by nobody.
    bool Has(const std::string& property) const;

    // What was set, else the shader's own value, else 0 or absent.
    float GetFloat(const std::string& name) const { return GetVector(name).x; }
    int GetInt(const std::string& name) const;
    Color GetColor(const std::string& name) const;
    Vector4 GetVector(const std::string& name) const;
    Matrix GetMatrix(const std::string& name) const; // else none that turns or moves
    Ref<Texture> GetTexture(const std::string& name) const;
    Vector2 TextureScale(const std::string& name) const; // kept with the offset as the vector name + "_ST"
    Vector2 TextureOffset(const std::string& name) const;

    void SetFloat(const std::string& name, float value) { SetVector(name, Vector4(value, 0, 0, 0)); }
    void SetInt(const std::string& name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetColor(const std::string& name, Color value) { SetVector(name, {value.r, value.g, value.b, value.a}); }
    void SetVector(const std::string& name, Vector4 value);
    void SetMatrix(const std::string& name, const Matrix& value);
    void SetTexture(const std::string& name, Ref<Texture> texture);
    void SetTextureScale(const std::string& name, Vector2 scale);
    void SetTextureOffset(const std::string& name, Vector2 offset);

    // As the content builder writes it.
    struct Content {
        std::string shader;
        int queue = -1;
        std::vector<std::pair<std::string, Vector4>> vectors;      // also numbers and colours
        std::vector<std::pair<std::string, std::string>> textures; // references as AssetLinks reads them
    };
    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Content& content);

private:
    std::string m_shaderName; // to look for, while it is absent
    mutable Ref<Shader> m_shader;
    int m_queue = -1;
    OrderedMap<std::string, Vector4> m_vectors;
    OrderedMap<std::string, Matrix> m_matrices;
    OrderedMap<std::string, Ref<Texture>> m_textures;
};

} // namespace engine
