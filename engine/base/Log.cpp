#include "engine/base/Log.hpp"

#include <cstdio>

namespace engine::Log {

namespace {

Callback& CurrentCallback() {
    static Callback callback;
    return callback;
}

std::function<void(const std::string&)>& CurrentWitness() {
    static std::function<void(const std::string&)> witness;
    return witness;
}

bool plainLinesShown = true;

const char* Name(LogKind kind) {
    constexpr const char* Names[] = {"error", "assert", "warning", "log", "exception"};
    return Names[static_cast<int>(kind)];
}

} // namespace

void SetCallback(Callback callback) {
    CurrentCallback() = std::move(callback);
}

void SetWitness(std::function<void(const std::string& message)> witness) {
    CurrentWitness() = std::move(witness);
}

void ShowPlainLines(bool shown) {
    plainLinesShown = shown;
}

void Write(LogKind kind, const std::string& message, const std::string& trace) {
    if (kind != LogKind::Log || plainLinesShown) {
        std::fprintf(stderr, "[%s] %s\n%s", Name(kind), message.c_str(), trace.c_str());
    }
    if (const auto witness = CurrentWitness()) {
        witness(message);
    }
    if (const Callback callback = CurrentCallback()) {
        callback(message, trace, kind);
    }
}

} // namespace engine::Log
