/*
 * Writes spans of seconds and points in time as text. The functions for spans share one split into
 * days, hours, minutes and seconds, and the shortest format cuts its text out of the next longer
 * one. The local date comes from the C library instead.
 */
#include "game/core/texts/StrHelper.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"
#include "game/core/logging/MyLog.hpp"

#include <ctime>

namespace game::StrHelper {

namespace {

std::string TwoDigits(int64_t number) {
    return engine::Concat(number < 10 ? "0" : "", number);
}

} // namespace

std::string SecondTohms(double seconds) {
    const Duration time = SecondToDHMS(seconds);
    // Days go into the hours: 90061 seconds are 1 day, 1 hour, 1 minute and 1 second, so
    // "25:01:01". The product is taken in 64 bits because many days times 24 would overflow 32.
    return engine::Concat(TwoDigits(int64_t{24} * time.days + time.hours), ":", TwoDigits(time.minutes), ":",
                          TwoDigits(time.seconds));
}

std::string SecondToms(double seconds) {
    const Duration time = SecondToDHMS(seconds);
    if (time.days > 0) {
        MyLog::LogError("Time Out of Range:day has greater than 1");
        return {};
    }
    if (time.hours > 0) {
        MyLog::LogError("Time Out of Range:hours has greater than 1");
        return {};
    }
    return engine::Concat(TwoDigits(time.minutes), ":", TwoDigits(time.seconds));
}

std::string SecondTos(double seconds) {
    const std::string text = SecondToms(seconds);
    if (!text.empty() && SecondToDHMS(seconds).minutes > 0) {
        MyLog::LogError("Time ouot of Range: mins has greater than 1");
        return {};
    }
    // Without a colon find gives npos, and npos + 1 wraps to 0, so the empty text of a failed
    // SecondToms stays empty.
    return text.substr(text.find(':') + 1);
}

Duration SecondToDHMS(double seconds) {
    const int64_t whole = engine::Saturate<int64_t>(std::max(seconds, 0.0));
    return {engine::ToInt32(whole / 86400), static_cast<int32_t>(whole / 3600 % 24),
            static_cast<int32_t>(whole / 60 % 60), static_cast<int32_t>(whole % 60)};
}

std::string GetTime(int64_t unixTimeStamp) {
    const std::time_t time = unixTimeStamp;
    std::tm local{};
    char text[64] = "";
    if (localtime_r(&time, &local)) {
        std::strftime(text, sizeof(text), "%x %H:%M", &local);
    }
    return text;
}

} // namespace game::StrHelper
