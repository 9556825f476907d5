// What lies between the camera and far things.
#pragma once

#include "engine/base/Math.hpp"

namespace engine {

class Fields;

struct Fog {
    enum class Mode : uint8_t { Linear = 1, Exponential = 2, ExponentialSquared = 3 };

    bool on = false;
    Mode mode = Mode::Linear;
    Color color{0.5f, 0.5f, 0.5f, 1};
    float density = 1; // linear: how much of things it hides from `end` on; otherwise how quickly it thickens, a metre
    float start = 0;   // linear: metres from the camera
    float end = 300;

    bool operator==(const Fog&) const = default;
    Vector4 Shape() const; // as programs of shaders take it

    static Fog& Current(); // what all cameras see; anyone may change it
    static void Describe(Fields& fields);
};

} // namespace engine
