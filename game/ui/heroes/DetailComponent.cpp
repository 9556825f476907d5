/*
 * Fills one attribute row: name, value, a mark at the cap, and a tip while the detail button is
 * held.
 */
#include "game/ui/heroes/DetailComponent.hpp"

#include "game/ui/framework/TextColors.hpp"
#include "game/ui/tips/AttrTexts.hpp"
#include "game/ui/tips/AttrTipMediator.hpp"

namespace game {

DetailComponent::DetailComponent(CPanel& panel, int32_t attribute, double value, double maxValue)
    : WidgetHolder(panel), m_panel(panel) {
    const auto [name, number] = AttrTexts::OfFighter(attribute, value);
    // A maximum of 0 means no cap. With a cap of 60, a value of 60 gets the mark and 59 does not.
    const bool hasCap = maxValue != 0;
    m_attr_key->SetText(name);
    m_attr_value->SetText(number + (hasCap && value >= maxValue ? InGreen("(max)") : ""));
    AttrTipMediator::ShowWhileHeld(*btn_detail, attribute,
                                   hasCap ? AttrTexts::OfFighter(attribute, maxValue).value : "");
}

void DetailComponent::SetScale(float scale) {
    m_panel.SetLocalScale(engine::Vector3(scale));
}

} // namespace game
