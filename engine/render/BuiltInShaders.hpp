// The shaders that are there before any bundle: for widgets, text, particles, copies of pictures, sky and shadows.
#pragma once

#include "engine/render/Shader.hpp"

namespace engine {

std::vector<Shader::Source> BuiltInShaders();

} // namespace engine
