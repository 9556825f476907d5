/*
 * Greys a button out and blocks it from Start until the time is up. Only Update gives it back, so
 * it has to keep running while the lock holds.
 */
#include "game/ui/widgets/RefreshLock.hpp"

#include "game/core/Common.hpp"

namespace game {

void RefreshLock::SetCaption(CButton& button, int32_t caption) {
    m_caption = caption;
    button.SetText(Common::GetText(caption));
}

void RefreshLock::Start(CButton& button) {
    m_timer.SetTimer(m_seconds);
    button.SetGrayscale(true);
    button.EnabledEvent(false);
}

void RefreshLock::Update(CButton& button) {
    if (m_timer.IsStart() && m_timer.IsExpired(false)) {
        m_timer.Release();
        button.SetGrayscale(false);
        button.EnabledEvent(true);
    }
    // Stays empty while no time runs. With 0.52 seconds left, "(0.5)" follows the caption.
    char left[16] = "";
    if (m_timer.IsStart()) {
        std::snprintf(left, sizeof left, "(%.1f)", static_cast<double>(m_timer.GetLeftTime()));
    }
    button.SetText(Common::GetText(m_caption) + left); // each time: the language may have changed
}

} // namespace game
