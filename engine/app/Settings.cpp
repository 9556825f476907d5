/*
 * Turns the command line into Settings: defaults first, then the words from left to right, so a
 * later option replaces an earlier one. Options with a value go through a table of functions that
 * check and store it; the game's own end up in `others` unchecked. The first wrong word stops the
 * reading, so the settings are complete only if `problem` stayed empty. "--platform" is the
 * exception that is stored in Platform, not in the result. Help is written by hand and has to
 * follow the table.
 */
#include "engine/app/Settings.hpp"

#include "engine/base/Numbers.hpp"
#include "engine/base/Text.hpp"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <pwd.h>
#include <unistd.h>

namespace engine {

namespace {

std::string DefaultDataFolder() {
    const char* const dataHome = std::getenv("XDG_DATA_HOME");
    // A relative path does not count, as the XDG rules want it; the home folder is used instead.
    if (dataHome && *dataHome == '/') {
        return std::string(dataHome) + "/emberroad";
    }
    const char* home = std::getenv("HOME");
    if (!home || !*home) {
        // The entry belongs to the C library and may be overwritten by the next such call; the
        // path is copied into a string before that.
        const passwd* const user = getpwuid(getuid());
        home = user ? user->pw_dir : nullptr;
    }
    return home && *home ? std::string(home) + "/.local/share/emberroad" : std::string();
}

// The link leads to the running program, so its neighbour folder is found wherever it was started
// from. If the link cannot be read, nothing is thrown and "packaged" in the working directory
// remains.
std::string DefaultPackagedFolder() {
    std::error_code ignored;
    return std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path() / "packaged";
}

// Both sides have to lie between 64 and 8192: the smaller is held against the lower limit, the
// larger against the upper. For 1366x768 those are 768 and 1366. Nothing is stored before all
// checks have passed.
bool ReadSize(std::string_view text, Settings& settings) {
    const std::vector<std::string_view> parts = Split(text, 'x');
    const auto part = [&](size_t place) { return place < parts.size() ? ParseInt32(parts[place]) : std::nullopt; };
    if (parts.size() != 2 || !part(0) || !part(1) || std::min(*part(0), *part(1)) < 64 ||
        std::max(*part(0), *part(1)) > 8192) {
        return false;
    }
    settings.width = *part(0);
    settings.height = *part(1);
    return true;
}

} // namespace

std::string Settings::Help(const Extra& extra) {
    // The column in which the explanations above start; the game's options are filled up with
    // blanks to reach it. A longer one is not cut, as resize gets the larger of both lengths.
    constexpr size_t Column = 24;
    std::string help = "Options:\n"
                       "  --offscreen           run without a window\n"
                       "  --unseen              the same without any pictures, and faster\n"
                       "  --drive FILE          play the steps of a journey, then end\n"
                       "  --data FOLDER         keep the player's files there\n"
                       "  --packaged FOLDER     take the game's files from there\n"
                       "  --size WIDTHxHEIGHT   of the window; 1366x768 if not given\n"
                       "  --log                 tell on the console what goes on, not only what went wrong\n"
                       "  --seed NUMBER         make chance repeatable\n"
                       "  --platform KIND       phone (as if not given) or other\n";
    for (const auto& [name, value, line] : extra) {
        std::string option = "  --" + name + " " + value + " ";
        option.resize(std::max(option.size(), Column), ' ');
        help += option + line + "\n";
    }
    return help;
}

Settings Settings::FromCommandLine(int count, char** words, const Extra& extra, std::string& problem) {
    Settings settings;
    settings.dataFolder = DefaultDataFolder();
    settings.packaged = DefaultPackagedFolder();
    // Made absolute at once, so a later change of the working directory does not matter:
    // "../saves" given in /games/run becomes /games/saves.
    const auto path = [](std::string& setting, const std::string& text) {
        setting = text.empty() ? text : std::filesystem::absolute(text).lexically_normal().string();
        return !text.empty();
    };

    const std::map<std::string, std::function<bool(const std::string&)>> withValue = {
        {"--drive", [&](const std::string& value) { return path(settings.journey, value); }},
        {"--data", [&](const std::string& value) { return path(settings.dataFolder, value); }},
        {"--packaged", [&](const std::string& value) { return path(settings.packaged, value); }},
        {"--size", [&](const std::string& value) { return ReadSize(value, settings); }},
        {"--seed",
         [&](const std::string& value) {
             // Read as signed but kept unsigned: -1 is accepted and becomes the largest uint64_t.
             const std::optional<int64_t> seed = ParseInt64(value);
             settings.seed = seed;
             return seed.has_value();
         }},
        {"--platform",
         [&](const std::string& value) {
             Platform::SetKind(value == "other" ? Platform::Kind::Other : Platform::Kind::Phone);
             return value == "other" || value == "phone";
         }},
    };
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--offscreen" || word == "--unseen") {
            settings.offScreen = true;
            settings.unseen |= word == "--unseen";
            continue;
        }
        if (word == "--log") {
            settings.log = true;
            continue;
        }
        if (word == "--help" || word == "-h") {
            settings.help = true;
            continue;
        }
        const auto known = withValue.find(word);
        // A game's option goes before one of the same name in the table, but not before those
        // without a value, which were handled above.
        const bool ours =
            std::any_of(extra.begin(), extra.end(), [&](const Option& one) { return word == "--" + one.name; });
        if (known == withValue.end() && !ours) {
            problem = "There is no option " + word + "; --help lists them.";
            return settings;
        }
        // Steps on to the value, which is taken as it stands, even if it begins with dashes.
        if (++i == count) {
            problem = "The option " + word + " needs a value.";
            return settings;
        }
        if (ours) {
            settings.others[word.substr(2)] = words[i];
        } else if (!known->second(words[i])) {
            problem = "The option " + word + " cannot be \"" + words[i] + "\".";
            return settings;
        }
    }
    // Only a missing default gets here, since an empty --data was refused above. Help can be shown
    // without a folder.
    if (settings.dataFolder.empty() && !settings.help) {
        problem = "There is no home folder for your progress; name one with --data FOLDER.";
    }
    return settings;
}

} // namespace engine
