// What somebody holds who does not fight: the weapons of a piece of equipment, in the hands of a body.
#pragma once

#include "game/core/objects/CObject.hpp"

#include <array>
#include <cstdint>
#include <memory>

namespace game {

class HeldWeapons {
public:
    void Take(engine::Object& body, int32_t equipID); // EquipContent; instead of the last ones
    void Release() { m_hands = {}; }                  // before the body goes back to its pool

private:
    std::array<std::unique_ptr<CObject>, 2> m_hands; // left, right
};

} // namespace game
