// "(ScrollBar)": tells where a list stands, and when it has come to its end.
#pragma once

#include "engine/ui/ProgressBar.hpp"
#include "game/ui/widgets/CElementBase.hpp"

namespace game {

class CScrollBar final : public CElementBase {
public:
    float ScrollValue() const; // 0 to 1
    void SetScrollValue(float value);

    void SetOnScrollPercent(Handler<float> onScrollPercent);
    void SetOnScrollAdd(Handler<> onScrollAdd); // each time it arrives at its end
    void SetDragFinished(Handler<> onDragFinished);

    engine::ScrollBar* MyScrollBar() const { return Component(m_uiScrollBar); }

private:
    void Listen();
    void ScrollPercent(float percent);

    mutable engine::Ref<engine::ScrollBar> m_uiScrollBar;
    Handler<float> m_onScrollPercent;
    Handler<> m_onScrollAdd;
    bool m_canAdd = true; // it has left its end since
};

} // namespace game
