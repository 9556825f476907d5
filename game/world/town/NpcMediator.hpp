// The names over the people of the town.
#pragma once

#include "game/ui/panels/BillboardMediator.hpp"

namespace game {

class CLabel;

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
        engine::Ref<CLabel> text;
        engine::Vector2 size;  // of the text
        engine::Vector3 place; // over the head
    };
    void HideCovered(); // where names meet, the nearest one is read
    bool IsUnderButton(const NpcNameComponent& name) const;
    static bool Meet(const NpcNameComponent& one, const NpcNameComponent& other);
    std::vector<NpcNameComponent> m_names;
};

} // namespace game
