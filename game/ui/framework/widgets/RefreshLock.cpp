/*
 * Start greys the button out and disables it; Update writes the time left behind the caption and
 * gives the button back once the timer has run out.
 */
#include "game/ui/framework/widgets/RefreshLock.hpp"

#include "game/core/Common.hpp"

namespace game {

namespace {

constexpr float LockTime = 0.5f;
constexpr int32_t Caption = 2000203;

} // namespace

void RefreshLock::Start(CButton& button) {
    m_timer.SetTimer(LockTime);
    button.SetGrayscale(true);
    button.EnabledEvent(false);
}

void RefreshLock::Update(CButton& button) {
    if (!m_timer.IsStart()) {
        return;
    }
    if (m_timer.IsExpired(false)) {
        // Without the release, later frames would take this branch again.
        m_timer.Release();
        button.SetText(Common::GetText(Caption));
        button.SetGrayscale(false);
        button.EnabledEvent(true);
        return;
    }
    char left[16];
    // With 0.34 seconds left the caption ends in "(0.3)".
    std::snprintf(left, sizeof left, "(%.1f)", static_cast<double>(m_timer.GetLeftTime()));
    button.SetText(Common::GetText(Caption) + left);
}

} // namespace game
