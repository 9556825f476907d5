// How light the ground is, for everybody who walks on it: a grid of colours that was worked out with the light maps.
// Things that move show their own colours × this light, with sides that look away from the sun a little darker.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

#include <vector>

namespace engine {

class GroundLight final : public Listed<GroundLight> {
public:
    // Whether somebody there is lit by it. Screens show their models far from the ground, without its light and shadows.
    static bool Reaches(Vector3 point);
    // What colours are multiplied with at a point of the world, each part 0 to 2: 1 leaves them as they are. Beside the
    // grid it stays as at its edge. Where no ground reaches it is white.
    static Color At(Vector3 point);
    static Vector3 FromSun();    // the way that light falls, of length 1
    static float ShadowHeight(); // where shadows lie, in the world: a little above what is walked on

    static void Describe(Fields& fields);

private:
    static constexpr Vector3 UsualSun{0.45f, -1, 0.5f};
    static constexpr float UsualShadowHeight = 0.05f;
    static const GroundLight* Current(); // the one that was shown last
    Vector2 LastSpot() const; // of the grid, in steps from the first one
    Color ColorAt(Vector2 spot) const;

    // All in the object's own space.
    Vector2 m_from{0};           // x and z of the first colour
    float m_step = 1;            // metres from colour to colour
    int32_t m_columns = 0;       // colours in a row, along x
    std::vector<Color> m_colors; // as in light maps: 0.5 leaves a colour as it is
    Vector3 m_fromSun = UsualSun;
    float m_shadowHeight = UsualShadowHeight;
};

} // namespace engine
