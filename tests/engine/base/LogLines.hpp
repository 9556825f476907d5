// What is logged while it lives.
#pragma once

#include "engine/base/Log.hpp"

#include <string>
#include <vector>

namespace engine {

struct LogLines {
    std::vector<std::string> lines;

    LogLines() {
        Log::SetCallback([this](const std::string& message, auto&&...) { lines.push_back(message); });
    }
    ~LogLines() { Log::SetCallback({}); }
    LogLines(const LogLines&) = delete;
};

} // namespace engine
