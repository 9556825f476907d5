// How shaders are written: plain lines that name a shader, its properties and the state of its passes. The GLSL stands
// in files beside it, so that many shaders share one program.
//
//     # what stands before the first shader holds for all of the file
//     texture _MainTex white               or black, or four numbers: what stands in for a missing one
//     color _Color 1 1 1 1                 also: float, int, vector, matrix
//
//     shader Glow/Warm                     the rest of the line is its name
//     also Glow/Old Name                   the same under another name
//     queue 3000                           2000 solid (the usual), 2450 cut out, 3000 transparent
//     pass                                 may have a name
//     blend add                            none (the usual), alpha, add, softadd, multiply, premultiplied
//     cull none                            back (the usual), front, none
//     depth read                           write (the usual), read, off: neither; behind: drawn where hidden
//     once                                 all passes that say so draw no place of the picture twice
//     with _Strength                       only drawn while this value is not 0
//     program glow.glsl TINT SOFT          a file and the words that are defined in it
//
// A program is compiled for both stages, with VERTEX or FRAGMENT defined. It finds
//   in both:      mat4 ToWorld, WorldToClip; vec3 Eye; float Seconds; vec2 TargetSize; the properties by their names;
//                 the values of the draw, see DrawValues.hpp; vec4 FogColor, and FogAt(place in the world): how much of
//                 a thing the fog hides there;
//                 for each texture a vec4 …_ST (scale and offset) and a float …_Premultiplied; `between` declares what
//                 goes from the vertices to the fragments
//   in VERTEX:    vec3 position, normal; vec2 uv, uv2; vec4 color
//   in FRAGMENT:  vec4 result, to be written; Premultiplied(texel, …_Premultiplied)
// A line #include "other file" is replaced by that file, in both kinds of files.
#pragma once

#include "engine/render/Shader.hpp"

#include <functional>
#include <optional>
#include <string_view>

namespace engine {

// Answers with the text of a file, or with nothing when there is none.
using ShaderFiles = std::function<std::optional<std::string>(const std::string& name)>;

// The shaders of one text. Nothing, and a sentence with the line's number, when it is not right.
std::optional<std::vector<Shader::Source>> ParseShaders(std::string_view text, const ShaderFiles& files,
                                                        std::string& problem);

} // namespace engine
