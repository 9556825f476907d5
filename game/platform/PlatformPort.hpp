// What the platform services ask of others: of the program above them.
#pragma once

#include <cstdint>
#include <functional>

namespace game {

struct PlatformPort {
    struct {
        std::function<void(int64_t dateTime)> SetNetTime = [](int64_t) {}; // local, in ticks; the latest one counts
    } ClientMain;
};

inline PlatformPort platformPort;

} // namespace game
