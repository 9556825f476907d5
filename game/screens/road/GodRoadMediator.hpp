// The God Road: lamps that the hero lights one after the other, and the chains between them. The road is dragged about.
#pragma once

#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CLabel.hpp"
#include "game/ui/widgets/CSprite.hpp"
#include "game/ui/widgets/CUITexture.hpp"

namespace game {

class UIScrollNumber;
struct GodRoadContent;

class GodRoadComponent : public WidgetHolder {
public:
    GodRoadComponent(CPanel& panel, const GodRoadContent& road, Handler<> onClick);
    void SetActive(bool active); // whether it burns
    CButton& Button() const { return *m_button; }

private:
    const GodRoadContent& m_road;
    Bound<CButton> m_button;
    Bound<CSprite> spr_active;
};

class GodRoadMediator : public ResourceMediator, public SingletonObject<GodRoadMediator> {
public:
    GodRoadMediator() : ResourceMediator("panel_ui_godroad", false, true) {}

    void AddEvent() override;
    void UpdatePanel() override;

private:
    void MoveRoadWith(engine::Object& touched);
    void CheckStatus(); // of all lamps and chains, and the stones that are left
    void LightChains(const GodRoadContent& road);

    void OnRoadClick(const GodRoadContent& road);
    void LearnRoad(const GodRoadContent& road);
    void ForgetRoad(const GodRoadContent& road);

    std::vector<std::unique_ptr<GodRoadComponent>> m_roadList;
    std::vector<engine::Ref<CSprite>> m_litChains;
    engine::Ref<engine::Object> m_drag; // what all of it hangs on
    engine::Ref<UIScrollNumber> materialUiScroll;

    Bound<CLabel> lab_material{this, "(Label)materialnum"};
    Bound<CUITexture> tex_material{this, "(Texture)material"};
};

} // namespace game
