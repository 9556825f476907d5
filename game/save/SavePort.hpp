// What the save asks of floors above it. Whoever owns an operation fills its slot; until then nothing happens.
#pragma once

#include <functional>

namespace game {

struct SavePort {
    struct {
        std::function<void()> GiveHeldGoods = [] {}; // goods may have waited for a place that is free now
    } AvatarDataManager;
};

inline SavePort savePort;

} // namespace game
