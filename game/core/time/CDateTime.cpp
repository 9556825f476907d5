/*
 * Converts date-times between ticks, calendar fields, text with colons and Unix seconds. The
 * calendar fields are the hub: text is read and written through them, and they check what is read.
 * Adding to a text goes to ticks and back again. Ticks count from the first day of the year 1, so
 * Unix times are shifted by the ticks up to 1970.
 */
#include "game/core/time/CDateTime.hpp"

#include "engine/base/Clock.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"

#include <chrono>
#include <ctime>

namespace game::CDateTime {

using engine::Clock::TicksPerDay;
using engine::Clock::TicksPerSecond;
using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

namespace {

constexpr sys_days FirstDay{std::chrono::year{1} / 1 / 1};
// The first day lies 719162 days before 1970, a negative count in chrono, hence the minus.
constexpr int64_t Ticks1970 = -FirstDay.time_since_epoch().count() * TicksPerDay;

year_month_day Day(int32_t year, int32_t month, int32_t day) {
    return std::chrono::year{year} / month / day;
}

// A text that cannot be read counts as 0, so one hour added to it gives "1:1:1:1:0:0". A result
// before the year 1 stops at its beginning.
std::string Moved(const std::string& text, int64_t amount, int64_t ticks) {
    return TransToString(TransToDateTime(text) + amount * ticks);
}

} // namespace

Calendar ToCalendar(int64_t dateTime) {
    dateTime = std::max<int64_t>(dateTime, 0);
    const year_month_day day{FirstDay + days{dateTime / TicksPerDay}};
    // Whole seconds since midnight, the rest of the ticks dropped. For 9:05:00 they are 32700:
    // 32700 / 3600 is 9, 545 % 60 is 5, and 32700 % 60 is 0.
    const int32_t seconds = static_cast<int32_t>(dateTime % TicksPerDay / TicksPerSecond);
    return {static_cast<int>(day.year()),
            static_cast<int32_t>(static_cast<unsigned>(day.month())),
            static_cast<int32_t>(static_cast<unsigned>(day.day())),
            seconds / 3600,
            seconds / 60 % 60,
            seconds % 60};
}

int64_t FromCalendar(const Calendar& calendar) {
    const auto& [year, month, day, hour, minute, second] = calendar;
    // The plain ranges come first, as chrono's month and day types hold small numbers only. The
    // check with ok() then refuses days such as 31 April, or 29 February outside a leap year.
    const bool exists = year >= 1 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 && day <= 31 &&
                        Day(year, month, day).ok() && hour >= 0 && hour < 24 && minute >= 0 && minute < 60 &&
                        second >= 0 && second < 60;
    if (!exists) {
        return 0;
    }
    const int64_t wholeDays = (sys_days{Day(year, month, day)} - FirstDay).count();
    return wholeDays * TicksPerDay + (hour * 3600 + minute * 60 + second) * TicksPerSecond;
}

int32_t GetWeek(int32_t year, int32_t month, int32_t day) {
    // Expects a real date, since the fields are not checked here as FromCalendar does.
    return static_cast<int32_t>(std::chrono::weekday{sys_days{Day(year, month, day)}}.c_encoding());
}

std::string TransToString(int64_t dateTime) {
    const Calendar time = ToCalendar(dateTime);
    return engine::Concat(time.year, ":", time.month, ":", time.day, ":", time.hour, ":", time.minute, ":",
                          time.second);
}

int64_t TransToDateTime(const std::string& text) {
    const std::vector<std::string_view> pieces = engine::Split(text, ':');
    // Pieces after the sixth are ignored.
    if (pieces.size() < 6) {
        return 0;
    }
    int32_t numbers[6];
    for (size_t i = 0; i < 6; ++i) {
        // No field may be -1, so one unreadable piece makes FromCalendar refuse the whole text.
        numbers[i] = engine::ParseInt32(pieces[i]).value_or(-1);
    }
    return FromCalendar({numbers[0], numbers[1], numbers[2], numbers[3], numbers[4], numbers[5]});
}

std::string AddHour(const std::string& text, int32_t amount) {
    return Moved(text, amount, 3600 * TicksPerSecond);
}

std::string AddMinite(const std::string& text, int32_t amount) {
    return Moved(text, amount, 60 * TicksPerSecond);
}

std::string AddSecond(const std::string& text, int32_t amount) {
    return Moved(text, amount, TicksPerSecond);
}

std::string AddMillisecond(const std::string& text, int32_t amount) {
    // Texts hold whole seconds: 1500 moves the time by one second, 999 leaves the text as it was.
    return Moved(text, amount, TicksPerSecond / 1000);
}

int64_t UnixTimeStampToDateTime(int64_t timeStamp) {
    const std::time_t time = timeStamp;
    std::tm local{};
    localtime_r(&time, &local);
    // The offset is the one in force at that moment, summer time included. One hour east of UTC,
    // time stamp 0 becomes 1:00 on 1 January 1970.
    return Ticks1970 + (timeStamp + local.tm_gmtoff) * TicksPerSecond;
}

int32_t ConvertDateTimeInt(int64_t dateTime) {
    const Calendar time = ToCalendar(dateTime);
    std::tm local{};
    // A tm counts years from 1900 and months from 0.
    local.tm_year = time.year - 1900;
    local.tm_mon = time.month - 1;
    local.tm_mday = time.day;
    local.tm_hour = time.hour;
    local.tm_min = time.minute;
    local.tm_sec = time.second;
    // With -1 mktime finds out by itself whether summer time is in force on that date.
    local.tm_isdst = -1;
    return engine::ToInt32(std::mktime(&local));
}

int32_t DateTimeToStamp(int64_t dateTime) {
    return engine::ToInt32((dateTime - Ticks1970) / TicksPerSecond);
}

} // namespace game::CDateTime
