// Values that the tables of screens hold.
//
// Columns are plain numbers and compare with these as they are: row->UIType == eUICameraType::PerspectiveOne.
#pragma once

#include <cstdint>

namespace game {

// UI cameras, from the farthest to the nearest.
namespace eUICameraType {
enum Value : int32_t {
    None = 0, OrthographicOne = 1, OrthographicTwo = 2, PerspectiveOne = 3, PerspectiveTwo = 4, OrthographicThree = 5,
    PerspectiveThree = 6
};
}

// Where a panel is anchored on its camera.
namespace eUIAnchor {
enum Value : int32_t {
    BottomLeft = 0, Left = 1, TopLeft = 2, Top = 3, TopRight = 4, Right = 5, BottomRight = 6, Bottom = 7, Center = 8
};
}

} // namespace game
