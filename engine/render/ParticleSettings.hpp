// What the particles of one layer of an effect look like, and how they are born and live. content/effects/README.md
// tells what each value does; they are called the same there. Metres, seconds, degrees; inside screens interface units.
#pragma once

#include "engine/scene/Object.hpp"

#include <string>
#include <vector>

namespace engine {

struct ParticleSettings {
    using Range = Vector2; // from, to: drawn anew for each particle

    // Values over a life, which runs from 0 to 1; straight lines between the keys.
    struct Key {
        float time = 0;
        Vector2 value{1}; // width and height, or twice the same
        static void Describe(Fields& fields);
    };
    struct ColorKey {
        float time = 0;
        Color color;
        static void Describe(Fields& fields);
    };
    using Keys = std::vector<Key>; // none: 1
    using ColorKeys = std::vector<ColorKey>;

    // --- of the effect as a whole ---

    bool loop = false;
    bool screen = false;  // lies in the plane of the screen
    bool upright = false; // never leans with what it is bound to

    // --- what is seen ---

    enum class Face : uint8_t {
        Camera,
        Upright,
        Along, // the way of the particle
        Flat,  // on the ground
        Band,  // a ring, or a part of one
        Trail, // a ribbon behind the object
        Line,  // from the object to `end`
    };
    Face face = Face::Camera;
    std::string picture; // in the atlas
    int32_t columns = 1; // of a sheet of pictures
    int32_t rows = 1;
    float frames = 0; // pictures a second; 0: the sheet once over the life; below 0: one for life
    Vector3 at{0};
    Vector3 tilt{0};
    float near = 0;
    bool fill = false; // cut off where the material's "_Percent" ends
    Ref<Object> end;   // of a line
    Vector3 band{0};   // inner radius, outer radius, rise
    int32_t repeat = 1;
    float trail = 0;
    float tall = 0; // 0: as the picture
    float stretch = 0;
    bool foot = false;

    Keys grow, fade;
    Keys arc, sweep; // degrees; none: a whole ring, and no sweep
    ColorKeys color; // none: white
    float glow = 1;
    float solid = 0;

    // --- birth ---

    float delay = 0;
    float time = 1;
    int32_t burst = 0;
    float rate = 0;
    Range life{1}, size{1}, turn{0}, spin{0};
    Range radius{0}, height{0}, speed{0}, out{0};
    Vector3 box{0};
    float spread = 0;

    // --- life ---

    bool stay = false; // in the world, where it was born; otherwise it moves with the object
    float gravity = 0;
    float drag = 0;
    float orbit = 0;

    static void Describe(Fields& fields);
};

} // namespace engine
