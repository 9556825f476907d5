// "(DynamicComponent)": a grid that a screen fills with components, such as the rows of a list.
// Screens use it through Rows.
#pragma once

#include "engine/ui/Grid.hpp"
#include "game/ui/widgets/CElementBase.hpp"

#include <vector>

namespace game {

class CDynamicComponent final : public CElementBase {
public:
    ~CDynamicComponent() override { ClearItem(); }

    // The screen names the component in its constructor.
    CPanel& AddItem(const std::string& itemName, bool bShow = true);
    void RemoveItem(CPanel* panel);
    void ClearItem();
    void RepositionNow();
    void DisableGrid(); // whoever fills it puts each item in its place
    void ScrollToStart();
    void SubGrid(int index, engine::Vector3 offset, float tweenTime); // slides those behind the index away

    const std::vector<engine::Ref<CPanel>>& GetList() const { return m_list; }
    engine::Grid* CDynamicUIGrid() const; // logs when the layout has none

private:
    std::vector<engine::Ref<CPanel>> m_list;
    mutable engine::Ref<engine::Grid> m_uiGrid;
};

} // namespace game
