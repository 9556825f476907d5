/*
 * Keeps the one fog that all cameras share and packs it into the four numbers that FogAt in the
 * shader heading reads.
 */
#include "engine/render/Fog.hpp"

#include "engine/scene/Fields.hpp"

namespace engine {

Fog& Fog::Current() {
    static Fog current;
    return current;
}

Vector4 Fog::Shape() const {
    if (mode == Mode::Linear) {
        // From 100 to 300 the second number is 0.005, so at 200 metres half of the density hides
        // things. The lower bound avoids dividing by zero when both ends meet.
        return {start, 1 / std::max(end - start, 0.001f), on ? density : 0, 0};
    }
    return {0, density, on ? 1 : 0, mode == Mode::Exponential ? 1 : 2};
}

void Fog::Describe(Fields& fields) {
    fields.Add("on", &Fog::on);
    fields.Add("mode", &Fog::mode);
    fields.Add("color", &Fog::color);
    fields.Add("density", &Fog::density);
    fields.Add("start", &Fog::start);
    fields.Add("end", &Fog::end);
}

} // namespace engine
