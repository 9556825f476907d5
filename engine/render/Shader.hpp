// How surfaces are drawn: GLSL passes with their blend, depth and cull state. Found by name once its bundle has loaded;
// the built-in "Unlit/…" ones are always there.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"

#include <string>
#include <vector>

namespace engine {

class Shader final : public Asset {
public:
    enum class Blend : uint8_t { None, Alpha, Add, SoftAdd, Multiply, Premultiplied };
    enum class Cull : uint8_t { Back, Front, None };
    enum class DepthTest : uint8_t { Less, LessEqual, Always, Greater };
    struct Pass {
        std::string name;
        std::string vertex;   // GLSL ES 3.0 without the version line
        std::string fragment;
        Blend blend = Blend::None;
        Cull cull = Cull::Back;
        DepthTest depthTest = DepthTest::LessEqual;
        bool depthWrite = true;
    };
    enum class PropertyKind : uint8_t { Float, Int, Color, Vector, Matrix, Texture };
    struct Property {
        std::string name; // "_MainTex", "_Color", …
        PropertyKind kind = PropertyKind::Float;
        Vector4 value{0}; // until a material sets it
    };
    struct Source {
        std::string name; // "Unlit/Transparent Colored": not the file's name
        int queue = 2000;
        std::vector<Property> properties;
        std::vector<Pass> passes;
    };

    explicit Shader(Source source);
    ~Shader() override;

    int Queue() const { return m_source.queue; }
    int PassCount() const { return static_cast<int>(m_source.passes.size()); }
    int FindPass(const std::string& name) const; // -1 when there is none
    const Property* FindProperty(const std::string& name) const;
    const Source& GetSource() const { return m_source; }

    // Among the built-in shaders and those of loaded bundles; absent otherwise.
    static Ref<Shader> Find(const std::string& name);

    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const Source& source);

private:
    friend class Device;
    Source m_source;
    std::vector<uint32_t> m_programs; // compiled at first use
};

} // namespace engine
