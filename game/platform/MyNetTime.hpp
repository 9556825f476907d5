// The time as a web server tells it, which the player cannot turn.
#pragma once

#include <cstdint>
#include <string>

namespace game::MyNetTime {

void GetNetTime(); // asks; the answer goes to ClientMain, if one comes

// The local date-time of a "Date" header, "Tue, 15 Nov 1994 08:12:31 GMT", which may name another zone, "GMT+08:00".
// 0 when it cannot be read.
int64_t GMT2Local(const std::string& text);

} // namespace game::MyNetTime
