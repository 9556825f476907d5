// What somebody holds who does not fight: the weapons of a piece of equipment, in the hands of a body.
#pragma once

#include "game/core/objects/CObject.hpp"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

namespace game {

class HeldWeapons {
public:
    static std::vector<std::string> PathsOf(int32_t equipID); // EquipContent; left, right, "0" for none
    // Instead of the last ones; `taken` gets each when it is in its hand.
    void Take(engine::Object& body, int32_t equipID, const ObjectCallback& taken = {});
    void Release() { m_hands = {}; } // before the body goes back to its pool

private:
    std::array<std::unique_ptr<CObject>, 2> m_hands; // left, right
};

} // namespace game
