// Log lines go to the console and to one callback.
#pragma once

#include "engine/base/Text.hpp"

#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

namespace Log {

// Exceptions and assertions come with the trace of where they were raised; other lines with an empty one.
using Callback = std::function<void(const std::string& message, const std::string& trace, LogKind kind)>;
void SetCallback(Callback callback); // replaces the last one; an empty one ends it
// Hears every message as well, beside the game's own callback: for journeys that expect one.
void SetWitness(std::function<void(const std::string& message)> witness);

// Whether the console shows plain lines too, or only what went wrong.
void ShowPlainLines(bool shown);

// From any thread. Those who listen hear the lines of other threads once a frame, on the main one.
void DeliverFromThreads();
void Write(LogKind kind, const std::string& message, const std::string& trace = {});

template <class... Parts>
void Info(const Parts&... parts) {
    Write(LogKind::Log, Concat(parts...));
}
template <class... Parts>
void Warning(const Parts&... parts) {
    Write(LogKind::Warning, Concat(parts...));
}
template <class... Parts>
void Error(const Parts&... parts) {
    Write(LogKind::Error, Concat(parts...));
}

} // namespace Log

} // namespace engine
