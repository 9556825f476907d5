// How light the ground is, for everybody who walks on it: a grid of colours that was worked out with the light maps.
// Things that move show their own colours × this light, with sides that look away from the sun a little darker.
#pragma once

#include "engine/scene/ComponentKind.hpp"
#include "engine/scene/Listed.hpp"

#include <vector>

namespace engine {

class GroundLight final : public Listed<GroundLight> {
public:
    // What colours are multiplied with at a point of the world, each part 0 to 2: 1 leaves them as they are. Beyond the
    // grid it stays as at its edge. Without a ground it is white.
    static Color At(Vector3 point);
    static Vector3 FromSun(Vector3 point);    // the way that light falls there, of length 1
    static float GroundHeight(Vector3 point); // in the world

    // Even light for what stands within so many metres of the object, whatever place is shown around it; 1 leaves
    // colours as they are. The ground is as high as the object.
    void ShineWithin(float metres, Color light);

    static void Describe(Fields& fields);

private:
    static constexpr Vector3 UsualSun{0.45f, -1, 0.5f};
    static const GroundLight* Around(Vector3 point); // of those that reach it the one that was shown last
    Color ColorAt(Vector2 spot) const;

    // All in the object's own space.
    Vector2 m_from{0};           // x and z of the first colour
    float m_step = 1;            // metres from colour to colour
    int32_t m_columns = 0;       // colours in a row, along x
    std::vector<Color> m_colors; // as in light maps: 0.5 leaves a colour as it is
    Vector3 m_fromSun = UsualSun;
    float m_height = 0;
    float m_reach = 0; // metres in the world; 0: everywhere
};

} // namespace engine
