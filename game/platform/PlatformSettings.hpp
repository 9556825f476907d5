// What the command line says about the channel and about servers.
#pragma once

#include "engine/app/Settings.hpp"
#include "game/platform/DesktopHost.hpp"

#include <optional>
#include <string>

namespace game {

struct PlatformSettings {
    static const engine::Settings::Extra Options;
    // Takes over what was given; the channel goes to entrySettings. A wrong value leaves a sentence in `problem`.
    void Read(const engine::Settings& settings, std::string& problem);

    std::optional<DesktopHost::Outcome> payment; // of every payment; nothing: the player is asked

    // Addresses, http or https. An empty one is never asked.
    std::string noticeFolder; // with a slash at its end
    std::string timeServer;
};

inline PlatformSettings platformSettings;

} // namespace game
