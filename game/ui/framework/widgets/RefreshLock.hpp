// Holds a shop's refresh button for half a second after each use, and shows on it how long.
#pragma once

#include "game/core/time/Timer.hpp"
#include "game/ui/framework/widgets/CButton.hpp"

namespace game {

class RefreshLock {
public:
    void Start(CButton& button);
    void Update(CButton& button); // every frame

private:
    Timer m_timer;
};

} // namespace game
