// Faults in tests: "file:line: text".
#pragma once

#include "engine/base/Text.hpp"
#include "tools/content/SourceKind.hpp"

namespace content {

inline std::string LineOf(const Fault& fault) {
    return engine::Concat(fault.file, ":", fault.line, ": ", fault.text);
}
// Keeps the order of the faults, so tests can check that too.
inline std::vector<std::string> LinesOf(const std::vector<Fault>& faults) {
    std::vector<std::string> lines;
    for (const Fault& fault : faults) {
        lines.push_back(LineOf(fault));
    }
    return lines;
}

} // namespace content
