// The album of monsters: a page for each race, and the bonuses of all of them together.
#pragma once

#include "game/screens/album/CollectComponent.hpp"
#include "game/ui/panels/ResourceMediator.hpp"
#include "game/ui/widgets/CCheckbox.hpp"

#include <deque>

namespace game {

struct CollectLockContent;

class CollectTitleComponent : public WidgetHolder { // a race
public:
    CollectTitleComponent(CPanel& panel, const CollectLockContent& page, Handler<> onChosen);
    void Choose(); // opens its page
    void CheckRedPoint();

private:
    const uint8_t m_PhyleType;
    Bound<CCheckbox> checkbox_select{this, "(Toggle)select"};
    Bound<CLabel> lab_name{this, "(Label)name"};
    Bound<CUITexture> tex_phyle{this, "(Texture)phyle"};
    Bound<CSprite> spr_redpoint{this, "(Sprite)redpoint"}; // one of them can be raised
};

class CollectAttrComponent : public WidgetHolder { // a bonus
public:
    CollectAttrComponent(CPanel& panel, const std::string& text);
};

class CollectMediator : public ResourceMediator, public SingletonObject<CollectMediator> {
public:
    CollectMediator() : ResourceMediator("panel_ui_collect", true, false) {}

    void AddEvent() override;
    void ResetLabelLanguage() override;
    void UpdatePanel() override;
    void OpenEffect() override { BlurBehind(); }
    void Update() override;

private:
    void ShowPage(uint8_t race);
    void CheckTotal();
    void MonsterIsRaised();

    std::deque<const CollectContent*> m_missing; // of the page: their cards come one after the other
    float creatTime = 0;                         // seconds since the last one
    engine::Vector3 m_cardsPlace{0};             // of their list, as the layout has it

    Rows<CollectTitleComponent> m_titleList{this, "(DynamicComponent)racecomponent", "component_collect_select"};
    Rows<CollectComponent> m_cards{this, "(DynamicComponent)collectcomonent", "component_collect"};
    Rows<CollectAttrComponent> m_attrs{this, "(DynamicComponent)collecttotalattrs", "component_collect_attr"};
    Bound<CLabel> lab_total{this, "(Label)total"};
};

} // namespace game
