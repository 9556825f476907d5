// Holds a shop's refresh button for half a second after each use, and shows on it how long.
#pragma once

#include "game/core/Timer.hpp"
#include "game/ui/framework/CButton.hpp"

namespace game {

class RefreshLock {
public:
    void Start(CButton& button);
    void Update(CButton& button); // every frame

private:
    Timer m_timer;
};

} // namespace game
