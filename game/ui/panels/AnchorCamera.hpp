// On each flat interface camera: a unit becomes 1/768 of the screen's height, whatever the window.
#pragma once

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "engine/ui/Listeners.hpp"
#include "game/core/DEFINE.hpp"

namespace game {

class AnchorCamera final : public engine::Component {
public:
    enum class AnchorModel {
        Auto, // by the side that differs more
        Tall,
        Width,
    };
    AnchorModel Model = AnchorModel::Tall;
    float suitableUI_width = DEFINE::STANDARD_WIDTH;
    float suitableUI_height = DEFINE::STANDARD_HEIGHT;
    bool isWiskHierarchy = true; // the root above has a scale of its own

    void UpdateCameraMatrix(); // at the start, and after each change of the window
    // Told then: whoever holds on to the edges or fills the screen.
    engine::Listeners<> onFit;

    float ResolutionScale() const { return m_resolutionScale; } // pixels a unit

    // The whole screen, in the world; and such a size in a parent's own units.
    engine::Vector3 GetFullScreenScale() const;
    static engine::Vector3 WorldScaleToLoaclScale(const engine::Transform& parent, engine::Vector3 worldScale);

    void OnWake() override { UpdateCameraMatrix(); }
    void OnUpdate() override;

private:
    float SelectMode() const;

    float m_resolutionScale = 1;
    engine::Vector3 m_fitted{0}; // window and root scale of the present matrix
};

} // namespace game
