/*
 * Collects quads in three parallel lists of positions, uvs and colours, with four entries a quad
 * in each.
 */
#include "engine/ui/Geometry.hpp"

namespace engine {

void Geometry::AddQuad(const Rect& place, const Rect& uv, Color color) {
    AddQuad(CornersOf(place), CornersOf(uv), color);
}

// Corner i belongs to uv i, so both must go round in the same order, as CornersOf gives them. The
// one colour is repeated for the four corners.
void Geometry::AddQuad(const Corners& corners, const Corners& cornerUvs, Color color) {
    positions.insert(positions.end(), corners.begin(), corners.end());
    uvs.insert(uvs.end(), cornerUvs.begin(), cornerUvs.end());
    colors.insert(colors.end(), corners.size(), color.ToBytes());
}

void Geometry::AddQuad(const Corners& corners, const Corners& cornerUvs, const std::array<Color, 4>& cornerColors) {
    positions.insert(positions.end(), corners.begin(), corners.end());
    uvs.insert(uvs.end(), cornerUvs.begin(), cornerUvs.end());
    for (const Color& color : cornerColors) {
        colors.push_back(color.ToBytes());
    }
}

void Geometry::Clear() {
    positions.clear();
    uvs.clear();
    colors.clear();
}

// Lower left, upper left, upper right, lower right: x 10, y 20, width 30, height 40 gives (10,
// 20), (10, 60), (40, 60), (40, 20).
Geometry::Corners CornersOf(const Rect& rect) {
    const float right = rect.x + rect.width;
    const float top = rect.y + rect.height;
    return {Vector2(rect.x, rect.y), {rect.x, top}, {right, top}, {right, rect.y}};
}

} // namespace engine
