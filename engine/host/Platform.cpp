/*
 * Keeps the platform kind and the request to quit, and reads the language from the environment.
 */
#include "engine/host/Platform.hpp"

#include <atomic>
#include <cstdlib>

namespace engine::Platform {

namespace {

Kind currentKind = Kind::Phone;
std::atomic<bool> quitRequested = false; // signal handlers set it too
std::atomic<int> exitCode = 0;

} // namespace

Kind GetKind() {
    return currentKind;
}

void SetKind(Kind kind) {
    currentKind = kind;
}

std::string SystemLanguage() {
    for (const char* const name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const value = std::getenv(name);
        // The first variable that is neither unset nor empty decides, even if it names no
        // language.
        if (value && *value) {
            const std::string language = value;
            // "zh_CN.UTF-8" becomes "zh_CN"; without a dot or @ the whole value stays.
            return language == "C" || language == "POSIX" || language.starts_with("C.")
                       ? std::string()
                       : language.substr(0, language.find_first_of(".@"));
        }
    }
    return {};
}

void RequestQuit(int code) {
    int none = 0;
    // Stores the code only while 0 is there: requests with 0, 3 and 5 leave 3.
    exitCode.compare_exchange_strong(none, code);
    // Set after the code, so whoever sees the request finds the code in place.
    quitRequested = true;
}

bool QuitRequested() {
    return quitRequested;
}

int ExitCode() {
    return exitCode;
}

void Reset() {
    currentKind = Kind::Phone;
    quitRequested = false;
    exitCode = 0;
}

} // namespace engine::Platform
