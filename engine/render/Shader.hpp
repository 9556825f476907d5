// How surfaces are drawn: GLSL passes with their blend, depth and cull state. Found by name once its bundle has loaded;
// the built-in "Unlit/…" ones are always there. ShaderSource.hpp tells how they are written.
#pragma once

#include "engine/assets/Asset.hpp"
#include "engine/base/Math.hpp"

#include <memory>
#include <string>
#include <vector>

namespace engine {

struct DeviceProgram;

class Shader final : public Asset {
public:
    // None also writes the shader's alpha; all others gather coverage in it. Premultiplied: the shader's colour has
    // been multiplied with its alpha.
    enum class Blend : uint8_t { None, Alpha, Add, SoftAdd, Multiply, Premultiplied };
    enum class Cull : uint8_t { Back, Front, None };
    enum class DepthTest : uint8_t { Less, LessEqual, Always, Greater };
    struct Pass {
        std::string name;
        std::string code; // GLSL ES 3.0, compiled twice: with VERTEX and with FRAGMENT defined
        Blend blend = Blend::None;
        Cull cull = Cull::Back;
        DepthTest depthTest = DepthTest::LessEqual;
        bool depthWrite = true;
        bool once = false; // no place of the picture more than once a camera, by all passes that say so
        std::string with; // a value of the material: while it is 0 the pass is left out
    };
    enum class PropertyKind : uint8_t { Float, Int, Color, Vector, Matrix4, Texture };
    struct Property {
        std::string name; // "_MainTex", "_Color", …
        PropertyKind kind = PropertyKind::Float;
        Vector4 value{0}; // until a material sets it; for a texture the colour that stands in for it
    };
    struct Source {
        std::string name; // "Unlit/Transparent Colored": not the file's name
        int queue = 2000;
        std::vector<Property> properties;
        std::vector<Pass> passes;
    };

    explicit Shader(Source source); // found by its name as long as it lives
    ~Shader() override;

    int Queue() const { return m_source.queue; }
    int PassCount() const { return static_cast<int>(m_source.passes.size()); }
    const Property* FindProperty(const std::string& name) const;
    const Source& GetSource() const { return m_source; }

    // Among the built-in shaders and those of loaded bundles; absent otherwise.
    static Ref<Shader> Find(const std::string& name);

    // One asset may hold a family of shaders; the first one is the asset. Once read they all stay for good.
    static Ref<Asset> Read(ByteReader& bytes, AssetLinks& links);
    static Bytes Write(const std::vector<Source>& family);
    static void LetGoOfRead(); // unless somebody still draws with them, so that tests do not inherit them

private:
    friend class Device;
    Source m_source;
    std::vector<std::shared_ptr<DeviceProgram>> m_programs; // one a pass, compiled at first use
};

} // namespace engine
