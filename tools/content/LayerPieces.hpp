// What is ever seen of a picture in layers, each of which may sway sideways by itself.
#pragma once

#include "engine/render/Image.hpp"

#include <span>
#include <vector>

namespace content {

struct PixelRect {
    int x, y, width, height; // from the bottom left
};

// Of each layer, the farthest first: the pieces that are neither empty nor covered by nearer layers, wherever these are.
// All layers are of the same size; `sway` is how many pixels one can be away from its place beside another.
std::vector<std::vector<PixelRect>> FindPieces(std::span<const engine::Image> layers, int sway);

} // namespace content
