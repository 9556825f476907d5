// What a widget draws: rectangles with a piece of its texture and a colour at each corner.
#pragma once

#include "engine/base/Math.hpp"

#include <array>
#include <vector>

namespace engine {

struct Geometry {
    // Four corners a quad: left bottom, left top, right top, right bottom. In units from the widget's object.
    std::vector<Vector2> positions;
    std::vector<Vector2> uvs;
    std::vector<Color> colors;

    void Clear();
    void AddQuad(const Rect& place, const Rect& uv, Color color);
    void AddQuad(const std::array<Vector2, 4>& corners, const std::array<Vector2, 4>& cornerUvs, Color color);
};

} // namespace engine
