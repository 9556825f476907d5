// What belongs to a whole place: fog, sky and light maps. They hold for everything while the component runs; scene
// files have it on their root.
#pragma once

#include "engine/render/Fog.hpp"
#include "engine/render/LightMaps.hpp"
#include "engine/render/Sky.hpp"
#include "engine/scene/ComponentKind.hpp"

namespace engine {

class Surroundings final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override; // what has been changed meanwhile stays

    static void Describe(Fields& fields);

private:
    Fog m_fog;
    Sky m_sky;
    LightMaps::List m_lightMaps;
};

} // namespace engine
