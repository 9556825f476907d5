#include "engine/base/Log.hpp"

#include <cstdio>

namespace engine::Log {

namespace {

Callback& CurrentCallback() {
    static Callback callback;
    return callback;
}

const char* Name(LogKind kind) {
    constexpr const char* Names[] = {"error", "assert", "warning", "log", "exception"};
    return Names[static_cast<int>(kind)];
}

} // namespace

void SetCallback(Callback callback) {
    CurrentCallback() = std::move(callback);
}

void Write(LogKind kind, const std::string& message, const std::string& trace) {
    std::fprintf(stderr, "[%s] %s\n%s", Name(kind), message.c_str(), trace.c_str());
    if (const Callback callback = CurrentCallback()) {
        callback(message, trace, kind);
    }
}

} // namespace engine::Log
