// The keys under a player's fingers, for the steps of journeys that fight by hand.
#pragma once

#include "engine/base/Math.hpp"

#include <set>
#include <string>

namespace game {

class PlayersHands {
public:
    void Hold(const std::set<std::string>& keys); // and no others
    void Press(const char* key);
    void Walk(engine::Vector3 way); // keys know eight ways, as the camera sees them

private:
    std::set<std::string> m_held;
};

} // namespace game
