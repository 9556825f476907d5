// The card of what has dropped in a fight. It rises where that was found and comes down before the hero, then it flies
// to the corner of the screen and fades.
#pragma once

#include "engine/scene/Component.hpp"
#include "game/screens/shared/EquipComponent.hpp"

#include <memory>

namespace game {

class DropItem final : public engine::Component {
public:
    static void Create(engine::Vector3 npcPosition, const engine::Ref<ItemData>& item);

private:
    void Rise(CPanel& panel, engine::Vector3 npcPosition);
    void OnRiseFinished();

    std::unique_ptr<EquipComponent> m_card;
    engine::Ref<CPanel> m_panel;
};

} // namespace game
