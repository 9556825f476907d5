// The smithy: a card for each trade leads to its bench.
#pragma once

#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

// A bench, by the panel of its screen.
struct SmithTrade {
    const char* picture;
    int32_t title;
    const char* panel;
};

class EquipStrengthComponent : public WidgetHolder {
public:
    EquipStrengthComponent(CPanel& panel, const SmithTrade& trade, Handler<> onTap);

private:
    Bound<CUITexture> tex_titleBg{this, "(Texture)titlebg"};
    Bound<CUITexture> tex_bg{this, "(Texture)bg"};
    Bound<CLabel> lab_title{this, "(Label)title"};
};

class EquipStrengthMediator : public ResourceMediator, public SingletonObject<EquipStrengthMediator> {
public:
    EquipStrengthMediator() : ResourceMediator("panel_ui_equipstrength", true, true) {}

    void UpdatePanel() override;

private:
    Rows<EquipStrengthComponent> m_equipStrengList{this, "(DynamicComponent)equipstrength", "component_equipstrength"};
};

} // namespace game
