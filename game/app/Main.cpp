/*
 * Reads the command line, checks the installation and hands the game to the engine. Problems are
 * gathered in one text and end the program before a window opens: 2 stands for a wrong command
 * line, 1 for damaged files. The game itself starts inside the callback given to Run().
 */
#include "engine/app/Engine.hpp"
#include "engine/assets/BuiltIn.hpp"
#include "engine/assets/FileRequest.hpp"
#include "engine/base/Numbers.hpp"
#include "game/app/Start.hpp"
#include "game/app/dev/BattleStart.hpp"
#include "game/platform/PlatformSettings.hpp"
#include "game/ui/dev/CornerTaps.hpp"

#include <cstdio>

int main(int count, char** words) {
    engine::Settings::Extra extra = game::PlatformSettings::Options;
    extra.push_back({"battle", "STAGE", "begin a battle at once, as 1001"});
    extra.push_back({"developer", "on|off", "whether taps into the corners open this save's panel for developers"});
    std::string problem;
    const engine::Settings settings = engine::Settings::FromCommandLine(count, words, extra, problem);
    if (settings.help) {
        std::printf("%s", engine::Settings::Help(extra).c_str());
        return 0;
    }
    if (problem.empty()) {
        game::platformSettings.Read(settings, problem);
        if (const auto battle = settings.others.find("battle"); battle != settings.others.end()) {
            // "1001" gives 1001, while a word that is no number gives 0.
            game::BattleStart::Wanted = engine::ParseInt32(battle->second).value_or(0);
        }
    }
    if (!problem.empty()) {
        std::fprintf(stderr, "%s\n", problem.c_str());
        return 2;
    }
    // The folders must be known before the check below, which is given no path.
    engine::Folders::Set(settings.packaged, settings.dataFolder);
    if (!engine::BuiltIn::Whole()) {
        std::fprintf(stderr, "The game's files in %s are missing or damaged; ./play makes them anew.\n",
                     settings.packaged.c_str());
        return 1;
    }
    return engine::Engine::Run(settings, "Emberroad", [&] {
        // Without the option Allow() is not called at all; any word but "on" counts as off.
        if (const auto developer = settings.others.find("developer"); developer != settings.others.end()) {
            game::Developers::Allow(developer->second == "on");
        }
        game::StartGame();
    });
}
