// What a widget draws: rectangles with a piece of its texture, in one colour or one at each corner.
#pragma once

#include "engine/base/Math.hpp"

#include <array>
#include <vector>

namespace engine {

struct Geometry {
    // Four corners a quad: left bottom, left top, right top, right bottom. In units from the widget's object.
    std::vector<Vector2> positions;
    std::vector<Vector2> uvs;
    std::vector<uint32_t> colors;

    using Corners = std::array<Vector2, 4>;
    void AddQuad(const Rect& place, const Rect& uv, Color color);
    void AddQuad(const Corners& corners, const Corners& cornerUvs, Color color);
    void AddQuad(const Corners& corners, const Corners& cornerUvs, const std::array<Color, 4>& cornerColors);
    void Clear();
};
Geometry::Corners CornersOf(const Rect& rect);

// What a widget may know of its place on the screen while it is drawn.
struct DrawPlace {
    Color color; // with the alpha of the widgets above
    float pixelsPerUnit = 1;
    bool straight = true; // neither turned nor scaled: whole pixels can be met
    Vector2 origin{0};    // of its object in the panel, which itself stands on whole pixels
};

} // namespace engine
