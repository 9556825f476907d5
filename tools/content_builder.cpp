// content_builder SOURCE_FOLDER OUTPUT_FOLDER [--quiet]: turns content/ into the packaged files. docs/content.md tells
// how.
#include "tools/content/Builder.hpp"

#include <cstdio>

// Ends with 0 when all went well, 1 when the sources have faults, and 2 for wrong words on the
// command line or an exception.
int main(int count, char** words) {
    // A fourth word other than --quiet leads to the usage text.
    const bool quiet = count == 4 && std::string(words[3]) == "--quiet";
    if (count != 3 && !quiet) {
        std::fprintf(stderr, "Usage: %s SOURCE_FOLDER OUTPUT_FOLDER [--quiet]\n", words[0]);
        return 2;
    }
    const std::string sources = words[1];
    try {
        const auto tell = [](const std::string& line) { std::printf("%s\n", line.c_str()); };
        const content::Report report = content::Build(sources, words[2], tell, !quiet);
        for (const content::Fault& fault : report.faults) {
            const std::string line = fault.line > 0 ? std::to_string(fault.line) + ":" : std::string();
            std::fprintf(stderr, "%s/%s:%s %s\n", sources.c_str(), fault.file.c_str(), line.c_str(),
                         fault.text.c_str());
        }
        return report.faults.empty() ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "content_builder: %s\n", error.what());
        return 2;
    }
}
