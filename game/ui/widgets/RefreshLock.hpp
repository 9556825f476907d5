// Holds a button for a while after each use, and shows on it how long.
#pragma once

#include "game/core/time/Timer.hpp"
#include "game/tables/Texts.hpp"
#include "game/ui/widgets/CButton.hpp"

namespace game {

class RefreshLock {
public:
    // A shop's refresh button by default.
    explicit RefreshLock(float seconds = 0.5f, int32_t caption = Texts::Refresh)
        : m_seconds(seconds), m_caption(caption) {}

    void SetCaption(CButton& button, int32_t caption); // what the button is used for now
    void Start(CButton& button);
    bool IsLocked() const { return m_timer.IsStart(); }
    void Update(CButton& button); // every frame

private:
    float m_seconds;
    int32_t m_caption; // a text
    Timer m_timer;
};

} // namespace game
