// The names over the people of the town, and a mark over whoever goes on with the main story. For new players it hangs
// over the herald, who leads to fights; while he is out of sight it waits at the screen's edge.
#pragma once

#include "game/ui/panels/BillboardMediator.hpp"

namespace game {

class CLabel;

class NpcMediator : public BillboardMediator, public SingletonObject<NpcMediator> {
public:
    NpcMediator() : BillboardMediator("panel_ui_npcname", "(DynamicComponent)npcname", {"component_npcname"}) {}

    void ShowNames(); // of all who are there now; once it is open
    void ReleaseNpcName();
    int32_t Named(engine::Vector2 point) const; // HomeNPCContent: whose name or mark is there; 0: nobody's

    void LateUpdate() override;
    void Release() override;

private:
    struct NpcNameComponent {
        engine::Ref<CPanel> panel;
        engine::Ref<CLabel> text;
        engine::Vector2 size;  // of the text
        engine::Vector3 place; // over the head
        bool leadsToFights;
        int32_t npc = 0; // HomeNPCContent
        bool isRead = false;
    };
    struct Area { // on the screen
        engine::Vector2 middle{0}, size{0};
        bool Meets(const Area& other) const;
    };
    static bool NeedsTheWay();
    void ShowWay(const NpcNameComponent& herald);
    engine::Vector2 FreePlace(engine::Vector2 part, const engine::Camera& camera, const NpcNameComponent* away) const;
    // Where names meet, the nearest one is read, and the mercenary's gives way. The story's mark covers none of them.
    void HideCovered();
    bool IsUnderButton(const NpcNameComponent& name) const;
    static Area AreaOf(const CPanel& plate, const CElementBase& part, engine::Vector2 size);
    std::vector<NpcNameComponent> m_names;
    bool m_showsWay = false;
};

} // namespace game
