// The names over the people of the town.
#pragma once

#include "game/ui/framework/screens/BillboardMediator.hpp"

namespace game {

class NpcMediator : public BillboardMediator, public SingletonObject<NpcMediator> {
public:
    NpcMediator() : BillboardMediator("panel_ui_npcname", "(DynamicComponent)npcname", {"component_npcname"}) {}

    void ShowNames(); // of all who are there now; once it is open
    void ReleaseNpcName();

    void LateUpdate() override;
    void Release() override;

private:
    struct NpcNameComponent {
        engine::Ref<CPanel> panel;
        engine::Vector3 place; // over the head
    };
    std::vector<NpcNameComponent> m_names;
};

} // namespace game
