/*
 * Holds shaders as text and parses them into sources. The descriptions name the states of their
 * passes and a program file; the programs stand here as strings too, and BuiltInShaders finds them
 * in a table by that file name. A program may serve several shaders, told apart by words such as
 * TEXT or RIBBON after its name, which it tests with #ifdef. Passes with the premultiplied blend
 * need colour that is already multiplied by its coverage, and their programs put it out that way.
 */
#include "engine/render/BuiltInShaders.hpp"

#include "engine/base/Log.hpp"
#include "engine/render/ShaderSource.hpp"

namespace engine {

namespace {

// Widgets are tinted by their vertices' colour. A tint without any red draws the picture grey, never a text. With a
// _ClipCount of 1 an area cuts them softly: its centre and half its size in the mesh's own units, and how wide the soft
// edge inside it is.
constexpr std::string_view Widgets = R"(
queue 3000
texture _MainTex white
int _ClipCount 0
vector _ClipArea
vector _ClipSoftness

shader Unlit/Transparent Colored
also Unlit/Transparent Colored Image
pass
blend premultiplied
cull none
depth read
program widget.glsl

shader Unlit/Transparent Colored with mask
texture _AlphaTex white
pass
blend premultiplied
cull none
depth read
program widget.glsl MASK

shader Unlit/Text
pass
blend premultiplied
cull none
depth read
program widget.glsl TEXT
)";

// Unlit/Texture comes out opaque, while Hidden/Copy keeps the picture's alpha by means of
// COVERAGE.
constexpr std::string_view Pictures = R"(
texture _MainTex white

shader Unlit/Texture
pass
program picture.glsl

shader Hidden/Copy
pass
cull none
depth off
program picture.glsl COVERAGE
)";

// Particles and ribbons: light and cover in one state, so that all of them can be drawn together. A vertex' colour
// holds half of the light, and uv2 how much of what is behind is covered; RIBBON: the material tells both.
constexpr std::string_view Particles = R"(
queue 3000
texture _MainTex white
color _Color 1 1 1 1

shader Unlit/Particles
float _Percent 1
pass
blend premultiplied
cull none
depth read
program particles.glsl

shader Unlit/Ribbon
float _Glow 1
float _Solid 0
pass
blend premultiplied
cull none
depth read
program particles.glsl RIBBON
)";

// The alpha that goes out, cover times solid, is how much of what lies behind is taken away. With
// light 0.8 and cover 0.5, solid 0 adds 0.4 and takes nothing, as a glow does; solid 1 adds the
// same 0.4 and halves what is behind, as plain transparency does. The light is capped at 1 before
// cover is applied.
constexpr const char* ParticleProgram = R"(
between vec2 place;
between vec4 tint;
between float solid;
#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = color * _Color;
#ifdef RIBBON
    tint.rgb *= _Glow;
    solid = _Solid;
#else
    tint.rgb *= 2.0;
    solid = uv2.x;
#endif
}
#else
void main() {
    vec4 texel = texture(_MainTex, place);
    float cover = texel.a * tint.a;
    result = vec4(min(texel.rgb * tint.rgb, 1.0) * cover, cover * solid);
}
#endif
)";

// Behind and below everything that stands in a place: see Sky.hpp and GroundShadow.hpp.
constexpr std::string_view Places = R"(
color _Top 1 1 1 1
color _Middle 1 1 1 1
color _Horizon 1 1 1 1

shader Hidden/Sky
pass
cull none
depth read
program sky.glsl

shader Hidden/Round Shadow
pass
blend premultiplied
cull none
depth read
program shadow.glsl ROUND

shader Hidden/Body Shadow
pass
blend premultiplied
cull none
depth read
once
program shadow.glsl
)";

constexpr const char* SkyProgram = R"(
between vec3 way;
#ifdef VERTEX
void main() {
    gl_Position = (WorldToClip * vec4(Eye + position, 1.0)).xyww; // as far as can be
    way = position;
}
#else
void main() {
    float up = normalize(way).y;
    vec4 low = mix(_Horizon * _Horizon, _Middle * _Middle, clamp((up - 0.02) / 0.11, 0.0, 1.0)); // as light mixes
    result = sqrt(mix(low, _Top * _Top, clamp((up - 0.13) / 0.27, 0.0, 1.0)));
}
#endif
)";

// A body's shadow has an even strength of 0.4. ROUND fades instead: uv becomes -1 to 1 around the
// middle, where the strength is 0.55; halfway out inside is 0.75 and the strength about 0.39, and
// at the rim it is 0. The faint blue is scaled by the strength because the blend expects
// premultiplied colour.
constexpr const char* ShadowProgram = R"(
between vec2 spot;
#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    spot = uv * 2.0 - 1.0;
}
#else
void main() {
    float strength = 0.4;
#ifdef ROUND
    float inside = max(1.0 - dot(spot, spot), 0.0);
    strength = 0.55 * inside * (2.0 - inside) * inside;
#endif
    result = vec4(0.0, 0.0, 0.05 * strength, strength);
}
#endif
)";

constexpr const char* PictureProgram = R"(
between vec2 place;
#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
}
#else
void main() {
    result = texture(_MainTex, place);
#ifdef COVERAGE
    result = Premultiplied(result, _MainTex_Premultiplied);
#else
    result.a = 1.0;
#endif
}
#endif
)";

// The distances to the four sides are counted in soft edges: with half a size of 100 and an edge
// of 10, a point at 95 gets 0.5 and is half visible, and beyond 100 it is gone. The least softness
// of 0.001 avoids a division by zero. A red below 0.002 can only be a byte of 0, as one step is
// about 0.004. TEXT takes just the alpha from the texture and its colour from the tint.
constexpr const char* WidgetProgram = R"(
between vec2 place;
between vec4 tint;
between vec4 inside; // the area that cuts it: how far from each of its sides, in soft edges
flat between float premultiplied;
#ifdef VERTEX
void main() {
    gl_Position = WorldToClip * ToWorld * vec4(position, 1.0);
    place = uv * _MainTex_ST.xy + _MainTex_ST.zw;
    tint = color;
    premultiplied = _MainTex_Premultiplied;
    vec2 spot = position.xy - _ClipArea.xy;
    inside = vec4(_ClipArea.zw + spot, _ClipArea.zw - spot) / max(_ClipSoftness.xyxy, vec4(0.001));
    inside = _ClipCount > 0 ? inside : vec4(1.0);
}
#else
void main() {
    vec4 texel = Premultiplied(texture(_MainTex, place), premultiplied);
#ifdef MASK
    texel *= texture(_AlphaTex, place).a;
#endif
#ifdef TEXT
    texel = vec4(tint.rgb * texel.a, texel.a);
#else
    texel.rgb = tint.r < 0.002 ? vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11))) : texel.rgb * tint.rgb;
#endif
    vec2 least = min(inside.xy, inside.zw);
    result = texel * tint.a * clamp(min(least.x, least.y), 0.0, 1.0);
}
#endif
)";

} // namespace

std::vector<Shader::Source> BuiltInShaders() {
    static const std::map<std::string, std::string> programs = {{"widget.glsl", WidgetProgram},
                                                                {"particles.glsl", ParticleProgram},
                                                                {"picture.glsl", PictureProgram},
                                                                {"sky.glsl", SkyProgram},
                                                                {"shadow.glsl", ShadowProgram}};
    // A file name missing from the table makes at() throw, so a new program has to be entered
    // there too.
    const auto files = [](const std::string& name) { return std::optional(programs.at(name)); };
    std::vector<Shader::Source> all;
    for (const std::string_view text : {Widgets, Particles, Pictures, Places}) {
        // Fresh for each text: one that cannot be parsed is logged and adds nothing, while the
        // others still count.
        std::string problem;
        for (Shader::Source& shader : ParseShaders(text, files, problem).value_or(std::vector<Shader::Source>())) {
            all.push_back(std::move(shader));
        }
        if (!problem.empty()) {
            Log::Error("BuiltInShaders: ", problem);
        }
    }
    return all;
}

} // namespace engine
