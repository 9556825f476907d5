#include "engine/app/Engine.hpp"

#include <cstdio>

int main(int count, char** words) {
    const engine::Settings::Extra extra = {};
    std::string problem;
    const engine::Settings settings = engine::Settings::FromCommandLine(count, words, extra, problem);
    if (!problem.empty()) {
        std::fprintf(stderr, "%s\n", problem.c_str());
        return 2;
    }
    if (settings.help) {
        std::printf("%s", engine::Settings::Help(extra).c_str());
        return 0;
    }
    return engine::Engine::Run(settings, "Emberroad", [] {});
}
