#include "tools/content/LayerPieces.hpp"

#include <algorithm>

namespace content {

namespace {

constexpr int Block = 32; // pixels a side: smaller ones leave out more, and cost more triangles
constexpr int Blur = 2;   // pixels that drawing between pixels reaches over

using Mask = std::vector<uint8_t>; // one a pixel: whether nearer layers always cover it

uint8_t Alpha(const engine::Image& layer, int x, int y) {
    return layer.pixels[static_cast<size_t>(y * layer.width + x) * 4 + 3];
}

// Where everything within reach is solid. Pixels beyond the edges are never seen.
void AddCovered(const engine::Image& layer, int sway, Mask& covered) {
    const int reach = sway + Blur;
    std::vector<int> rows(static_cast<size_t>(layer.width), 0); // solid ones in succession, up to the row
    for (int y = 0; y < layer.height + Blur; ++y) {
        int columns = reach; // solid columns in succession
        for (int x = 0; x < layer.width + reach; ++x) {
            if (x < layer.width) {
                int& count = rows[static_cast<size_t>(x)];
                count = y >= layer.height || Alpha(layer, x, y) == 255 ? count + 1 : 0;
                columns = count >= std::min(2 * Blur, y) + 1 ? columns + 1 : 0;
            } else {
                ++columns;
            }
            if (x >= reach && y >= Blur && columns > 2 * reach) {
                covered[static_cast<size_t>((y - Blur) * layer.width + x - reach)] = 1;
            }
        }
    }
}

bool IsSeen(const engine::Image& layer, const Mask& covered, const PixelRect& block) {
    for (int y = block.y; y < block.y + block.height; ++y) {
        for (int x = block.x; x < block.x + block.width; ++x) {
            if (Alpha(layer, x, y) != 0 && !covered[static_cast<size_t>(y * layer.width + x)]) {
                return true;
            }
        }
    }
    return false;
}

// Blocks side by side become one piece, and so do equal ones above each other.
std::vector<PixelRect> PiecesOf(const engine::Image& layer, const Mask& covered) {
    std::vector<PixelRect> pieces;
    for (int y = 0; y < layer.height; y += Block) {
        const size_t row = pieces.size();
        for (int x = 0; x < layer.width; x += Block) {
            const PixelRect block{x, y, std::min(Block, layer.width - x), std::min(Block, layer.height - y)};
            if (!IsSeen(layer, covered, block)) {
                continue;
            }
            if (pieces.size() > row && pieces.back().x + pieces.back().width == x) {
                pieces.back().width += block.width;
            } else {
                pieces.push_back(block);
            }
        }
        for (size_t i = pieces.size(); i-- > row;) {
            const PixelRect piece = pieces[i];
            const auto below = std::find_if(pieces.begin(), pieces.begin() + static_cast<ptrdiff_t>(row), [&](const PixelRect& other) {
                return other.x == piece.x && other.width == piece.width && other.y + other.height == piece.y;
            });
            if (below != pieces.begin() + static_cast<ptrdiff_t>(row)) {
                below->height += piece.height;
                pieces.erase(pieces.begin() + static_cast<ptrdiff_t>(i));
            }
        }
    }
    return pieces;
}

} // namespace

std::vector<std::vector<PixelRect>> FindPieces(std::span<const engine::Image> layers, int sway) {
    std::vector<std::vector<PixelRect>> pieces(layers.size());
    Mask covered(layers.empty() ? 0 : layers.front().pixels.size() / 4);
    for (size_t i = layers.size(); i-- > 0;) {
        pieces[i] = PiecesOf(layers[i], covered);
        AddCovered(layers[i], sway, covered);
    }
    return pieces;
}

} // namespace content
