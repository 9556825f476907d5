/*
 * Turns one pass of a shader into a linked GL program and hands it its values before a draw. The
 * constructor compiles the same pass code once for each stage, below a heading with the common
 * uniforms and the shader's own properties, then links and lets FindUniforms list what the program
 * really uses. Use walks that list and takes each value from the draw, the view, the fog, the
 * clock or the material. A program that does not link is dropped, its list stays empty and Use
 * answers false. Use leaves the program current and its textures bound, so the draw has to follow
 * before either changes.
 */
#include "engine/render/DeviceProgram.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Log.hpp"
#include "engine/render/Fog.hpp"
#include "engine/render/Material.hpp"
#include "engine/render/RenderTexture.hpp"

#include <epoxy/gl.h>

#include <unordered_map>

namespace engine {

namespace {

// What every pass finds before its own code. Without a graphics card fragments are what a picture costs, and a uniform
// takes long there: what is drawn most gets such values from its vertices.
constexpr const char* Heading = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2D;
uniform mat4 ToWorld, WorldToClip;
uniform vec3 Eye;
uniform float Seconds;
uniform vec2 TargetSize;
uniform vec3 Light, ToSun;
uniform sampler2D LightMap;
uniform vec4 LightMapPlace;
uniform vec4 FogColor;
uniform vec4 FogShape; // from where on, how quickly, how much at most; w: 0 linear, 1 exponential, 2 its square
float FogAt(vec3 place) {
    float far = (distance(place, Eye) - FogShape.x) * FogShape.y;
    float thickness = FogShape.w > 1.0 ? far * far : far;
    return FogShape.z * (FogShape.w > 0.0 ? 1.0 - exp(-thickness) : clamp(far, 0.0, 1.0));
}
)";
// A pass declares what travels from vertices to fragments once, with "between": it becomes out
// here and in for fragments. VERTEX and FRAGMENT let the same code keep its two stages apart.
constexpr const char* VertexHeading = R"(#define VERTEX
#define between out
in vec3 position;
in vec3 normal;
in vec2 uv;
in vec2 uv2;
in vec4 color;
)";
// The second argument is the _Premultiplied uniform of the texture. With 0, a half transparent red
// (1, 0, 0, 0.5) becomes (0.5, 0, 0, 0.5); with 1 it is returned as it came.
constexpr const char* FragmentHeading = R"(#define FRAGMENT
#define between in
out vec4 result;
vec4 Premultiplied(vec4 texel, float already) { return already > 0.5 ? texel : vec4(texel.rgb * texel.a, texel.a); }
)";
// Compile declares the flag with this ending and FindUniforms recognises it by the same one. A
// property whose own name ends like this would be taken for such a flag.
constexpr std::string_view PremultipliedEnding = "_Premultiplied";

// What is declared here comes back in SetValue as the uniform's GL type, so a new type needs a
// case in both. Kinds without a case of their own are vec4.
const char* Declaration(Shader::PropertyKind kind) {
    switch (kind) {
    case Shader::PropertyKind::Float:
        return "uniform float ";
    case Shader::PropertyKind::Int:
        return "uniform int ";
    case Shader::PropertyKind::Matrix4:
        return "uniform mat4 ";
    case Shader::PropertyKind::Texture:
        return "uniform sampler2D ";
    default:
        return "uniform vec4 ";
    }
}

// The heading comes first because #version must open the text. The shader is returned even when it
// does not compile: linking then fails, and the constructor deals with both failures in one place.
GLuint Compile(GLenum stage, const Shader::Source& source, const std::string& code) {
    std::string text = Heading;
    for (const Shader::Property& property : source.properties) {
        text += Declaration(property.kind) + property.name + ";\n";
        if (property.kind == Shader::PropertyKind::Texture) { // scale and offset; whether its colours contain the alpha
            // Being an ordinary vec4, this one has no meaning of its own in FindUniforms: SetValue
            // asks the material for a vector under the full name, such as Main_ST for a texture
            // Main.
            text += "uniform vec4 " + property.name + "_ST;\n";
            text += "uniform float " + property.name + std::string(PremultipliedEnding) + ";\n";
        }
    }
    text += stage == GL_VERTEX_SHADER ? VertexHeading : FragmentHeading;
    // Line numbers in the driver's messages then count from the start of the pass, not from the
    // heading, whose length changes with the properties.
    text += "#line 1\n" + code;
    const GLuint shader = glCreateShader(stage);
    const char* const data = text.c_str();
    glShaderSource(shader, 1, &data, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (!good) {
        char problem[1000] = "";
        glGetShaderInfoLog(shader, sizeof problem, nullptr, problem);
        Log::Error("Device: shader ", source.name, " does not compile: ", problem);
    }
    return shader;
}

// Stands in for a texture that the material has not got.
const DeviceObject& PlainTexture(Color color) {
    // One texture for each colour value, kept across draws. After the device has stopped, the
    // entries read as absent, so the next request fills them again on the new device.
    static std::unordered_map<uint32_t, DeviceObject> textures;
    DeviceObject& texture = textures[color.ToBytes()];
    if (!texture) {
        texture = Device::MakeTexture(Image::Plain(1, 1, color), Filter::Sharp, Wrap::Clamp);
    }
    return texture;
}

} // namespace

// The number of the device's start is kept beside the program, so that MadeBy can tell a program
// of an earlier start from a present one.
DeviceProgram::DeviceProgram(const Shader::Source& source, const Shader::Pass& pass)
    : m_program(DeviceObject::Kind::Program, glCreateProgram()), m_device(Device::Number()) {
    const GLuint id = m_program.Id();
    for (const GLenum stage : {GL_VERTEX_SHADER, GL_FRAGMENT_SHADER}) {
        const GLuint shader = Compile(stage, source, pass.code);
        glAttachShader(id, shader);
        glDeleteShader(shader); // goes with the program
    }
    // Places take effect at linking, so this must come before it. Position is 0, normal 1, uv 2,
    // uv2 3 and color 4 in each program, whichever of them its code reads.
    for (GLuint i = 0; i < std::size(Device::VertexLists); ++i) {
        glBindAttribLocation(id, i, Device::VertexLists[i]);
    }
    glLinkProgram(id);
    GLint good = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &good);
    if (good) {
        FindUniforms();
    } else {
        Log::Error("Device: shader ", source.name, " cannot be used");
        // Assignment swaps, so the failed program moves into the temporary and goes with it at the
        // end of this line.
        m_program = DeviceObject();
    }
}

// Active uniforms are those that the linked code uses; what the heading declares in vain is not
// listed and costs nothing per draw. Names in this table must match the heading, or they are
// looked up in the material instead.
void DeviceProgram::FindUniforms() {
    static const std::unordered_map<std::string, Meaning> ours = {{"ToWorld", Meaning::ToWorld},
                                                                  {"WorldToClip", Meaning::WorldToClip},
                                                                  {"Eye", Meaning::Eye},
                                                                  {"Seconds", Meaning::Seconds},
                                                                  {"TargetSize", Meaning::TargetSize},
                                                                  {"Light", Meaning::Light},
                                                                  {"ToSun", Meaning::ToSun},
                                                                  {"LightMap", Meaning::LightMap},
                                                                  {"LightMapPlace", Meaning::LightMapPlace},
                                                                  {"FogColor", Meaning::FogColor},
                                                                  {"FogShape", Meaning::FogShape}};
    GLint count = 0;
    // Each sampler2D gets a texture unit of its own, counted from 0 in the driver's order,
    // LightMap included. Two on one unit would show the same texture.
    int unit = 0;
    glGetProgramiv(m_program.Id(), GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char text[200] = "";
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(m_program.Id(), static_cast<GLuint>(i), sizeof text, nullptr, &size, &type, text);
        std::string name = text;
        const auto found = ours.find(name);
        Meaning meaning = found == ours.end() ? Meaning::Value : found->second;
        // Main_Premultiplied is stored as Main, because Use asks the material for the texture
        // itself.
        if (name.ends_with(PremultipliedEnding)) {
            name.resize(name.size() - PremultipliedEnding.size());
            meaning = Meaning::Premultiplied;
        }
        // The place is asked for with the untouched text, as the name may have lost its ending
        // above.
        m_uniforms.push_back({std::move(name), glGetUniformLocation(m_program.Id(), text), type, meaning,
                              type == GL_SAMPLER_2D ? unit++ : 0});
    }
}

bool DeviceProgram::Use(const Material& material, const Matrix& toWorld, const DrawValues& values,
                        const Device::View& view, Vector2 targetSize) {
    if (!m_program) {
        return false;
    }
    // Must come before the loop: glUniform calls write into the current program.
    glUseProgram(m_program.Id());
    for (const Uniform& uniform : m_uniforms) {
        switch (uniform.meaning) {
        case Meaning::ToWorld:
            glUniformMatrix4fv(uniform.place, 1, GL_FALSE, &toWorld[0][0]);
            break;
        case Meaning::WorldToClip:
            glUniformMatrix4fv(uniform.place, 1, GL_FALSE, &view.worldToClip[0][0]);
            break;
        case Meaning::Eye:
            glUniform3fv(uniform.place, 1, &view.eye[0]);
            break;
        case Meaning::Seconds: // starts again now and then, so that it stays exact
            // After 7205 seconds the shader gets 5. Below 3600 a float still tells steps of about
            // 0.00024 seconds apart.
            glUniform1f(uniform.place, static_cast<float>(std::fmod(Clock::GameTime(), 3600.0)));
            break;
        case Meaning::TargetSize:
            glUniform2fv(uniform.place, 1, &targetSize[0]);
            break;
        case Meaning::FogColor:
            // Four floats are read from r on, so the parts of a Color have to lie side by side in
            // this order. Light below relies on the same for three and leaves out the alpha.
            glUniform4fv(uniform.place, 1, &Fog::Current().color.r);
            break;
        case Meaning::FogShape:
            // Shape returns a temporary, which lives until the call has copied it.
            glUniform4fv(uniform.place, 1, &Fog::Current().Shape()[0]);
            break;
        case Meaning::Light:
            glUniform3fv(uniform.place, 1, &values.light.r);
            break;
        case Meaning::ToSun:
            glUniform3fv(uniform.place, 1, &values.toSun[0]);
            break;
        case Meaning::LightMap:
            BindTexture(uniform, values.lightMap, {0.5f, 0.5f, 0.5f, 1});
            break;
        case Meaning::LightMapPlace:
            glUniform4fv(uniform.place, 1, &values.lightMapPlace[0]);
            break;
        case Meaning::Premultiplied: {
            const Ref<Texture> texture = material.GetTexture(uniform.name);
            // Pictures that were rendered already contain their alpha; other textures give 0 and
            // are multiplied in the shader.
            glUniform1f(uniform.place, dynamic_cast<RenderTexture*>(texture.Get()) ? 1.0f : 0.0f);
            break;
        }
        case Meaning::Value:
            SetValue(uniform, material);
            break;
        }
    }
    return true;
}

// The GL type decides which getter of the material is asked. Types without a case, such as a vec3
// that a pass declares itself, are not set and keep the 0 they have after linking.
void DeviceProgram::SetValue(const Uniform& uniform, const Material& material) {
    switch (uniform.type) {
    case GL_FLOAT:
        glUniform1f(uniform.place, material.GetFloat(uniform.name));
        break;
    case GL_INT:
        glUniform1i(uniform.place, material.GetInt(uniform.name));
        break;
    case GL_FLOAT_VEC4:
        glUniform4fv(uniform.place, 1, &material.GetVector(uniform.name)[0]);
        break;
    case GL_FLOAT_MAT4:
        glUniformMatrix4fv(uniform.place, 1, GL_FALSE, &material.GetMatrix(uniform.name)[0][0]);
        break;
    case GL_SAMPLER_2D:
        // Without a texture, the material's colour of the same name fills its place.
        BindTexture(uniform, material.GetTexture(uniform.name), material.GetColor(uniform.name));
        break;
    default:
        break;
    }
}

void DeviceProgram::BindTexture(const Uniform& uniform, const Ref<Texture>& texture, Color standIn) {
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit)); // first: a new texture is bound to be filled
    const GLuint id = texture ? texture->OnDevice().Id() : PlainTexture(standIn).Id();
    glBindTexture(GL_TEXTURE_2D, id);
    // A sampler is told the number of the unit, not the id of the texture.
    glUniform1i(uniform.place, uniform.unit);
}

} // namespace engine
