// "(DynamicComponent)": a grid that a screen fills with components, such as the rows of a list.
//
//     list->ClearItem();
//     for (const Offer& offer : offers) {
//         m_cards.push_back(std::make_unique<OfferCard>(list->AddItem("component_offer"), offer));
//     }
//     list->RepositionNow();
#pragma once

#include "engine/ui/Grid.hpp"
#include "game/ui/framework/widgets/CElementBase.hpp"

#include <vector>

namespace game {

class CDynamicComponent final : public CElementBase {
public:
    // One that is free, or a new one; it is as new either way. The screen names the component in its constructor.
    CPanel& AddItem(const std::string& itemName, bool bShow = true);
    void RemoveItem(CPanel* panel);
    void ClearItem();
    void RepositionNow();
    void SubGrid(int index, engine::Vector3 offset, float tweenTime); // slides those behind the index away

    const std::vector<engine::Ref<CPanel>>& GetList() const { return m_list; }
    engine::Grid* CDynamicUIGrid() const; // logs when the layout has none

    void BecomeNew() override;

private:
    std::vector<engine::Ref<CPanel>> m_list;
    mutable engine::Ref<engine::Grid> m_uiGrid;
};

} // namespace game
