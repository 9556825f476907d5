// A box of drops that stands in a place: it falls while the camera sees it, and when it has fallen far enough it begins
// anew above.
#pragma once

#include "engine/scene/ComponentKind.hpp"

namespace game {

class RainOrSnowBox final : public engine::Component {
public:
    float cachedMinY = 0; // where it stood at first
    float cachedAreaHeight = 1;
    float cachedFallingSpeed = 1; // metres a second

    void OnUpdate() override;
    static void Describe(engine::Fields& fields);
};

} // namespace game
