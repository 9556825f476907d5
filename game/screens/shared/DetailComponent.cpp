/*
 * Fills one attribute line completely in its constructor. No method changes the texts afterwards,
 * so a changed value needs a new component.
 */
#include "game/screens/shared/DetailComponent.hpp"

#include "game/screens/tips/AttrTexts.hpp"
#include "game/screens/tips/AttrTipMediator.hpp"
#include "game/ui/TextColors.hpp"

namespace game {

DetailComponent::DetailComponent(CPanel& panel, int32_t attribute, double value, double maxValue)
    : WidgetHolder(panel), m_panel(panel) {
    const auto [name, number] = AttrTexts::OfFighter(attribute, value);
    const bool hasCap = maxValue != 0;
    m_attr_key->SetText(name);
    // With a cap of 50, values of 50 and 60 get the mark and 49 does not. Without the hasCap test
    // a cap of 0 would mark every value from 0 up.
    m_attr_value->SetText(number + (hasCap && value >= maxValue ? MaxMark() : ""));
    AttrTipMediator::ShowWhileHeld(*btn_detail, attribute,
                                   hasCap ? AttrTexts::OfFighter(attribute, maxValue).value : "");
}

void DetailComponent::SetScale(float scale) {
    m_panel.SetLocalScale(engine::Vector3(scale));
}

} // namespace game
