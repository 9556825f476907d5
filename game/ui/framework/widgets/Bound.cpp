/*
 * Passes a panel to each registered binding of a holder, and empties its registered row lists.
 */
#include "game/ui/framework/widgets/Bound.hpp"

namespace game {

void WidgetHolder::Bind(CPanel& panel) {
    m_boundPanel = &panel;
    for (AnyBound* const bound : m_bounds) {
        bound->Find(panel);
    }
}

void WidgetHolder::ClearRows() {
    for (AnyRows* const rows : m_rows) {
        rows->Clear();
    }
}

} // namespace game
