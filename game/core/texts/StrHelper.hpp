// Times as texts.
#pragma once

#include <cstdint>
#include <string>

namespace game::StrHelper {

// Two digits each, more hours when they are needed: "25:01:01". Negative times count as 0.
std::string SecondTohms(double seconds);
// "59:59" and "59". Too long a time logs an error and gives an empty text.
std::string SecondToms(double seconds);
std::string SecondTos(double seconds);

struct Duration {
    int32_t days = 0;
    int32_t hours = 0;
    int32_t minutes = 0;
    int32_t seconds = 0;
};
Duration SecondToDHMS(double seconds);

// Local date, hour and minute as the system's language writes them.
std::string GetTime(int64_t unixTimeStamp);

} // namespace game::StrHelper
