// The lamplighter: three gifts for him, of which every hero has half.
#pragma once

#include "game/features/growth/ProtectUp.hpp"
#include "game/ui/lists/Rows.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class ProtectUpComponent : public WidgetHolder {
public:
    ProtectUpComponent(CPanel& panel, eProtectUpType type);
    void CheckPrice(int32_t currGold); // red while it is too high

private:
    void SetProtectUp(); // as it is now
    void OnClickBuy();

    const eProtectUpType m_type;
    Bound<CLabel> lab_Name{this, "(Label)name"};
    Bound<CLabel> lab_total{this, "(Label)total"};         // what he has of it
    Bound<CLabel> lab_heroTotal{this, "(Label)herototal"}; // what heroes have
    Bound<CLabel> lab_level{this, "(Label)level"};
    Bound<CLabel> lab_price{this, "(Label)price"};
    Bound<CLabel> lab_max{this, "(Label)max"};
    Bound<CButton> btn_buy{this, "(Button)buy"};
    Bound<CUITexture> tex_skill{this, "(Texture)icon"};
    Bound<CUITexture> tex_quality{this, "(Texture)quality"};
    Bound<CSprite> spr_card_frame{this, "(Sprite)cardframe"};
};

class ProtectUpMediator : public ResourceMediator, public SingletonObject<ProtectUpMediator> {
public:
    ProtectUpMediator() : ResourceMediator("panel_ui_protectup", true, false) {}

    void UpdatePanel() override;
    void SetGold(int32_t goldNum) override;

private:
    Rows<ProtectUpComponent> m_protectUplList{this, "(DynamicComponent)protectup", "component_protectup"};
};

} // namespace game
