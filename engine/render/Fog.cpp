#include "engine/render/Fog.hpp"

#include "engine/scene/Fields.hpp"

namespace engine {

Fog& Fog::Current() {
    static Fog current;
    return current;
}

float Fog::At(float distance) const {
    if (!on) {
        return 0;
    }
    if (mode == Mode::Linear) {
        return std::clamp((distance - start) / std::max(end - start, 0.001f), 0.0f, 1.0f) * density;
    }
    const float thickness = distance * density;
    return 1 - std::exp(mode == Mode::Exponential ? -thickness : -thickness * thickness);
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
