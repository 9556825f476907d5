/*
 * Fills a grid with panels borrowed from ComponentFactory and gives them back when they are
 * removed. m_list holds what is borrowed at the moment, in the order of adding; SubGrid counts by
 * that order.
 */
#include "game/ui/lists/CDynamicComponent.hpp"

#include "engine/ui/RecordTransform.hpp"
#include "engine/ui/ScrollView.hpp"
#include "game/core/logging/MyLog.hpp"
#include "game/ui/lists/ComponentFactory.hpp"
#include "game/ui/panels/CPanel.hpp"
#include "game/ui/widgets/UITweenControl.hpp"

namespace game {

REGISTER_ELEMENT(DynamicComponent, CDynamicComponent);

using engine::Ref;

CPanel& CDynamicComponent::AddItem(const std::string& itemName, bool bShow) {
    CPanel& panel = ComponentFactory::GetInst().GetMemoryPanel(itemName, ElementObj());
    // The factory's panel for a missing component has no object. It is returned but not listed, so
    // it is never given back.
    if (panel.ElementObj()) {
        panel.SetActive(bShow);
        m_list.emplace_back(&panel);
    }
    return panel;
}

void CDynamicComponent::RemoveItem(CPanel* panel) {
    // A panel that is not in this list is ignored, so a second removal does not give it back
    // twice.
    const auto listed = std::ranges::find(m_list, Ref(panel));
    if (panel && listed != m_list.end()) {
        m_list.erase(listed);
        ComponentFactory::GetInst().RemoveMemoryPanel(*panel);
    }
}

void CDynamicComponent::ClearItem() {
    // The list is emptied before the first panel goes back, so nothing called meanwhile finds a
    // returned panel in it.
    for (const Ref<CPanel>& panel : std::exchange(m_list, {})) {
        if (panel) {
            ComponentFactory::GetInst().RemoveMemoryPanel(*panel);
        }
    }
}

void CDynamicComponent::ScrollToStart() {
    if (auto* const view = ElementObj() ? ElementObj()->GetAbove<engine::ScrollView>() : nullptr) {
        view->ResetPosition();
    }
}

void CDynamicComponent::RepositionNow() {
    if (engine::Grid* const grid = CDynamicUIGrid()) {
        grid->Reposition();
    }
}

void CDynamicComponent::DisableGrid() {
    if (engine::Grid* const grid = CDynamicUIGrid()) {
        grid->SetEnabled(false);
    }
}

void CDynamicComponent::SubGrid(int index, engine::Vector3 offset, float tweenTime) {
    // The grid places its items first, so that each slide starts from the item's regular place.
    RepositionNow();
    // Index 1 of four items moves items 2 and 3; -1 moves all of them. Anything lower is raised to
    // start at 0.
    for (int i = std::max(index + 1, 0); i < std::ssize(m_list); ++i) {
        if (m_list[i]) {
            const engine::Vector3 from = m_list[i]->LocalPosition();
            GetTweenPosition().Begin(m_list[i]->ElementObj(), from, from + offset, tweenTime, 0);
        }
    }
}

engine::Grid* CDynamicComponent::CDynamicUIGrid() const {
    engine::Grid* const grid = Component(m_uiGrid);
    if (!grid) {
        MyLog::Log("the ui grid is null null");
    }
    return grid;
}

} // namespace game
