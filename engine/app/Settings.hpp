// What the program is told on its command line.
#pragma once

#include "engine/host/Platform.hpp"

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {

struct Settings {
    bool offScreen = false;
    bool unseen = false;    // off screen, and nothing is ever drawn
    std::string journey;    // --drive: steps to play
    std::string dataFolder; // the player's own files
    std::string packaged;   // the game's files
    std::optional<uint64_t> seed;
    int width = 1366;
    int height = 768;
    bool log = false; // --log: plain lines on the console too; a journey always shows them
    bool help = false;
    std::map<std::string, std::string> others; // --NAME VALUE for every name the game has asked for

    // One of the game's own, and what --help says of it.
    struct Option {
        std::string name, value, line;
    };
    using Extra = std::vector<Option>;
    // A wrong word leaves a sentence in `problem`.
    static Settings FromCommandLine(int count, char** words, const Extra& extra, std::string& problem);
    static std::string Help(const Extra& extra);
};

} // namespace engine
