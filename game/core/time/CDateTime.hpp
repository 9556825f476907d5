// Calendar dates and times of day. A date-time is local and counted in ticks, as engine::Clock::LocalTicks gives it;
// the earliest one, 0, is the beginning of the year 1.
#pragma once

#include <cstdint>
#include <string>

namespace game::CDateTime {

struct Calendar {
    int32_t year = 1, month = 1, day = 1;
    int32_t hour = 0, minute = 0, second = 0;
};
Calendar ToCalendar(int64_t dateTime);
int64_t FromCalendar(const Calendar& calendar);            // 0 when there is no such day or time
int32_t GetWeek(int32_t year, int32_t month, int32_t day); // 0 Sunday to 6 Saturday

// "2016:3:7:9:5:0". A text that is no date-time reads as 0.
std::string TransToString(int64_t dateTime);
int64_t TransToDateTime(const std::string& text);
std::string AddHour(const std::string& text, int32_t amount);
std::string AddMinite(const std::string& text, int32_t amount);
std::string AddSecond(const std::string& text, int32_t amount);
std::string AddMillisecond(const std::string& text, int32_t amount);

// Seconds since 1970, UTC.
int64_t UnixTimeStampToDateTime(int64_t timeStamp);
int32_t ConvertDateTimeInt(int64_t dateTime); // back
int32_t DateTimeToStamp(int64_t dateTime);    // the same for a date-time that is in UTC itself

} // namespace game::CDateTime
