// Three tarot cards, turned from left to right. Each changes something until the next deal.
#pragma once

#include "game/screens/tarot/TarotComponent.hpp"
#include "game/ui/panels/ResourceMediator.hpp"

namespace game {

class TarotMediator : public ResourceMediator, public SingletonObject<TarotMediator> {
public:
    TarotMediator() : ResourceMediator("panel_ui_tarot", false, true, {TarotComponent::Attribute}) {}

    void AddEvent() override;
    void UpdatePanel() override;
    void Update() override;
    void OnNews(const std::string& news, const engine::Args& args) override;

private:
    void Init(); // the cards of the moment
    void CardIsTurned(size_t index);
    void OnClickReset();

    Rows<TarotComponent> m_tarotList{this, "(DynamicComponent)tarotcomponent", "component_tarot"};
    Bound<CButton> btn_reset{this, "(Button)refresh"};
    Bound<CLabel> lab_resetPrice{this, "(Label)price"};
    Bound<CLabel> lab_resetTime{this, "(Label)tips"};
};

} // namespace game
