/*
 * Asks a web server for any answer and takes the time from its "date" header, which GMT2Local
 * turns into local date-time for ClientMain.
 */
#include "game/platform/MyNetTime.hpp"

#include "engine/base/Text.hpp"
#include "engine/net/HttpGet.hpp"
#include "game/core/time/CDateTime.hpp"
#include "game/platform/PlatformPort.hpp"
#include "game/platform/PlatformSettings.hpp"

#include <ctime>

namespace game {

namespace {

void TakeOver(const engine::HttpAnswer& answer) {
    const auto date = answer.headers.find("date");
    if (answer.Ok() && date != answer.headers.end()) {
        platformPort.ClientMain.SetNetTime(MyNetTime::GMT2Local(date->second));
    }
}

} // namespace

void MyNetTime::GetNetTime() {
    // Static, so that the request outlives this call; a later call replaces it.
    static engine::HttpGet request;
    if (!platformSettings.timeServer.empty()) {
        request = engine::HttpGet(platformSettings.timeServer, {.timeout = 30}, TakeOver);
    }
}

int64_t MyNetTime::GMT2Local(const std::string& text) {
    const bool otherZone = text.find_first_of("+") != std::string::npos;
    // "08:12:31 GMT" becomes "08:12:31 +00:00", while "GMT+08:00" just loses its "GMT", so %z can
    // read both.
    const std::string date = engine::Replaced(text, "GMT", otherZone ? "" : "+00:00");
    std::tm time{};
    const char* const end = strptime(date.c_str(), "%a, %d %b %Y %H:%M:%S %z", &time);
    // Text left over after the zone also makes the date unreadable.
    if (!end || *end) {
        return 0;
    }
    const int64_t offset = time.tm_gmtoff; // timegm forgets it
    // timegm takes the fields as UTC: 08:12:31 at +08:00 less 28800 seconds is 00:12:31 UTC.
    return CDateTime::UnixTimeStampToDateTime(timegm(&time) - offset);
}

} // namespace game
