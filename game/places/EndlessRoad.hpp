// What stands along the Endless Road and changes with the miles.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/render/Fog.hpp"
#include "engine/render/Sky.hpp"
#include "engine/scene/Component.hpp"

#include <optional>

namespace engine {
class Collider;
class Fields;
} // namespace engine

namespace game {

// A lamp that is dark until the hero comes by, and burns behind him. Each mile begins in the dark. What burns is below
// it; a trigger beside it says how near he must come.
class RoadLamp final : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override;
    void OnTriggerEnter(engine::Collider& other) override;

private:
    void Burn(bool burns);

    int32_t m_mile = 0;
};

// One of the lands that the road leads through, ten miles each and then the first one again: what lies below it is only
// there meanwhile, and sky and distance take its colours.
class RoadStretch final : public engine::Component {
public:
    void OnUpdate() override;
    void OnDisable() override;
    static void Describe(engine::Fields& fields);

private:
    bool IsHere() const;
    void Tint(float share);

    int32_t m_number = 0; // from 0 on
    int32_t m_of = 1;     // so many are there
    engine::Color m_top, m_middle, m_horizon, m_distance;
    std::optional<bool> m_wasHere;
    float m_changing = -1;            // seconds that the colours still need; below 0 they rest
    std::optional<engine::Fog> m_fog; // as it was left
};

} // namespace game
