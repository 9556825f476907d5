/*
 * Turns log entries into text and back. ToText puts a mark before each part and ends the entry
 * with an empty line; Read fills one entry line by line by these marks and hands it to Add at each
 * empty line. Both sides share the marks, so changing one makes older files unreadable.
 */
#include "game/core/logging/MylogRendFile.hpp"

#include "game/core/texts/MobileTextStream.hpp"

#include <algorithm>
#include <array>

namespace game {

namespace {

// The order must be that of LogKind: NameOf uses the value as an index, and Read casts the
// position back.
constexpr std::array TypeNames{"Error", "Assert", "Warning", "Log", "Exception"};
constexpr std::string_view TypeMark = "[LogType]:";
constexpr std::string_view MessageMark = "[Exception Occurred]:";
constexpr std::string_view TraceMark = "[Stack Trace]:";

// What follows the mark, when the line has it.
std::optional<std::string> After(std::string_view mark, const std::string& line) {
    const size_t found = line.find(mark);
    return found == std::string::npos ? std::nullopt : std::optional(line.substr(found + mark.size()));
}

} // namespace

const char* MylogRendFile::NameOf(engine::LogKind type) {
    return TypeNames[static_cast<size_t>(type)];
}

std::string MylogRendFile::ToText(const LogStruct& log) {
    return engine::Concat(TypeMark, NameOf(log.type), "\r\n", MessageMark, log.logString, "\r\n", TraceMark,
                          log.stackTrace, "\r\n\r\n");
}

void MylogRendFile::Read() {
    LogStruct log;
    for (const std::string& line : MobileTextStream::LoadFile(m_folder, m_name)) {
        if (line.empty()) {
            Add(log);
            log = {};
        } else if (const auto type = After(TypeMark, line)) {
            const auto name = std::ranges::find(TypeNames, *type, [](const char* each) { return std::string(each); });
            // An unknown name leaves the kind at Error, the default.
            if (name != TypeNames.end()) {
                log.type = static_cast<engine::LogKind>(name - TypeNames.begin());
            }
        } else if (const auto message = After(MessageMark, line)) {
            log.logString = *message;
        } else if (const auto trace = After(TraceMark, line)) {
            log.stackTrace = *trace;
        } else {
            // Lines of a longer trace are joined without a break: "a" and "b" become "ab".
            log.stackTrace += line;
        }
    }
    // The last entry may have no empty line after it; if it had, Add drops the blank one.
    Add(log);
}

void MylogRendFile::Add(const LogStruct& log) {
    const bool nothing = log == LogStruct(); // entries end with two empty lines
    if (!nothing && (m_showRepect || std::ranges::find(m_logList, log) == m_logList.end())) {
        m_logList.push_back(log);
    }
}

} // namespace game
