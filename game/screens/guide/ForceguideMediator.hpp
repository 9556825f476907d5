// Lies over everything while the tutorial leads: it catches all touches but those in a hole over one button, and says
// what to do.
#pragma once

#include "engine/physics/Collider.hpp"
#include "game/ui/panels/BaseMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"

#include <array>
#include <optional>

namespace game {

class ForceguideMediator : public BaseMediator, public SingletonObject<ForceguideMediator> {
public:
    ForceguideMediator() : BaseMediator("panel_ui_forceguide") {}

    // Where on the screen the hole's middle is; without one there is no way through.
    void OpenBoxCollider(std::optional<engine::Vector2> hole, const std::string& tip);

    void AddEvent() override;
    void UpdatePanel() override;

private:
    void LayOut(std::optional<engine::Vector2> hole);

    Bound<CLabel> lab_tip{this, "(Label)info"};
    engine::Vector3 m_tipPlace{0};                                  // while there is no hole
    std::array<engine::Ref<engine::BoxCollider>, 4> m_boxColliders; // left, right, above, below
};

} // namespace game
