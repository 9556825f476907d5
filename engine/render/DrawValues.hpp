// What tells one draw from the next, so that hundreds of things share one material. Every renderer answers with its
// own; the programs of shaders find them under the names on the right, beside the properties of the material.
#pragma once

#include "engine/render/Texture.hpp"

namespace engine {

struct DrawValues {
    Color light;                          // vec3 Light: what shines on it; 1 leaves its colours as they are
    Vector3 toSun{-0.37f, 0.83f, -0.41f}; // vec3 ToSun: of length 1, in the world
    Ref<Texture> lightMap;                // sampler2D LightMap: 0.5 leaves colours as they are, and so does none
    Vector4 lightMapPlace{1, 1, 0, 0};    // vec4 LightMapPlace: second texture coordinates × xy + zw lead into it
};

} // namespace engine
