/*
 * Copies its fog, sky and light maps over the global ones when it starts, and resets each of them
 * separately when it stops.
 */
#include "engine/render/Surroundings.hpp"

namespace engine {

REGISTER_COMPONENT(Surroundings);

void Surroundings::OnEnable() {
    Fog::Current() = m_fog;
    Sky::Current() = m_sky;
    LightMaps::Set(m_lightMaps);
}

void Surroundings::OnDisable() {
    // A new place may start before the old one stops; its differing values must survive.
    if (Fog::Current() == m_fog) {
        Fog::Current() = Fog();
    }
    if (Sky::Current() == m_sky) {
        Sky::Current() = std::nullopt;
    }
    if (LightMaps::Get() == m_lightMaps) {
        LightMaps::Set({});
    }
}

void Surroundings::Describe(Fields& fields) {
    fields.Add("fog", &Surroundings::m_fog);
    fields.Add("sky", &Surroundings::m_sky);
    fields.Add("lightMaps", &Surroundings::m_lightMaps);
}

} // namespace engine
