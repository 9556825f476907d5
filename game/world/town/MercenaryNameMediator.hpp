// The name over the mercenary that follows the hero through the town.
#pragma once

#include "game/save/HeroRecords.hpp"
#include "game/ui/panels/BillboardMediator.hpp"

namespace game {

class MercenaryNameMediator : public BillboardMediator, public SingletonObject<MercenaryNameMediator> {
public:
    MercenaryNameMediator()
        : BillboardMediator("panel_ui_mercenaryname", "(DynamicComponent)mercenaryname", {"component_mercenaryname"}) {}

    void SetName(const engine::Ref<MercenaryData>& data, engine::Object& body); // opens the screen
    void ClearName();
    CPanel* Name() const { return m_name.Get(); } // nullptr without a mercenary

    void UpdatePanel() override;
    void LateUpdate() override;

private:
    engine::Ref<MercenaryData> m_data;
    engine::Ref<engine::Object> m_npcObj;
    engine::Ref<CPanel> m_name;
};

} // namespace game
