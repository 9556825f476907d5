// One pass of a shader on the graphics card, with what it wants to be told before each draw. Part of the device.
#pragma once

#include "engine/render/Device.hpp"
#include "engine/render/Shader.hpp"

#include <string>
#include <vector>

namespace engine {

struct DeviceProgram {
    DeviceProgram(const Shader::Source& source, const Shader::Pass& pass); // logs what does not compile

    // False when there is nothing to draw with.
    bool Use(const Material& material, const Matrix& toWorld, const DrawValues& values, const Device::View& view,
             Vector2 targetSize);
    uint32_t MadeBy() const { return m_device; }

private:
    enum class Meaning : uint8_t {
        ToWorld,
        WorldToClip,
        Eye,
        Seconds,
        TargetSize,
        FogColor,
        FogShape,
        Light,
        ToSun,
        LightMap,
        LightMapPlace,
        Premultiplied,
        Value
    };
    struct Uniform {
        std::string name; // of the material's value
        int place;
        uint32_t type;
        Meaning meaning;
        int unit; // of textures
    };
    void FindUniforms();
    static void SetValue(const Uniform& uniform, const Material& material);
    static void BindTexture(const Uniform& uniform, const Ref<Texture>& texture, Color standIn);

    DeviceObject m_program; // absent when it does not compile
    uint32_t m_device;      // which start of it
    std::vector<Uniform> m_uniforms;
};

} // namespace engine
