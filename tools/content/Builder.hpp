// Turns a folder of sources into the packaged files that the game reads, and only what changed since the last time.
#pragma once

#include "tools/content/SourceKind.hpp"

#include <functional>

namespace content {

struct Report {
    int built = 0;
    int unchanged = 0;
    int removed = 0;           // files whose sources are gone
    std::vector<Fault> faults; // in the order of their files
};

// The output folder belongs to the builder. `tell` gets lines for people, from any thread, one at a time; with
// notes also what is only worth knowing to those who make the sources.
Report Build(const Path& sources, const Path& output, const std::function<void(const std::string&)>& tell,
             bool withNotes = true);

} // namespace content
