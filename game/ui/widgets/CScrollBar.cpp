/*
 * Turns the scroll bar's changes into two reports: the position at each change, and a single call
 * on reaching the end. Both setters store their handler and then call Listen, whose listener
 * passes the value to ScrollPercent, where m_canAdd remembers whether the end may be reported.
 */
#include "game/ui/widgets/CScrollBar.hpp"

#include "engine/ui/RecordTransform.hpp"
#include "game/ui/panels/CPanel.hpp"

namespace game {

REGISTER_ELEMENT(ScrollBar, CScrollBar);

float CScrollBar::ScrollValue() const {
    const engine::ScrollBar* const bar = MyScrollBar();
    return bar ? bar->Value() : 0;
}

void CScrollBar::SetScrollValue(float value) {
    if (engine::ScrollBar* const bar = MyScrollBar()) {
        bar->SetValue(value);
    }
}

void CScrollBar::SetOnScrollPercent(Handler<float> onScrollPercent) {
    m_onScrollPercent = std::move(onScrollPercent);
    Listen();
}

void CScrollBar::SetOnScrollAdd(Handler<> onScrollAdd) {
    m_onScrollAdd = std::move(onScrollAdd);
    Listen();
}

void CScrollBar::SetDragFinished(Handler<> onDragFinished) {
    if (engine::ScrollBar* const bar = MyScrollBar()) {
        // This is an assignment, so a later handler replaces the earlier one.
        bar->onDragFinished = [handler = std::move(onDragFinished)] { handler(); };
    }
}

void CScrollBar::Listen() {
    if (engine::ScrollBar* const bar = MyScrollBar()) {
        bar->onChange.Add(*this, "", [this] { ScrollPercent(ScrollValue()); });
    }
}

void CScrollBar::ScrollPercent(float percent) {
    m_onScrollPercent(percent);
    // For the values 0.8, 1, 1, 0.9, 1 the end is reported at the second and the fifth. The flag
    // is cleared before the handler runs, so a change to 1 made inside it does not report again.
    if (percent != 1) {
        m_canAdd = true;
    } else if (std::exchange(m_canAdd, false)) {
        m_onScrollAdd();
    }
}

} // namespace game
