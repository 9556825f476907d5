#include "game/ui/widgets/Bound.hpp"

namespace game {

void WidgetHolder::Bind(CPanel& panel) {
    m_boundPanel = &panel;
    for (AnyBound* const bound : m_bounds) {
        bound->Find(panel);
    }
}

void WidgetHolder::ClearShown() {
    for (AnyShown* const shown : m_shown) {
        shown->Clear();
    }
}

} // namespace game
